/*
 * Draws a slanted band in a box twice as wide as the band itself.
 */
import { Path } from '@shopify/react-native-skia';
import { Drawing } from './Drawing';
import { polygon } from './polygon';

type Props = { shineWidth: number; shineHeight: number; shineColor?: string };

/** The slanted band of light that sweeps across buttons. */
export function ParallelogramShapeSkia({
  shineWidth: w,
  shineHeight: h,
  shineColor = 'rgba(255, 255, 255, 0.25)',
}: Props) {
  // With shineWidth 40 the box is 80 wide, the top edge runs from 20 to 60 and the bottom one from
  // 0 to 40.
  return (
    <Drawing style={{ width: 2 * w, height: h }}>
      <Path path={polygon([w / 2, 0], [1.5 * w, 0], [w, h], [0, h])} color={shineColor} />
    </Drawing>
  );
}
