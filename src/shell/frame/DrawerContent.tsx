/*
 * Draws the column of the drawer: settings and close at the top, then the player's avatar and
 * name, then buttons that lead to screens, to a support mail and to a link. The exported component
 * only waits, and mounts the inner one after 300 ms. Texts, the user id and the red dot are read
 * from jotai atoms, so a change there redraws the column although it gets no props. Buttons that
 * lead to a screen share one helper, which closes the drawer and then navigates.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useDrawerStatus } from '@react-navigation/drawer';
import { DrawerActions, type NavigationProp, useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { type ComponentProps, type ReactNode, useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import DiscordIcon from '@/artwork/DiscordIcon';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { contactSupportEmail, openLink } from '@/domain/utils/links';
import { upperCase } from '@/domain/utils/text';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { NextLevelModal } from '../NextLevelModal';
import { OwnAvatar } from '../OwnAvatar';
import { OwnName } from '../OwnName';
import { useOwnLevel } from '../useOwnLevel';
import { hasNewCosmeticsAtom } from './notificationDots';

/**
 * Holds for the font icons only: the tokens and Discord icons bring their own sizes, 34 and 30.
 * All of them are centred in a slot 40 wide, so the labels line up.
 */
const ICON_SIZE = 28;

/**
 * The name is passed to `navigate` alone, so only screens that can be opened without params belong
 * here.
 */
type Destination =
  'SettingsModal' | 'InventoryModal' | 'UserStandingsModal' | 'CustomizeModal' | 'InviteModal' | 'IAPScreen';

/** Who the player is, and what belongs to the account. */
export function DrawerContent() {
  // There is more to draw here than on the first screen, which the player waits for.
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), 300);
    // If the drawer is unmounted within the 300 ms, the timer goes with it and sets no state
    // afterwards.
    return () => clearTimeout(timer);
  }, []);
  // Until then this is `false`, which React draws as nothing. Nothing sets it back, so the content
  // keeps its state and its subscriptions once it is there.
  return isDue && <Content />;
}

/**
 * Its hooks, and with them the subscriptions to the atoms, first run when the wait above is over.
 */
function Content() {
  const insets = useSafeAreaInsets();
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const hasNewCosmetics = useAtomValue(hasNewCosmeticsAtom);
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  // The content can be mounted while the drawer is shut. This status then hides it from screen
  // readers, which would otherwise find buttons that nobody sees.
  const isOpen = useDrawerStatus() === 'open';

  // An action, since the general navigation type used here has no `closeDrawer` method of its own.
  const close = () => navigation.dispatch(DrawerActions.closeDrawer());
  // Gives back a handler instead of navigating at once, so that `open('InventoryModal')` can be
  // called while drawing. The handler also closes the drawer, so that it does not still stand open
  // when the player comes back.
  const open = (screen: Destination) => () => {
    close();
    navigation.navigate(screen);
  };
  // Without a user id the body reads "Drawer" and "null" on the next line, never "undefined".
  const writeToSupport = () =>
    contactSupportEmail('Help: ', `Drawer\n${userId ?? null}\n`, texts[ServerTextKey.SUPPORT_EMAIL_LINK]);

  // The insets are padding of the gradient and not of the scroll view: the colour reaches the
  // edges of the screen, while the buttons scroll between the insets.
  return (
    <LinearGradient
      aria-hidden={!isOpen}
      colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]}
      style={[styles.drawer, { paddingTop: insets.top, paddingBottom: insets.bottom }]}
    >
      <ScrollView contentContainerStyle={styles.column}>
        <View style={styles.top}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={texts[ServerTextKey.SETTINGS]}
            hitSlop={12}
            onPress={open('SettingsModal')}
          >
            <FontAwesome name="cog" size={ICON_SIZE} color={MyColors.white} />
          </Pressable>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={texts[ServerTextKey.CLOSE]}
            hitSlop={12}
            onPress={close}
          >
            <FontAwesome name="arrow-right" size={ICON_SIZE} color={MyColors.white} />
          </Pressable>
        </View>
        <Player />

        <DrawerButton
          label={texts[ServerTextKey.INVENTORY]}
          icon={<MaterialCommunityIcons name="treasure-chest" size={ICON_SIZE} color={MyColors.white} />}
          onPress={open('InventoryModal')}
        />
        <DrawerButton
          label={texts[ServerTextKey.YOUR_STANDINGS]}
          icon={<MaterialCommunityIcons name="medal" size={ICON_SIZE} color={MyColors.white} />}
          onPress={open('UserStandingsModal')}
        />
        <DrawerButton
          label={texts[ServerTextKey.CUSTOMIZE_TITLE]}
          icon={<FontAwesome name="paint-brush" size={ICON_SIZE} color={MyColors.white} />}
          showRedDotIndicator={hasNewCosmetics}
          onPress={open('CustomizeModal')}
        />
        <DrawerButton
          label={texts[ServerTextKey.INVITE_EARN]}
          icon={<MaterialIcons name="person-add" size={ICON_SIZE} color={MyColors.white} />}
          onPress={open('InviteModal')}
        />
        <DrawerButton
          label={texts[ServerTextKey.SUPPORT]}
          icon={<FontAwesome name="support" size={ICON_SIZE} color={MyColors.white} />}
          onPress={writeToSupport}
        />
        <DrawerButton
          label={texts[ServerTextKey.GET_TOKENS]}
          icon={<TokensIcon width={34} height={34} />}
          onPress={open('IAPScreen')}
        />
        <DrawerButton
          label={texts[ServerTextKey.DISCORD]}
          icon={<DiscordIcon width={30} height={30} style={styles.white} />}
          gradientColors={['#4169e1', MyColors.blue]}
          colorShadow={MyColors.darkBlue}
          style={[styles.button, styles.last]}
          onPress={() => openLink(texts[ServerTextKey.DISCORD_LINK])}
        />
      </ScrollView>
    </LinearGradient>
  );
}

