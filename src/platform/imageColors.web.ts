import { device } from './device';
import type { ImageColorReader } from './imageColors';
import { simulated } from './simulatedDevice';

export const imageColors: ImageColorReader = {
  async read(imageUrl) {
    await simulated.call('imageColors.read', imageUrl);
    // The palette reader is large, and few screens ask.
    const { getColors } = await import('react-native-image-colors');
    const colors = await getColors(imageUrl, { key: imageUrl, cache: false });
    if (colors.platform !== 'web') return undefined;
    if (device.os === 'android') return { ...colors, average: colors.dominant, platform: 'android' };
    return {
      platform: 'ios',
      background: colors.darkVibrant,
      primary: colors.vibrant,
      secondary: colors.muted,
      detail: colors.lightVibrant,
    };
  },
};
