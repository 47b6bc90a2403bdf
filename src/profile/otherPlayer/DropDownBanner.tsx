import { LinearGradient, Path, Shadow, vec } from '@shopify/react-native-skia';
import { memo } from 'react';
import { MyColors } from '@/domain/Theme';
import { Drawing } from '@/ui/Drawing';
import { polygon } from '@/ui/polygon';

export type BannerColors = {
  // The face, from top to bottom.
  primaryLightColor: string;
  primaryDarkColor: string;
  /** The border around the face. */
  outerColor: string;
};

const green: BannerColors = {
  primaryLightColor: MyColors.greenTopGradient,
  primaryDarkColor: MyColors.greenBottomGradient,
  outerColor: MyColors.greenPressed,
};

type Props = { width: number; height: number; colors?: BannerColors };

/** A pennant that hangs from the upper edge. */
export const DropDownBanner = memo(function DropDownBanner({ width: w, height: h, colors = green }: Props) {
  const outer = polygon(
    [0, 0],
    [0.99 * w, 0],
    [0.99 * w, 0.96 * h - 30],
    [w / 2, 0.96 * h],
    [0, 0.96 * h - 30],
  );
  const inner = polygon(
    [0.06 * w, 0],
    [0.94 * w, 0],
    [0.94 * w, 0.93 * h - 30],
    [w / 2, 0.91 * h],
    [0.06 * w, 0.93 * h - 30],
  );
  return (
    // The shadow falls beside the pennant.
    <Drawing style={{ width: 2 * w, height: h }}>
      <Path path={outer} color={colors.outerColor}>
        <Shadow dx={2} dy={2} blur={3} color={MyColors.black} />
      </Path>
      <Path path={inner}>
        <LinearGradient
          start={vec(0, -20)}
          end={vec(0, h)}
          colors={[colors.primaryLightColor, colors.primaryDarkColor]}
        />
      </Path>
    </Drawing>
  );
});