/**
 * `children` is left out because the icon and the label take that place; the other props of the
 * game button may be passed on.
 */
type ButtonProps = Omit<ComponentProps<typeof GameButton>, 'children'> & { label: string; icon: ReactNode };

/**
 * The defaults stand before the spread, so what a caller passes wins. A passed `style` replaces
 * the default whole and is not merged with it, which is why the Discord button names
 * `styles.button` again beside its own margin.
 */
function DrawerButton({ label, icon, ...button }: ButtonProps) {
  // The height is fixed at 60, so a long label has to shrink to one line instead of wrapping.
  return (
    <GameButton
      accessibilityLabel={upperCase(label)}
      colorPrimary={MyColors.greenBottomGradient}
      colorShadow={MyColors.greenPressed}
      shadowHeight={6}
      backdropSize={0}
      style={styles.button}
      containerStyle={styles.face}
      {...button}
    >
      <View style={styles.content}>
        <View style={styles.icon}>{icon}</View>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
          {upperCase(label)}
        </MyText>
      </View>
    </GameButton>
  );
}

/**
 * A tap on the avatar is remembered even while `wayUp` is missing: nothing shows then, and the
 * dialog appears as soon as there is something to fill it with.
 */
function Player() {
  const { level, wayUp } = useOwnLevel();
  // The dialog is mounted already visible and unmounted by `onFinish`, so each opening starts with
  // fresh state.
  const [wantsNextLevel, setWantsNextLevel] = useState(false);
  return (
    <View style={styles.player}>
      <OwnAvatar level={level} onPress={() => setWantsNextLevel(true)} />
      <View style={styles.name}>
        <OwnName justifyContent="center" />
      </View>
      {wantsNextLevel && wayUp && (
        <NextLevelModal
          isVisible
          onFinish={() => setWantsNextLevel(false)}
          userLevel={level}
          userMadeXP={wayUp.madeXP}
          userNextLevelXP={wayUp.levelXP}
          prizes={wayUp.prizes}
        />
      )}
    </View>
  );
}

/**
 * Each button keeps 20 above itself and only the last one adds 20 below. The label needs its
 * `flex: 1`, which gives it the rest of the row as the width to shrink to.
 */
const styles = StyleSheet.create({
  drawer: { flex: 1 },
  column: { marginHorizontal: 15 },
  top: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 15 },
  player: {
    alignItems: 'center',
    paddingBottom: 15,
    borderBottomWidth: 1,
    borderBottomColor: MyColors.greenBottomGradient,
  },
  name: { width: '100%', marginTop: 35 },
  button: { height: 60, margin: 0, marginTop: 20 },
  last: { marginBottom: 20 },
  face: { width: '100%' },
  content: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12 },
  icon: { width: 40, alignItems: 'center' },
  label: {
    flex: 1,
    marginLeft: 10,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
  white: { color: MyColors.white },
});
