import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { StackActions } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import CrownIcon from '@/artwork/CrownIcon';
import PlayTabIcon from '@/artwork/PlayTabIcon';
import PrizesTabAlertIcon from '@/artwork/PrizesTabAlertIcon';
import PrizesTabIcon from '@/artwork/PrizesTabIcon';
import ProfileTabAlertIcon from '@/artwork/ProfileTabAlertIcon';
import ProfileTabIcon from '@/artwork/ProfileTabIcon';
import type { HomeTabScreenParams } from '@/domain/NavScreenKeys';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { device } from '@/platform/device';
import { MyText } from '@/ui/MyText';
import { ShakeMix } from '@/ui/ShakeMix';
import { SoundId, Sounds } from '@/ui/Sounds';
import { DOUBLE_TAP_MS } from '@/ui/TapGuard';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { barsAtom, currentRouteAtom, type Place } from '../bars';
import { useCommonRootContext } from '../CommonRootContext';
import { hasLeagueEndedAtom, hasReferralRewardAtom } from './notificationDots';

const BAR_HEIGHT = 50;
// Letters of one maker's phones sit higher in their line.
const LABEL_GAP = device.os === 'ios' ? 10 : 6;
const MODE_SELECT: HomeTabScreenParams = {
  screen: 'Home',
  params: { screen: 'PlayTab', params: { screen: 'ModeSelectScreen' } },
};

type Icon = { usual: ReactNode; alert?: ReactNode };
const podium = (color: string) => <MaterialCommunityIcons name="podium-gold" size={25} color={color} />;
const icons: Record<string, Icon> = {
  PlayTab: { usual: <PlayTabIcon /> },
  WinTab: { usual: <CrownIcon /> },
  PrizesTab: { usual: <PrizesTabIcon />, alert: <PrizesTabAlertIcon /> },
  LeadersTab: { usual: podium(MyColors.white), alert: podium(MyColors.warning) },
  ProfileTab: { usual: <ProfileTabIcon />, alert: <ProfileTabAlertIcon /> },
};

type TabRoute = BottomTabBarProps['state']['routes'][number];

/**
 * A tab's present screen. Until something in the tabs changes, one does not know its stack: then what it was opened with
 * tells, or else the app's current route.
 */
function openedIn(tab?: TabRoute, current?: Place) {
  const opened = tab?.state?.routes[tab.state.index ?? tab.state.routes.length - 1];
  if (opened) return opened;
  const { screen } = (tab?.params ?? {}) as { screen?: string };
  return !screen || current?.name === screen ? current : { name: screen };
}

/** Not at once after a page without tabs: its last button was in their place, and may be tapped twice. */
function useTouchable(areShown: boolean) {
  const [isTouchable, setIsTouchable] = useState(areShown);
  useEffect(() => {
    if (!areShown) return;
    const timer = setTimeout(() => setIsTouchable(true), DOUBLE_TAP_MS);
    return () => {
      clearTimeout(timer);
      setIsTouchable(false);
    };
  }, [areShown]);
  return isTouchable;
}

