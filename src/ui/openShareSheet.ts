import { appStore } from '@/domain/atoms/appStore';
import { device } from '@/platform/device';
import { type ShareContent, share } from '@/platform/share';
import { phoneSheetAtom } from './dialogTurns';

/** Ends when the sheet has closed. iPhones show it in turns with the app's dialogs. */
export async function openShareSheet(content: ShareContent) {
  if (device.os !== 'ios') return share.open(content);
  endSheet();
  await new Promise<void>((begin) => appStore.set(phoneSheetAtom, { begin }));
  const sheet = appStore.get(phoneSheetAtom);
  try {
    await share.open(content);
  } finally {
    if (appStore.get(phoneSheetAtom) === sheet) endSheet();
  }
}

/** An iPhone doesn't report every end of its sheet, but whoever touches the app has closed it. */
export function endSheet() {
  appStore.get(phoneSheetAtom)?.begin();
  appStore.set(phoneSheetAtom, undefined);
}
