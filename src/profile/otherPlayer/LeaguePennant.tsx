import { useEffect, useState } from 'react';
import { Image, StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { MyColors } from '@/domain/Theme';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { type ImageColors, imageColors } from '@/platform/imageColors';
import { type BannerColors, DropDownBanner } from './DropDownBanner';

const log = new ZbqLogger('LeaguePennant');
const ABOVE_THE_SCREEN = -300;

export function bannerColorsOf(colors: ImageColors | undefined): BannerColors | undefined {
  switch (colors?.platform) {
    case 'android':
      return {
        primaryLightColor: colors.lightVibrant,
        primaryDarkColor: colors.darkVibrant,
        outerColor: colors.muted === MyColors.black ? colors.average : colors.darkMuted,
      };
    case 'ios':
      return {
        primaryLightColor: colors.detail,
        primaryDarkColor: colors.background,
        outerColor: colors.background,
      };
    default:
      return undefined;
  }
}

/** The player's league, on a pennant in its colours that drops in once they are known. */
export function LeaguePennant({ imageUrl }: { imageUrl: string }) {
  const [banner, setBanner] = useState<{ imageUrl: string; colors?: BannerColors }>();
  useEffect(() => {
    let wanted = true;
    imageColors.read(imageUrl).then(
      (colors) => wanted && setBanner({ imageUrl, colors: bannerColorsOf(colors) }),
      (error) => log.warn('the colours of a league could not be read', error),
    );
    return () => {
      wanted = false;
    };
  }, [imageUrl]);
  return banner && <Pennant {...banner} />;
}

function Pennant({ imageUrl, colors }: { imageUrl: string; colors?: BannerColors }) {
  // On a narrow phone it would cover the avatar.
  const scale = useWindowDimensions().width < 360 ? 0.75 : 1;
  const y = useSharedValue(ABOVE_THE_SCREEN);
  useEffect(() => {
    y.value = withTiming(0, { duration: 900, easing: Easing.out(Easing.cubic) });
  }, [y]);
  const drop = useAnimatedStyle(() => ({ transform: [{ translateY: y.value }, { scale }] }));
  return (
    <Animated.View style={[styles.pennant, drop]}>
      <DropDownBanner width={90} height={150} colors={colors} />
      <Image source={{ uri: imageUrl }} resizeMode="contain" style={styles.league} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  pennant: { position: 'absolute', top: 0, left: 0, transformOrigin: 'top left', pointerEvents: 'none' },
  league: { position: 'absolute', top: 30, left: 11, width: 70, height: 70 },
});
