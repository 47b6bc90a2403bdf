/*
 * Draws a dialog with a title, an optional subtitle and two buttons. It keeps no state: the caller
 * decides when it is visible and when it is busy.
 */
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
  /**
   * Confirming does not close the dialog. The caller hides it when the work is done, so the
   * loading text can cover it until then.
   */
  onConfirm: () => void;
  closeButtonTitle: string;
  /**
   * Called by the close button; what comes next is up to the caller.
   */
  toggleIsVisible: () => void;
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
}: Props) {
  return (
    <MyModal visible={isVisible} isLoading={isConfirming} loadingText={loadingText}>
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
