import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, ZoomIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal } from '@/domain/LocalEnums';
import { ModalKeys } from '@/domain/NavScreenKeys';
import type { AchievementNotificationContent } from '@/domain/records/reward';
import type { Notification } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { parseNotificationContent } from '@/domain/utils/records';
import { capitalizeEachWord, lowerCase, upperCase } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { NotificationAPI } from '@/services/NotificationAPI';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { closeModal, type ModalParams } from '@/shell/modalStack';
import { GameButton } from '@/ui/GameButton';
import { GoldTitleFullWidth } from '@/ui/GoldTitleFullWidth';
import { LightRays } from '@/ui/LightRays';
import { MyText } from '@/ui/MyText';
import { TapGuard } from '@/ui/TapGuard';

const log = new ZbqLogger('AchievementEarnedModal');

/** What is celebrated: unread, and readable. */
const contentOf = ({ isRead, id, content }: Notification) =>
  (!isRead && id && parseNotificationContent<AchievementNotificationContent>(content)) || [];

/** Celebrates the achievements reached since the player last looked. */
export function AchievementEarnedModal({
  onAchievementsMarkReadError,
}: ModalParams['AchievementEarnedModal']) {
  const texts = useAtomValue(serverTextDictAtom);
  const insets = useSafeAreaInsets();
  // As it was when the dialog opened: marking them read must not take them off the screen.
  const [notifications] = useState(() =>
    (appStore.get(unreadNotificationsAtom) ?? []).filter(
      ({ notificationType }) => notificationType === NotificationTypeLocal.Achievement,
    ),
  );
  const [achievements] = useState(() => notifications.flatMap(contentOf));

  const markRead = useEffectEvent(async () => {
    const ids = notifications.flatMap(({ id }) => id || []);
    if (ids.length === 0) return;
    try {
      await NotificationAPI.markRead(ids);
    } catch (error) {
      log.error('could not mark achievements read', errorRecord(error));
      onAchievementsMarkReadError?.();
      return;
    }
    await fetchUnreadNotifications();
  });
  useEffect(() => void markRead(), []);

  const level = lowerCase(texts[ServerTextKey.LEVEL_X]);
  const earned = achievements
    .filter(({ badge }) => badge?.displayName)
    .map(
      ({ badge, userAchievement }) =>
        `${badge?.displayName} ${fillText(level, userAchievement?.milestonesPassed ?? 0)}`,
    );
  const pictures = achievements.flatMap(({ badge }) => badge?.imageUrl || []);

  return (
    <Animated.View
      entering={FadeIn.duration(500)}
      style={[styles.layer, { paddingTop: insets.top, paddingBottom: insets.bottom }]}
    >
      <View style={styles.middle}>
        <GoldTitleFullWidth title={capitalizeEachWord(texts[ServerTextKey.YOU_EARNED])} />
        <View style={styles.stage}>
          <LightRays size={350} />
          <View style={styles.pictures}>
            {pictures.map((picture, at) => (
              <Animated.View
                // biome-ignore lint/suspicious/noArrayIndexKey: a badge may come at two levels; the list never changes
                key={at}
                entering={ZoomIn.springify()
                  .mass(1)
                  .damping(11)
                  .stiffness(100)
                  .delay(300 + 150 * at)}
                style={styles.picture}
              >
                <Image source={picture} contentFit="contain" style={StyleSheet.absoluteFill} />
              </Animated.View>
            ))}
          </View>
        </View>
        <MyText numberOfLines={8} adjustsFontSizeToFit style={styles.sentence}>
          {fillText(texts[ServerTextKey.ACHIEVEMENTS_EARNED_DESCRIPTION], earned.join(', '))}
        </MyText>
      </View>
      <TapGuard isUncalled style={styles.way}>
        <GameButton
          colorPrimary={MyColors.green}
          colorShadow={MyColors.greenPressed}
          onPress={() => closeModal(ModalKeys.AchievementEarnedModal)}
          style={styles.button}
        >
          <MyText style={styles.buttonText}>{upperCase(texts[ServerTextKey.CLOSE])}</MyText>
        </GameButton>
      </TapGuard>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, width: '100%', alignItems: 'center', backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  middle: { flex: 1, width: '100%', justifyContent: 'center', gap: 24 },
  stage: { height: 250, alignItems: 'center', justifyContent: 'center' },
  pictures: { flexDirection: 'row', width: '100%', height: 200, paddingHorizontal: 16, gap: 8 },
  picture: { flex: 1 },
  sentence: {
    flexShrink: 1,
    paddingHorizontal: 20,
    color: MyColors.white,
    textAlign: 'center',
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
  way: { width: '100%', alignItems: 'center' },
  button: { width: '90%', height: 68, marginBottom: 12 },
  buttonText: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
});
