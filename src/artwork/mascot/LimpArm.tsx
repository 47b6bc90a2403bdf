/*
 * Draws a slightly bowed arm straight down from `from` and hangs the hand at its end. The cuff is
 * painted last and covers the joint of tube and glove.
 */
import { G } from 'react-native-svg';
import { Cuff } from './Cuff';
import type { MascotColors } from './colors';
import { Glove } from './Glove';
import { Limb } from './Limb';
import type { PuffShape } from './Puff';
import { Stitches } from './Stitches';

const HAND: readonly PuffShape[] = [
  ['M-9 18H9L11 40L-10 42Z', 28],
  ['M13 40Q19 58 16 74', 18],
  ['M0 44Q2 66 0 84', 18],
  ['M-12 42Q-17 60-15 74', 18],
  ['M-14 22Q-25 34-23 52', 18],
];
const FINGER_LINES = 'M8 52V74M-7.5 52V74';

/** An arm that hangs down without strength, the fingers pointing at the ground. */
export function LimpArm({
  colors,
  from: [x, y],
  length,
}: {
  colors: MascotColors;
  from: readonly [number, number];
  /**
   * From shoulder to wrist. The longest finger adds 84 and half its thickness of 18, so 93 before
   * the outline.
   */
  length: number;
}) {
  return (
    <G transform={`translate(${x} ${y})`}>
      <Limb colors={colors} d={`M0 0Q4 ${length / 2} 0 ${length}`} shadeOffset={[-3.2, 0]} />
      <G transform={`translate(0 ${length})`}>
        <Glove colors={colors} shapes={HAND} lines={FINGER_LINES} />
        <Stitches colors={colors} at={[1, 22]} />
        <Cuff colors={colors} at={[0, 2]} />
      </G>
    </G>
  );
}
