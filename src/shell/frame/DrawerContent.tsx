import FontAwesome from '@expo/vector-icons/FontAwesome';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useDrawerStatus } from '@react-navigation/drawer';
import { DrawerActions, type NavigationProp, useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { type ComponentProps, type ReactNode, useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import DiscordIcon from '@/artwork/DiscordIcon';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userDisplayAtom, userHasSelectedUsernameAtom, userIdAtom, usernameAtom } from '@/domain/atoms/user';
import { CosmeticTypeLocal } from '@/domain/LocalEnums';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { UserProgression } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { contactSupportEmail, openLink } from '@/domain/utils/links';
import { getCosmeticData } from '@/domain/utils/records';
import { emojiToCodePoint } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { UserProgressionsAPI } from '@/services/UserProgressionsAPI';
import { AvatarLevel } from '@/ui/AvatarLevel';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { UsernameDisplay } from '@/ui/UsernameDisplay';
import { NextLevelModal } from '../modals/NextLevelModal';
import { hasNewCosmeticsAtom } from './notificationDots';

const log = new ZbqLogger('Drawer Container');
const ICON_SIZE = 28;

type Destination =
  'SettingsModal' | 'InventoryModal' | 'UserStandingsModal' | 'CustomizeModal' | 'InviteModal' | 'IAPScreen';

function useProgression(userId: string | undefined) {
  const [progression, setProgression] = useState<UserProgression | null>();
  useEffect(() => {
    if (!userId) return;
    let wanted = true;
    UserProgressionsAPI.getUserProgressionsByUserId(userId).then(
      ({ data }) => wanted && setProgression(data),
      (error) => log.error('Error in getting userProgression', errorRecord(error)),
    );
    return () => {
      wanted = false;
    };
  }, [userId]);
  return progression;
}

/** Who the player is, and what belongs to the account. */
export function DrawerContent() {
  // There is more to draw here than on the first screen, which the player waits for.
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), 300);
    return () => clearTimeout(timer);
  }, []);
  return isDue && <Content />;
}

function Content() {
  const insets = useSafeAreaInsets();
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const hasNewCosmetics = useAtomValue(hasNewCosmeticsAtom);
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const isOpen = useDrawerStatus() === 'open';

  const close = () => navigation.dispatch(DrawerActions.closeDrawer());
  const open = (screen: Destination) => () => {
    close();
    navigation.navigate(screen);
  };
  const writeToSupport = () =>
    contactSupportEmail('Help: ', `Drawer\n${userId ?? null}\n`, texts[ServerTextKey.SUPPORT_EMAIL_LINK]);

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
        <Player userId={userId} />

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

type ButtonProps = Omit<ComponentProps<typeof GameButton>, 'children'> & { label: string; icon: ReactNode };

function DrawerButton({ label, icon, ...button }: ButtonProps) {
  return (
    <GameButton
      accessibilityLabel={label.toUpperCase()}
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
          {label.toUpperCase()}
        </MyText>
      </View>
    </GameButton>
  );
}

function Player({ userId }: { userId: string | undefined }) {
  const texts = useAtomValue(serverTextDictAtom);
  const display = useAtomValue(userDisplayAtom);
  const username = useAtomValue(usernameAtom);
  const hasName = useAtomValue(userHasSelectedUsernameAtom);
  const progression = useProgression(userId);
  const [wantsNextLevel, setWantsNextLevel] = useState(false);
  const size = useSharedValue(1);
  const grow = useAnimatedStyle(() => ({ transform: [{ scale: size.value }] }));

  const { totalXP, currentLevel, nextLevel } = progression ?? {};
  const levelStart = currentLevel?.totalXPNeeded;
  const madeXP = totalXP != null && levelStart != null ? totalXP - levelStart : undefined;
  const levelXP =
    nextLevel?.totalXPNeeded != null && levelStart != null ? nextLevel.totalXPNeeded - levelStart : undefined;

  const showNextLevel = () => {
    size.value = withSequence(withTiming(1.1, { duration: 100 }), withTiming(1, { duration: 100 }));
    setWantsNextLevel(true);
  };
  const cosmetics = display?.cosmeticTypeAndCosmeticDataDict;
  return (
    <View style={styles.player}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={texts[ServerTextKey.NEXT_LEVEL_PRIZES]}
        onPress={showNextLevel}
      >
        <Animated.View style={grow}>
          <AvatarLevel
            radius={70}
            avatarImage={getCosmeticData(CosmeticTypeLocal.AvatarImage, cosmetics)?.imageUrl}
            width={60}
            height={52}
            levelValue={currentLevel?.levelNumber}
            borderWidth={6}
            hasLVLText
          />
        </Animated.View>
      </Pressable>
      <View style={styles.name}>
        <UsernameDisplay
          username={hasName ? emojiToCodePoint(username) : texts[ServerTextKey.GUEST]}
          badgeImageUrl={display?.badge?.imageUrl}
          textEffectType={getCosmeticData(CosmeticTypeLocal.TextEffect, cosmetics)?.textEffectType}
          baseTextColor={MyColors.white}
          fontFamily={MY_FONT_FAMILY_EXTRA_BOLD}
          fontSize={30}
          height={35}
          justifyContent="center"
        />
      </View>
      {wantsNextLevel && madeXP !== undefined && !!levelXP && (
        <NextLevelModal
          isVisible
          onFinish={() => setWantsNextLevel(false)}
          userLevel={currentLevel?.levelNumber}
          userMadeXP={madeXP}
          userNextLevelXP={levelXP}
          prizes={nextLevel?.prizes}
        />
      )}
    </View>
  );
}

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
