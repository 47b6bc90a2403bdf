import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from './ModalParts';

type Props = { title?: string; desc?: string; buttonText?: string; onDismiss?: () => void };

/** A dialog's body with a message; without `onDismiss` there is no button. */
export function ErrorView({ title, desc, buttonText, onDismiss }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <ModalViewContainer>
      <ModalTitle title={title} />
      <ModalSubtitle subtitle={desc} />
      <ModalButtonContainer
        buttonOneTitle={buttonText || texts[ServerTextKey.CLOSE]}
        buttonOneOnPress={onDismiss}
      />
    </ModalViewContainer>
  );
}
