import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';

type Props = {
  isVisible: boolean;
  /** Covers the dialog with `loadingText`. */
  isConfirming: boolean;
  loadingText: string;
  title: string;
  subtitle?: string;
  confirmButtonTitle: string;
  onConfirm: () => void;
  closeButtonTitle: string;
  toggleIsVisible: () => void;
  /** It has slid away; only iPhones tell. */
  onDismiss?: () => void;
};

/** Asks before something that cannot be undone. */
export function ConfirmModal({
  isVisible,
  isConfirming,
  loadingText,
  title,
  subtitle,
  confirmButtonTitle,
  onConfirm,
  closeButtonTitle,
  toggleIsVisible,
  onDismiss,
}: Props) {
  return (
    <MyModal visible={isVisible} isLoading={isConfirming} loadingText={loadingText} onDismiss={onDismiss}>
      <ModalViewContainer>
        <ModalTitle title={title} />
        {!!subtitle && <ModalSubtitle subtitle={subtitle} />}
        <ModalButtonContainer
          buttonOneTitle={confirmButtonTitle}
          buttonOneOnPress={onConfirm}
          buttonThreeTitle={closeButtonTitle}
          buttonThreeOnPress={toggleIsVisible}
        />
      </ModalViewContainer>
    </MyModal>
  );
}
