import { createContext, useContext, useEffect, useRef, useState } from 'react';
import { Modal } from 'react-native';
import { device } from './device';
import type { PhoneDialogProps } from './PhoneDialog';

export function PhoneDialog(dialog: PhoneDialogProps) {
  if (device.os === 'ios') return <IPhoneDialog {...dialog} />;
  const { onArrive, onGone: _, ...shown } = dialog;
  return <Modal transparent onShow={onArrive} {...shown} />;
}

/** What iPhones present dialogs with: each shows one other at most, and none while it slides itself. */
type Controller = { isStill: boolean; presented?: Controller };
const Presenter = createContext<Controller>({ isStill: true });

const SLIDE_MS = 400;

/** As unforgiving as an iPhone: what is asked for at the wrong time is lost without an error. */
function IPhoneDialog({ visible, onArrive, onGone, children, ...look }: PhoneDialogProps) {
  const presenter = useContext(Presenter);
  const [controller] = useState<Controller>({ isStill: false });
  const [isShown, setIsShown] = useState(false);
  // Once it is removed, nobody hears that it has gone.
  const listeners = useRef<Pick<PhoneDialogProps, 'onArrive' | 'onGone'>>({ onArrive, onGone });
  useEffect(() => {
    listeners.current = { onArrive, onGone };
  });
  useEffect(
    () => () => {
      listeners.current = { onArrive() {} };
    },
    [],
  );

  const slideMs = look.animationType === 'none' ? 0 : SLIDE_MS;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only opening and closing count
  useEffect(() => {
    if (!visible) return;
    if (presenter.presented || !presenter.isStill) {
      console.warn('An iPhone would not show this dialog: another one is in its way');
      return;
    }
    presenter.presented = controller;
    setIsShown(true);
    setTimeout(() => {
      controller.isStill = true;
      listeners.current.onArrive();
    }, slideMs);

    return () => {
      setIsShown(false);
      if (controller.presented || !controller.isStill) {
        leaveInvisibleLayer();
        return;
      }
      controller.isStill = false;
      setTimeout(() => {
        presenter.presented = undefined;
        listeners.current.onGone?.();
      }, slideMs);
    };
  }, [visible]);

  return (
    <Modal transparent visible={isShown} {...look}>
      <Presenter value={controller}>{children}</Presenter>
    </Modal>
  );
}

/** An iPhone closes the inner dialog instead. The outer one has lost its content, but still takes every touch. */
function leaveInvisibleLayer() {
  console.warn('An iPhone would keep this dialog: it closed while another one lay in it, or while it slid');
  if (typeof document === 'undefined') return;
  const layer = document.createElement('div');
  layer.style.cssText = 'position: fixed; inset: 0; z-index: 10000';
  document.body.append(layer);
}
