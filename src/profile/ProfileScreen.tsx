import { useFocusEffect } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import { REGISTER_USERNAME_REWARD } from '@/domain/account';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { unreadNotificationsAtom, userHasSelectedUsernameAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { ChangeUsernameModal } from '@/shell/ChangeUsernameModal';
import { LoginModal } from '@/shell/LoginModal';
import { NextLevelModal } from '@/shell/NextLevelModal';
import { useOwnLevel } from '@/shell/useOwnLevel';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { JoinCard } from './account/JoinCard';
import { RegisterEmailModal } from './account/RegisterEmailModal';
import { UserReferralBonusModal } from './account/UserReferralBonusModal';
import { useReferralOffer } from './account/useReferralOffer';
import { ProfileHeader } from './own/ProfileHeader';
import { ProfileTabs } from './own/ProfileTabs';
import { useKeyboardSpace } from './own/useKeyboardSpace';
import { useGetUserProfile } from './useGetUserProfile';

/** Room for the tab bar, which floats over the end of the lists. */
function bottomSpacingOf(windowHeight: number) {
  if (windowHeight === 844) return 100;
  return windowHeight > 800 ? 78 : 65;
}

/** The player's own corner: who they are, what they did, and what still waits for them. */
export function ProfileScreen() {
  const texts = useAtomValue(serverTextDictAtom);
  const hasName = useAtomValue(userHasSelectedUsernameAtom);
  const unread = useAtomValue(unreadNotificationsAtom);
  const bottomSpacing = bottomSpacingOf(useWindowDimensions().height);
  const keyboard = useKeyboardSpace(bottomSpacing);
  const { level, wayUp } = useOwnLevel();
  const profile = useGetUserProfile();
  const referral = useReferralOffer();
  const [dialog, setDialog] = useState<'level' | 'username' | 'email' | 'login'>();
  const { run } = useOneAtATime();

  const { getUserProfile } = profile;
  // biome-ignore lint/correctness/useExhaustiveDependencies: news may have changed the profile
  useFocusEffect(useCallback(() => void getUserProfile(), [getUserProfile, unread]));

  const close = () => setDialog(undefined);
  const finish = (event: AnalyticEventName) => () => {
    close();
    void run(() => trackEvent(event));
  };
  return (
    <LinearGradient
      colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]}
      style={[styles.screen, { paddingBottom: keyboard.space }]}
    >
      <ProfileHeader level={level} wayUp={wayUp} onShowLevel={() => setDialog('level')} />
      {hasName ? (
        <ProfileTabs
          profile={profile}
          bottomSpacing={bottomSpacing}
          onRegister={() => setDialog('email')}
          onLogin={() => setDialog('login')}
          onSearchFocus={keyboard.fieldFocused}
        />
      ) : (
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.guest}>
          <JoinCard
            reward={REGISTER_USERNAME_REWARD}
            explanation={texts[ServerTextKey.PROFILESCREEN_JOIN_TEXT]}
            buttonTitle={capitalizeEachWord(texts[ServerTextKey.JOIN_NOW])}
            onJoin={() => setDialog('username')}
            onLogin={() => setDialog('login')}
          />
        </ScrollView>
      )}

      {dialog === 'level' && wayUp && (
        <NextLevelModal
          isVisible
          onFinish={close}
          userLevel={level}
          userMadeXP={wayUp.madeXP}
          userNextLevelXP={wayUp.levelXP}
          prizes={wayUp.prizes}
        />
      )}
      {dialog === 'username' && (
        <ChangeUsernameModal
          isVisible
          onFinish={finish(AnalyticEventName.User_ProfileRegisterUsername)}
          onCancel={close}
        />
      )}
      {dialog === 'email' && (
        <RegisterEmailModal
          isVisible
          onFinish={finish(AnalyticEventName.User_ProfileRegisterEmail)}
          onCancel={close}
        />
      )}
      {dialog === 'login' && <LoginModal shouldLogout onCancel={close} />}
      {referral.isOffered && <UserReferralBonusModal onClose={referral.close} />}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: 12 },
  guest: { paddingTop: 20 },
});
