import { useState } from 'react';
import { device } from '@/platform/device';

/** Dialogs that lead to each other. iPhones show the next one only when the one before has slid away. */
export function useDialogTurns<Name extends string>() {
  const [wanted, setWanted] = useState<Name>();
  // On an iPhone a closing dialog keeps its turn until the phone says that it is gone.
  const [current, setCurrent] = useState<Name>();
  const isFree = current === undefined || device.os !== 'ios';
  if (isFree && current !== wanted) setCurrent(wanted);

  return {
    open: setWanted as (name: Name) => void,
    close: () => setWanted(undefined),
    turnOf: (name: Name) => ({
      isVisible: wanted === name && current === name,
      onDismiss: () => setCurrent(undefined),
    }),
  };
}
