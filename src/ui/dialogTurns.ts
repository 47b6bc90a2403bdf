import { atom } from 'jotai';
import type { ReactNode } from 'react';
import type { DialogLook } from '@/platform/PhoneDialog';

type Request = DialogLook & {
  id: string;
  /** The dialog whose content asks for this one, and which takes it along when it closes. */
  outerId?: string;
  isOpen: boolean;
  content: ReactNode;
};

export type Dialog = Request & { phase: 'waiting' | 'arriving' | 'up' | 'leaving' };
type Dialogs = readonly Dialog[];

/** An iPhone's dialogs. Those which are up come in their order, from the lowest to the one on top. */
export const dialogsAtom = atom<Dialogs>([]);

type PhoneSheet = { begin: () => void; isInFront: () => boolean; end: () => void };
/** A sheet of the phone's own waits until no dialog slides; then none moves below it. */
export const phoneSheetAtom = atom<PhoneSheet | undefined>(undefined);

export const isSliding = ({ phase }: Dialog) => phase === 'arriving' || phase === 'leaving';
export const isUp = ({ phase }: Dialog) => phase !== 'waiting';

/** Whether it and all that it lies in are still asked for. */
export function isWanted(dialogs: Dialogs, { isOpen, outerId }: Dialog): boolean {
  const outer = dialogs.find(({ id }) => id === outerId);
  return isOpen && (!outerId || (!!outer && isWanted(dialogs, outer)));
}

const change = (dialogs: Dialogs, changedId: string, news: Partial<Dialog>) =>
  dialogs
    .map((dialog) => (dialog.id === changedId ? { ...dialog, ...news } : dialog))
    .filter((dialog) => dialog.isOpen || isUp(dialog));

export function askForDialog(request: Request) {
  return (dialogs: Dialogs): Dialogs => {
    // What slides away stays as the player knows it.
    const news = request.isOpen ? request : { isOpen: false };
    if (dialogs.some(({ id }) => id === request.id)) return change(dialogs, request.id, news);
    return request.isOpen ? [...dialogs, { ...request, phase: 'waiting' }] : dialogs;
  };
}

export const closeDialog = (id: string) => (dialogs: Dialogs) => change(dialogs, id, { isOpen: false });

/** The phone's report: what slid has come to rest, or is gone. */
export const settleDialog = (id: string, phase: 'up' | 'waiting') => (dialogs: Dialogs) =>
  change(dialogs, id, { phase });

/**
 * An iPhone shows one dialog on the screen, one on that dialog, and so on, and begins nothing while one slides: what is
 * asked for beside or during another is lost for good. So a new one lies on the topmost, and only the topmost can go.
 */
export function takeTurns(dialogs: Dialogs): Dialogs {
  const top = dialogs.filter(isUp).at(-1);
  if (top && top.phase !== 'up') return dialogs;
  if (top && !isWanted(dialogs, top)) return change(dialogs, top.id, { phase: 'leaving' });

  const next = dialogs.find((dialog) => !isUp(dialog) && isWanted(dialogs, dialog));
  return next ? [...dialogs.filter((dialog) => dialog !== next), { ...next, phase: 'arriving' }] : dialogs;
}
