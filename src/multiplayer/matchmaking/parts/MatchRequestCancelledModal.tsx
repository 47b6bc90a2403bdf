import { useAtomValue } from 'jotai';
import { StyleSheet } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';

/** The challenged friend would rather not play. */
export function MatchRequestCancelledModal({ onClose }: { onClose: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyModal visible>
      <ModalViewContainer>
        <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.CHALLENGE_DECLINED_TITLE])} />
        <PuzzledMascotArt width={200} height={200} style={styles.mascot} />
        <ModalSubtitle subtitle={texts[ServerTextKey.CHALLENGE_DECLINED_DESCRIPTION]} />
        <ModalButtonContainer buttonThreeTitle={texts[ServerTextKey.GO_BACK]} buttonThreeOnPress={onClose} />
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({ mascot: { marginTop: 10 } });
