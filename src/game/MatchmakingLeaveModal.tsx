import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import {
  ErrorIconText,
  ModalButtonContainer,
  ModalSubtitle,
  ModalTitle,
  ModalViewContainer,
} from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { TapGuard } from '@/ui/TapGuard';

type Props = {
  /** Whether leaving gives the entry fee back. */
  type: 'refundable' | 'non-refundable';
  isVisible: boolean;
  onClose: () => void;
  onCancelMatchmaking: () => void;
  /** The match is lost already: the player can only go. */
  cancelledMatch: boolean;
  isCancelling: boolean;
  /** Why the player is still in the match. */
  error?: string;
};

/** Asks a player who waits for a match whether to give up, and tells what it costs. */
export function MatchmakingLeaveModal({
  type,
  isVisible,
  onClose,
  onCancelMatchmaking,
  cancelledMatch,
  isCancelling,
  error,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const cost =
    type === 'refundable'
      ? ServerTextKey.REFUNDABLE_MATCHMAKING_TXT
      : ServerTextKey.NONREFUNDABLE_MATCHMAKING_TXT;
  const said = cancelledMatch ? ServerTextKey.CANCELLED_MATCH_TXT : cost;
  const [saidFirst, setSaidFirst] = useState(said);
  if (!isVisible && saidFirst !== said) setSaidFirst(said);
  return (
    <MyModal
      visible={isVisible}
      isLoading={isCancelling}
      loadingText={`${texts[ServerTextKey.CANCELLING]}...`}
    >
      <ModalViewContainer>
        {!cancelledMatch && <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.ARE_YOU_SURE])} />}
        <PuzzledMascotArt width={200} height={200} style={styles.mascot} />
        <ErrorIconText message={error} />
        <ModalSubtitle subtitle={texts[said]} />
        {/* What was free may cost the entry fee by now, and an error moves the other button under the finger. */}
        <TapGuard key={`${said} ${error}`} isUncalled={said !== saidFirst || !!error} style={styles.buttons}>
          <ModalButtonContainer
            buttonOneTitle={
              cancelledMatch ? undefined : `${capitalizeEachWord(texts[ServerTextKey.KEEP_PLAYING])}!`
            }
            buttonOneOnPress={onClose}
            buttonThreeTitle={capitalizeEachWord(
              texts[cancelledMatch ? ServerTextKey.GO_BACK : ServerTextKey.CANCEL_ROUND],
            )}
            buttonThreeOnPress={onCancelMatchmaking}
          />
        </TapGuard>
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({ mascot: { marginTop: 10 }, buttons: { width: '100%' } });
