import { shareAsync } from 'expo-sharing';
import { Share as NativeShare } from 'react-native';
import { device } from './device';

export type ShareContent = {
  title: string;
  message: string;
  /** Address of a JPEG file to share along. */
  imageUri?: string;
};

export type Share = {
  /** Ends when the sheet has closed, whatever the player did in it. */
  open(content: ShareContent): Promise<void>;
};

const SHEET_OPENS_MS = 1000;
let openedAt = -SHEET_OPENS_MS;

export const share: Share = {
  async open({ title, message, imageUri }) {
    // On Android a file takes no words along. They go as the title, where `plugins/sharedWords.js` finds them.
    if (imageUri && device.os === 'android') {
      await shareAsync(imageUri, { dialogTitle: message, mimeType: 'image/jpeg' });
    } else {
      // Android answers before its sheet is there, and a double tap would open two.
      if (device.os === 'android' && performance.now() - openedAt < SHEET_OPENS_MS) return;
      openedAt = performance.now();
      await NativeShare.share({ title, message, url: imageUri }, { dialogTitle: title, subject: title });
    }
  },
};
