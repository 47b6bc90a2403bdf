import { getColors } from 'react-native-image-colors';

/** Every colour is a text such as "#72BC6A"; Android says "#000000" where a picture has no such colour. */
export type ImageColors =
  | {
      platform: 'android';
      average: string;
      vibrant: string;
      lightVibrant: string;
      darkVibrant: string;
      muted: string;
      darkMuted: string;
    }
  | { platform: 'ios'; background: string; primary: string; secondary: string; detail: string };

export type ImageColorReader = {
  /** The colours that stand out in the picture at this address. Each system has its own set. */
  read(imageUrl: string): Promise<ImageColors | undefined>;
};

export const imageColors: ImageColorReader = {
  async read(imageUrl) {
    const colors = await getColors(imageUrl, { key: imageUrl, cache: false });
    return colors.platform === 'web' ? undefined : colors;
  },
};
