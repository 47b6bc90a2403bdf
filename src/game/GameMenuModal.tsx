/*
 * A dialog without state of its own: the caller decides when it shows and when it waits, and gets
 * both answers through callbacks. What is left of the props after these is the kind of round, from
 * which costOfLeaving picks a text key; the dictionary turns the key into words.
 */
import { useAtomValue } from 'jotai';
import { StyleSheet } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import type { GameMenuModalProps } from './round/viewTypes';

const {
  ROUND_CANCEL_MODAL_SUBTITLE_PREROUND,
  ROUND_CANCEL_MODAL_SUBTITLE_REFUNDABLE,
  ROUND_CANCEL_MODAL_SUBTITLE_NON_REFUNDABLE,
  ROUND_CANCEL_MULTIPLAYER_MODAL_SUBTITLE_NON_REFUNDABLE,
} = ServerTextKey;

/**
 * The first match wins, and the round type is looked at last. A refundable multiplayer round
 * therefore gets the refundable text, and a non-refundable one without a round type gets the same
 * text as a solo round.
 */
function costOfLeaving({ type, roundType }: Pick<GameMenuModalProps, 'type' | 'roundType'>) {
  if (type === 'preround') return ROUND_CANCEL_MODAL_SUBTITLE_PREROUND;
  if (type === 'refundable') return ROUND_CANCEL_MODAL_SUBTITLE_REFUNDABLE;
  return roundType === RoundTypeLocal.Multiplayer
    ? ROUND_CANCEL_MULTIPLAYER_MODAL_SUBTITLE_NON_REFUNDABLE
    : ROUND_CANCEL_MODAL_SUBTITLE_NON_REFUNDABLE;
}

/** Asks a player who is about to leave a round, and tells what it costs. */
export function GameMenuModal({
  isVisible,
  isCancelling,
  onClose,
  onCancelRound,
  ...round
}: GameMenuModalProps) {
  // Subscribes to the dictionary, so the dialog is drawn again when the texts change.
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyModal
      visible={isVisible}
      isLoading={isCancelling}
      loadingText={`${texts[ServerTextKey.CANCELLING]}...`}
    >
      <ModalViewContainer>
        <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.ARE_YOU_SURE])} />
        <PuzzledMascotArt width={200} height={200} style={styles.mascot} />
        <ModalSubtitle subtitle={texts[costOfLeaving(round)]} />
        <ModalButtonContainer
          buttonOneTitle={`${capitalizeEachWord(texts[ServerTextKey.KEEP_PLAYING])}!`}
          buttonOneOnPress={onClose}
          buttonThreeTitle={capitalizeEachWord(texts[ServerTextKey.CANCEL_ROUND])}
          buttonThreeOnPress={onCancelRound}
        />
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({ mascot: { marginTop: 10 } });
