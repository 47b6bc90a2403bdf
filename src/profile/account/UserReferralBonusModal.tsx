import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import GiftMascotArt from '@/artwork/GiftMascotArt';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import type { Notification } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { parseNotificationContent } from '@/domain/utils/records';
import { lowerCase, upperCase } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { isRefusal } from '@/services/rest';
import { UserReferralsAPI } from '@/services/UserReferralsAPI';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { followBalance } from '@/services/useGetUserDataState';
import { ConfettiAnimationOverlay } from '@/ui/ConfettiAnimationOverlay';
import {
  ErrorIconText,
  ModalButtonContainer,
  ModalSubtitle,
  ModalTitle,
  ModalViewContainer,
} from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyText } from '@/ui/MyText';
import { TapGuard } from '@/ui/TapGuard';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { isInvitation } from './isInvitation';

const log = new ZbqLogger('UserReferralBonusModal');

type ReferralBonusState = 'Loaded' | 'Claimed' | 'Error';

function tokensOf({ content }: Notification) {
  const tokens = parseNotificationContent<{ rewardTokens?: unknown }>(content)?.rewardTokens;
  return typeof tokens === 'number' ? tokens : 0;
}

/** Pays for the invitations; fails unless they are known to be paid. */
async function claimBonus(invitations: Notification[]) {
  await UserReferralsAPI.claimInviteReferralBonus().settle(async () => {
    const unread = await fetchUnreadNotifications();
    if (!unread) throw new Error('The notifications could not be fetched');
    // What was paid is no longer announced.
    const isUnpaid = ({ id }: Notification) => invitations.some((invitation) => invitation.id === id);
    return invitations.length > 0 && !unread.some(isUnpaid);
  });
  followBalance();
  appStore.set(unreadNotificationsAtom, []);
}

/** Hands out the bonus for all players who came by the player's invitation. */
export function UserReferralBonusModal({ onClose }: { onClose: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  const [invitations] = useState(() => appStore.get(unreadNotificationsAtom).filter(isInvitation));
  const [state, setState] = useState<ReferralBonusState>('Loaded');
  const [error, setError] = useState('');
  const { run, isRunning } = useOneAtATime();

  const claim = () =>
    run(async () => {
      try {
        await claimBonus(invitations);
        setState('Claimed');
      } catch (failure) {
        log.error('Error claiming', errorRecord(failure));
        const isReadable = isRefusal(failure) && [400, 401].includes(failure.status);
        if (isReadable) setError(failure.body.message ?? '');
        else if (!isRefusal(failure)) setError(texts[ServerTextKey.PRIZE_CLAIM_ERROR]);
        setState('Error');
      }
    });

  const titles = {
    Loaded: texts[ServerTextKey.CONGRATULATIONS],
    Claimed: `${texts[ServerTextKey.CLAIMED]}!`,
    Error: texts[ServerTextKey.ERROR],
  };
  return (
    <MyModal isUncalled isLoading={isRunning} loadingText={`${lowerCase(texts[ServerTextKey.CLAIMING])}...`}>
      <ModalViewContainer>
        <ModalTitle title={titles[state]} />
        <ErrorIconText message={error} />
        {state !== 'Error' && (
          <View style={styles.celebration}>
            <ConfettiAnimationOverlay style={styles.confetti} />
          </View>
        )}
        {state === 'Loaded' && <Bonus invitations={invitations} />}
        {state === 'Claimed' && <ModalSubtitle subtitle={texts[ServerTextKey.TOKEN_AWARDED_INVITE]} />}
        {state === 'Error' && <ModalSubtitle subtitle={texts[ServerTextKey.CONTACT_SUPPORT_TRY_AGAIN]} />}
        {state === 'Loaded' ? (
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.CLAIM]}
            buttonOneOnPress={claim}
            buttonThreeTitle={texts[ServerTextKey.CLOSE]}
            buttonThreeOnPress={onClose}
          />
        ) : (
          <TapGuard style={styles.whole}>
            <ModalButtonContainer buttonOneTitle={texts[ServerTextKey.CLOSE]} buttonOneOnPress={onClose} />
          </TapGuard>
        )}
      </ModalViewContainer>
    </MyModal>
  );
}

function Bonus({ invitations }: { invitations: Notification[] }) {
  const texts = useAtomValue(serverTextDictAtom);
  const tokens = invitations.reduce((sum, invitation) => sum + tokensOf(invitation), 0);
  const thanks =
    invitations.length === 1
      ? ServerTextKey.SUCCESS_INVITE_PLAYER_SINGULAR
      : ServerTextKey.SUCCESS_INVITE_PLAYER_PLURAL;
  return (
    <>
      <GiftMascotArt height={120} style={styles.mascot} />
      <View style={styles.amount}>
        <TokensIcon width={45} height={45} />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.tokens}>
          {`${tokens} ${upperCase(texts[ServerTextKey.TOKENS])}`}
        </MyText>
      </View>
      <ModalSubtitle subtitle={fillText(texts[thanks], invitations.length)} />
    </>
  );
}

const styles = StyleSheet.create({
  whole: { width: '100%' },
  celebration: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  confetti: { backgroundColor: 'transparent' },
  mascot: { marginTop: 15, marginBottom: 5 },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  tokens: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
  },
});