export function BottomTabs({ state, descriptors, navigation }: BottomTabBarProps) {
  const { bottom } = useSafeAreaInsets();
  const { isWinner, navState, setNavState } = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  const barsOf = useAtomValue(barsAtom);
  const currentRoute = useAtomValue(currentRouteAtom);
  const isTouchable = useTouchable(barsOf(currentRoute).tabBar);
  const isWaiting: Record<string, boolean> = {
    PrizesTab: isWinner,
    LeadersTab: useAtomValue(hasLeagueEndedAtom),
    ProfileTab: useAtomValue(hasReferralRewardAtom),
  };
  const opened = openedIn(state.routes[state.index], currentRoute);
  // Tabs that come and go at once would be hit by the tap that led here.
  if (!opened || !barsOf(opened).tabBar) return null;

  const press = (route: TabRoute, isFocused: boolean) => {
    void playSound(Sounds[SoundId.TabClick]);
    const isPlay = route.name === 'PlayTab';
    if (isPlay && navState.isFromResultScreen) {
      setNavState({ hasAuthDone: true, isFromResultScreen: false });
      // Replaces the whole home route, so that every tab starts afresh.
      navigation.getParent()?.getParent()?.dispatch(StackActions.replace('HomeTabScreen', MODE_SELECT));
      return;
    }
    // From a course the tab leads to the list of courses, from there to the first screen.
    const opened = route.state?.routes ?? [];
    const isInList = opened.at(-1)?.name === 'CourseSelect';
    if (isPlay && isFocused && !isInList && opened.some(({ name }) => name === 'CourseDetail')) {
      // With what it was opened on, or it would begin anew.
      const { params } = opened.find(({ name }) => name === 'CourseSelect') ?? {};
      navigation.navigate('PlayTab', { screen: 'CourseSelect', params });
      return;
    }
    // A focused tab's own stack hears this, too, and goes back to its first screen.
    const event = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
    if (!isFocused && !event.defaultPrevented) {
      navigation.dispatch({ type: 'JUMP_TO', payload: { name: route.name }, target: state.key });
    }
  };

  const height = BAR_HEIGHT + bottom;
  return (
    <>
      <View style={{ height }} />
      <View style={[styles.bar, { paddingBottom: bottom, pointerEvents: isTouchable ? 'box-none' : 'none' }]}>
        <LinearGradient
          colors={[MyColors.tabBarTopGradient, MyColors.tabBarBottomGradient]}
          style={[styles.strip, { height }]}
        />
        <View accessibilityRole="tablist" style={styles.row}>
          {state.routes.map((route, index) => {
            const isFocused = index === state.index;
            const { tabBarLabel, title } = descriptors[route.key]?.options ?? {};
            const label = typeof tabBarLabel === 'string' ? tabBarLabel : (title ?? route.name);
            const icon = icons[route.name];
            const hasAlert = icon?.alert && isWaiting[route.name];
            return (
              <Pressable
                key={route.key}
                android_disableSound
                accessibilityRole="button"
                accessibilityLabel={label}
                {...{ 'aria-current': isFocused ? 'page' : undefined }}
                accessibilityState={{ selected: isFocused }}
                style={({ pressed }) => [styles.tab, pressed && styles.pressed]}
                onPress={() => press(route, isFocused)}
                onLongPress={() => navigation.emit({ type: 'tabLongPress', target: route.key })}
              >
                <View style={[styles.circle, styles.shadow]} />
                <View
                  style={[
                    styles.circle,
                    isFocused && styles.focused,
                    route.name === 'WinTab' && styles.crown,
                  ]}
                >
                  {hasAlert ? <ShakeMix>{icon.alert}</ShakeMix> : icon?.usual}
                </View>
                <MyText maxScale={1} numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
                  {label}
                </MyText>
              </Pressable>
            );
          })}
        </View>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  // As high as the circles reach, so that they can be touched all over.
  bar: { position: 'absolute', right: 0, bottom: 0, left: 0, zIndex: 1000 },
  strip: { position: 'absolute', right: 0, bottom: 0, left: 0 },
  row: { flexDirection: 'row', pointerEvents: 'box-none' },
  tab: { flex: 1, alignItems: 'center', paddingBottom: 5 },
  pressed: { transform: [{ scale: 0.94 }] },
  circle: {
    width: 50,
    height: 50,
    borderWidth: 2,
    borderRadius: 25,
    marginBottom: LABEL_GAP,
    borderColor: MyColors.white,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MyColors.orange,
  },
  focused: { backgroundColor: MyColors.green },
  crown: { paddingHorizontal: 6, paddingBottom: 3 },
  shadow: { position: 'absolute', top: 3, borderWidth: 0, backgroundColor: 'rgba(0, 0, 0, 0.25)' },
  label: {
    // Neighbours in a narrow bar would run together.
    maxWidth: '94%',
    color: MyColors.black,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: 12,
    lineHeight: 15,
  },
});
