import { useAtom, useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { PhoneDialog } from '@/platform/PhoneDialog';
import {
  type Dialog,
  dialogsAtom,
  isSliding,
  isUp,
  isWanted,
  phoneSheetAtom,
  settleDialog,
  takeTurns,
} from './dialogTurns';
import { endSheet } from './openShareSheet';
import { Arriving } from './TapGuard';

/** Far longer than a dialog slides. */
const PATIENCE_MS = 3000;

/** Draws the dialogs of iPhones, each on the one below it. Stands once, within all that their contents need. */
export function DialogHost() {
  const [dialogs, setDialogs] = useAtom(dialogsAtom);
  const phoneSheet = useAtomValue(phoneSheetAtom);
  useEffect(() => {
    if (!phoneSheet) setDialogs(takeTurns);
    else if (!dialogs.some(isSliding)) phoneSheet.begin();
  });
  // What stood in front of the app when it was taken down must not come back with it.
  useEffect(() => () => setDialogs([]), [setDialogs]);

  return (
    <GestureHandlerRootView onTouchStart={endSheet} style={styles.place}>
      <Pile dialogs={dialogs.filter(isUp)} />
    </GestureHandlerRootView>
  );
}

function Pile({ dialogs: [lowest, ...others] }: { dialogs: readonly Dialog[] }) {
  return lowest && <ShownDialog key={lowest.id} dialog={lowest} others={others} />;
}

function ShownDialog({ dialog, others }: { dialog: Dialog; others: readonly Dialog[] }) {
  const { id, phase, content, isOpen: _, outerId: __, ...look } = dialog;
  const [dialogs, setDialogs] = useAtom(dialogsAtom);
  const isClosed = !isWanted(dialogs, dialog);

  // It can go only after those that lie on it, but the player need not see it any more.
  const [isHidden, setIsHidden] = useState(false);
  const hides = isClosed && (isHidden || others.length > 0);
  if (hides !== isHidden) setIsHidden(hides);

  // Something of the phone's own was in the way, so it never came, or nobody heard that it went.
  useEffect(() => {
    if (phase === 'up') return;
    const timer = setTimeout(() => setDialogs(settleDialog(id, 'waiting')), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [phase, id, setDialogs]);

  return (
    <PhoneDialog
      {...look}
      visible={phase !== 'leaving'}
      animationType={isHidden ? 'none' : look.animationType}
      onArrive={() => setDialogs(settleDialog(id, 'up'))}
      onGone={() => setDialogs(settleDialog(id, 'waiting'))}
    >
      <Arriving hasArrived={phase === 'up' && !isClosed} style={[styles.whole, isHidden && styles.hidden]}>
        {content}
      </Arriving>
      <Pile dialogs={others} />
    </PhoneDialog>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute' },
  whole: { flex: 1 },
  hidden: { display: 'none' },
});
