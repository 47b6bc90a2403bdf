import * as Linking from 'expo-linking';

export type Links = {
  /** Opens a web page, a mail or another app. Rejects when nothing can. */
  open(url: string): Promise<void>;
  /** The link that started the app. */
  initialUrl(): Promise<string | null>;
};

export const links: Links = {
  async open(url) {
    await Linking.openURL(url);
  },
  initialUrl: () => Linking.getInitialURL(),
};
