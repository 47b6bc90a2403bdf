import { getInstallReferrerAsync } from 'expo-application';
import * as Linking from 'expo-linking';
import { device } from './device';

export type Links = {
  /** Opens a web page, a mail or another app. Rejects when nothing can. */
  open(url: string): Promise<void>;
  /** The link that started the app. */
  initialUrl(): Promise<string | null>;
  /** What the link to the shop said, as a link's query. Only Android's shop passes it on. */
  installReferrer(): Promise<string | null>;
};

export const links: Links = {
  async open(url) {
    await Linking.openURL(url);
  },
  initialUrl: () => Linking.getInitialURL(),
  installReferrer: async () => (device.os === 'android' ? `?${await getInstallReferrerAsync()}` : null),
};
