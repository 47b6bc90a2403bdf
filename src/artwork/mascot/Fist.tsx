/*
 * Builds a fist around a wrist at the origin, pointing right, then mirrors, turns and moves it as
 * a group. Fingers cover the back of the hand, and the thumb covers the fingers.
 */
import { G } from 'react-native-svg';
import { Cuff } from './Cuff';
import { CurledFingers } from './CurledFingers';
import type { MascotColors } from './colors';
import { Glove } from './Glove';
import type { PuffShape } from './Puff';
import { Stitches } from './Stitches';

const BACK: readonly PuffShape[] = [['M16-9L38-11L40 15L16 12Z', 30]];
const THUMB: readonly PuffShape[] = [['M14-18Q30-38 50-25', 19]];

type Props = {
  colors: MascotColors;
  wrist: readonly [number, number];
  turn: number;
  /** The thumb below instead of on top. */
  isFlipped?: boolean;
};

/** A clenched hand that points to the right before it is turned. */
export function Fist({ colors, wrist: [x, y], turn, isFlipped }: Props) {
  // The cuff stays outside the group, so flipping leaves it alone. Its hand side points down,
  // hence the 90 degrees less: a turn of 0 gives -90, which faces right.
  return (
    <>
      <G transform={`translate(${x} ${y}) rotate(${turn}) scale(1 ${isFlipped ? -1 : 1})`}>
        <Glove colors={colors} shapes={BACK} turn={turn} />
        <CurledFingers colors={colors} at={[48, 3]} turn={turn} length={13} />
        <Glove colors={colors} shapes={THUMB} turn={turn} />
        <Stitches colors={colors} at={[19, 8]} turn={-90} />
      </G>
      <Cuff colors={colors} at={[x, y]} turn={turn - 90} />
    </>
  );
}
