import { atom, useSetAtom } from 'jotai';
import { useEffect } from 'react';
import { Modal, type ModalProps } from 'react-native';

const openDialogsAtom = atom(0);

/** For dialogs that open by themselves: iPhones do not show two side by side. */
export const isDialogOpenAtom = atom((get) => get(openDialogsAtom) > 0);

/** The phone's own layer above all screens. */
export function DialogLayer({ visible = true, ...layer }: ModalProps) {
  const count = useSetAtom(openDialogsAtom);
  useEffect(() => {
    if (!visible) return;
    count((open) => open + 1);
    return () => count((open) => open - 1);
  }, [visible, count]);
  return <Modal visible={visible} {...layer} />;
}
