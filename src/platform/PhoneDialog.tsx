import type { ReactNode } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { device } from './device';

export type DialogLook = Pick<ModalProps, 'animationType' | 'statusBarTranslucent' | 'onRequestClose'>;

export type PhoneDialogProps = DialogLook & {
  visible: boolean;
  /** It has come to rest. */
  onArrive: () => void;
  /** It has slid away; only iPhones tell. */
  onGone?: () => void;
  children?: ReactNode;
};

/** How long Android's windows slide in after they report that they are shown. */
const ANDROID_SLIDE_MS = 200;

/**
 * The phone's own layer above all screens. Its ground is its content's: the phone's would be white, and stay where an
 * iPhone keeps the layer after its content has gone.
 */
export function PhoneDialog({ onArrive, onGone, ...dialog }: PhoneDialogProps) {
  const arrive = () => {
    if (device.os === 'ios' || dialog.animationType === 'none') onArrive();
    else setTimeout(onArrive, ANDROID_SLIDE_MS);
  };
  return <Modal transparent onShow={arrive} onDismiss={onGone} {...dialog} />;
}
