/*
 * Draws the strip at the top of a screen: an optional back button, the token and point balances as
 * buttons, and the drawer button, with a banner below when the vital stats call for one. Balances,
 * marks and the disabled flag come from atoms, so the header redraws as they change. Presses on
 * the balances and the drawer button pass through one wrapper, which decides whether there is a
 * sound and whether anything opens; the back button is a component of its own.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { DrawerActions, type NavigationProp, useNavigation, useRoute } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import PointsIcon from '@/artwork/PointsIcon';
import TokensIcon from '@/artwork/TokensIcon';
import { disableHeaderAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { userPointsAtom, userTokensAtom } from '@/domain/atoms/user';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { Banner } from './Banner';
import { useCommonRootContext } from './CommonRootContext';
import { formatBalance } from './frame/formatBalance';
import { isBannerDue } from './frame/isBannerDue';
import { hasNewCosmeticsAtom } from './frame/notificationDots';
import { HeaderBackButton, isHeaderSettling } from './HeaderBackButton';

/** These lie above the home tabs, where there is no drawer. */
const WITHOUT_DRAWER = ['ManageAccountScreen', 'MultiplayerOptionsScreen'];

/** The header of nearly every screen: balances, way back, drawer and the backend's news. */
export function PlayerStatusBar({ onBack }: { onBack?: () => void }) {
  const insets = useSafeAreaInsets();
  const texts = useAtomValue(serverTextDictAtom);
  const tokens = useAtomValue(userTokensAtom);
  const points = useAtomValue(userPointsAtom);
  // Any stored purchase counts, whatever its content; null and undefined mean there is none to
  // mark on the token balance.
  const hasNewPurchase = useAtomValue(successfulPurchaseAtom) != null;
  const hasNewCosmetics = useAtomValue(hasNewCosmeticsAtom);
  const isDisabled = useAtomValue(disableHeaderAtom);
  const { vitalStats } = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  const route = useRoute();
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  // Worked out once, on mount, and kept: later changes to the routes neither add nor remove the
  // back button. The screen counts as the first when its key equals that of the navigator's first
  // route; keys are compared because names may repeat. With no state to read, the keys differ and
  // the button shows.
  const [isAboveFirst] = useState(() => navigation.getState()?.routes[0]?.key !== route.key);

  // Builds a press handler rather than running one, so calling it during render only wraps the
  // action.
  const press = (sound: (typeof SoundId)['TabClick' | 'MatchmakingSwoosh'], act: () => void) => () => {
    // Comes before the sound, so a press while the header settles has no effect at all.
    if (isHeaderSettling()) return;
    void playSound(Sounds[sound]);
    // Checked after the sound: with the header disabled, a press is still heard but leads nowhere.
    if (!isDisabled) act();
  };

  return (
    <View>
      <View style={[styles.strip, { paddingTop: insets.top }]}>
        <View style={styles.left}>
          {(isAboveFirst || onBack) && <HeaderBackButton onBack={onBack} />}
          <Balance
            label={texts[ServerTextKey.TOKENS]}
            amount={tokens}
            icon={<TokensIcon width={38} height={38} />}
            colors={styles.tokens}
            onPress={press(SoundId.TabClick, () => navigation.navigate('IAPScreen'))}
          >
            <View style={styles.plus}>
              <FontAwesome name="plus" size={9} color={MyColors.white} />
            </View>
            {hasNewPurchase && (
              <FontAwesome name="certificate" size={17} color={MyColors.red} style={styles.purchase} />
            )}
          </Balance>
          <Balance
            label={texts[ServerTextKey.POINTS]}
            amount={points}
            icon={<PointsIcon width={38} height={38} />}
            colors={styles.points}
            onPress={press(SoundId.TabClick, () => navigation.navigate('PrizesTab'))}
          />
        </View>
        {!WITHOUT_DRAWER.includes(route.name) && (
          <Pressable
            android_disableSound
            accessibilityRole="button"
            accessibilityLabel="Menu"
            style={({ pressed }) => [styles.drawer, pressed && styles.pressed]}
            onPress={press(SoundId.MatchmakingSwoosh, () => navigation.dispatch(DrawerActions.openDrawer()))}
          >
            <FontAwesome name="bars" size={22} color={MyColors.white} />
            {hasNewCosmetics && (
              <FontAwesome
                name="circle"
                size={14}
                color={MyColors.redIndicator}
                style={styles.dot}
                testID="drawer-dot"
              />
            )}
          </Pressable>
        )}
      </View>
      {isBannerDue(vitalStats) && (
        <Banner
          message={vitalStats?.message}
          bgColor={vitalStats?.bannerBgColor}
          icon={vitalStats?.bannerIconName}
          link={vitalStats?.bannerUrl}
        />
      )}
    </View>
  );
}

/**
 * What the two balances differ in; the shape, the press effect and the formatting of the amount
 * are shared.
 */
type BalanceProps = {
  /**
   * Spoken ahead of the amount by screen readers; it isn't drawn.
   */
  label: string;
  amount: number;
  icon: ReactNode;
  /**
   * A style laid over the pill's own, for its background and border colours.
   */
  colors: object;
  onPress: () => void;
  /**
   * Drawn last, and so on top of pill and icon; the marks that the token balance passes are placed
   * absolutely and don't shift the amount.
   */
  children?: ReactNode;
};

function Balance({ label, amount, icon, colors, onPress, children }: BalanceProps) {
  // Formatted once, so that what is read aloud and what is drawn can't differ.
  const text = formatBalance(amount);
  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      accessibilityLabel={`${label}: ${text}`}
      style={({ pressed }) => [styles.balance, pressed && styles.pressed]}
      onPress={onPress}
    >
      <View style={[styles.pill, colors]}>
        <MyText maxScale={1} numberOfLines={1} adjustsFontSizeToFit style={styles.amount}>
          {text}
        </MyText>
      </View>
      <View style={styles.icon}>{icon}</View>
      {children}
    </Pressable>
  );
}

/**
 * The icon lies over the pill's left end, so their numbers belong together. It spans 0 to 38; the
 * pill starts at 14, and its border of 2 and left padding of 27 let the room for the amount begin
 * at 43, clear of the icon by 5. A wider icon needs more padding.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', gap: 6, paddingHorizontal: 12, backgroundColor: MyColors.orange },
  left: { flex: 3, height: 50, flexDirection: 'row', alignItems: 'center', gap: 5 },
  balance: { flexShrink: 1, width: 118, height: 38, justifyContent: 'center' },
  pill: {
    height: 28,
    marginLeft: 14,
    paddingLeft: 27,
    paddingRight: 8,
    borderWidth: 2,
    borderRadius: 14,
    justifyContent: 'center',
  },
  tokens: { backgroundColor: MyColors.green, borderColor: MyColors.greenPressed },
  points: { backgroundColor: MyColors.purple, borderColor: MyColors.purplePressed },
  amount: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
  icon: { position: 'absolute', left: 0 },
  plus: {
    position: 'absolute',
    left: 25,
    bottom: 0,
    width: 15,
    height: 15,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MyColors.green,
    borderWidth: 1,
    borderColor: MyColors.white,
  },
  purchase: { position: 'absolute', top: -3, right: -5 },
  drawer: {
    width: 40,
    height: 40,
    marginTop: 5,
    marginLeft: 'auto',
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.15)',
  },
  pressed: { transform: [{ scale: 0.95 }] },
  dot: { position: 'absolute', top: 0, right: 0 },
});
