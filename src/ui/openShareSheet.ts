import { appStore } from '@/domain/atoms/appStore';
import { device } from '@/platform/device';
import { type ShareContent, share } from '@/platform/share';
import { phoneSheetAtom } from './dialogTurns';
import { DOUBLE_TAP_MS } from './TapGuard';

/** Ends when the sheet has closed. iPhones show it in turns with the app's dialogs. */
export async function openShareSheet(content: ShareContent) {
  if (device.os !== 'ios') return share.open(content);
  appStore.get(phoneSheetAtom)?.end();
  return new Promise<void>((resolve, reject) => {
    let begunAt: number | undefined;
    const sheet = {
      begin() {
        if (begunAt !== undefined) return;
        begunAt = Date.now();
        share.open(content).catch(reject).finally(sheet.end);
      },
      // A double tap's second half still reaches the app, while the sheet rises.
      isInFront: () => begunAt !== undefined && Date.now() - begunAt > DOUBLE_TAP_MS,
      end() {
        resolve();
        if (appStore.get(phoneSheetAtom) === sheet) appStore.set(phoneSheetAtom, undefined);
      },
    };
    appStore.set(phoneSheetAtom, sheet);
  });
}

/** An iPhone doesn't report every end of its sheet, but whoever touches the app has closed it. */
export function endSheet() {
  const sheet = appStore.get(phoneSheetAtom);
  if (sheet?.isInFront()) sheet.end();
}
