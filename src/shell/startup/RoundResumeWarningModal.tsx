import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';

/** The player is in a round of the sibling app, which has to end first. */
export function RoundResumeWarningModal({ onTryAgain }: { onTryAgain: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyModal visible>
      <ModalViewContainer>
        <MaterialCommunityIcons name="progress-alert" size={35} color={MyColors.white} />
        <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.ROUND_RESUME_WARNING_TITLE])} />
        <ModalSubtitle subtitle={texts[ServerTextKey.ROUND_RESUME_WARNING_DESCRIPTION]} />
        <ModalButtonContainer buttonOneTitle={texts[ServerTextKey.TRY_AGAIN]} buttonOneOnPress={onTryAgain} />
      </ModalViewContainer>
    </MyModal>
  );
}
