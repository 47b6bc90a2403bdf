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

export const share: Share = {
  async open({ title, message, imageUri }) {
    // On Android a file takes no words along. They go as the title, where `plugins/sharedWords.js` finds them.
    if (imageUri && device.os === 'android') {
      await shareAsync(imageUri, { dialogTitle: message, mimeType: 'image/jpeg' });
    } else {
      await NativeShare.share({ title, message, url: imageUri }, { dialogTitle: title, subject: title });
    }
  },
};
