/*
 * Draws a relaxed arm from the shoulder outwards: the socket, the tube that leaves it, and a hand
 * turned by 30 degrees at the tube's end. The cuff comes last and hides where tube and glove meet.
 */
import { Ellipse, G } from 'react-native-svg';
import { Cuff } from './Cuff';
import type { MascotColors } from './colors';
import { Glove } from './Glove';
import { Limb } from './Limb';
import type { PuffShape } from './Puff';
import { Stitches } from './Stitches';

/**
 * Drawn with the wrist near the origin and the fingers below.
 */
const HAND: readonly PuffShape[] = [
  ['M-8 20H10L12 40L-6 44Z', 28],
  ['M15 44Q18 58 8 64', 21],
  ['M2 48Q4 64-6 68', 21],
  ['M-10 46Q-10 60-19 62', 20],
  ['M-14 22Q-30 30-29 46', 19],
];
const FINGER_LINES = 'M11 50Q11 60 4 66M-3 52Q-3 60-9 66M-18 34Q-20 42-19 50';

type Props = { colors: MascotColors; shoulder: readonly [number, number]; side: 'left' | 'right' };

/** An arm that hangs at the side with a loosely closed hand. */
export function RestingArm({ colors, shoulder: [x, y], side }: Props) {
  // The arm is drawn for the right side and mirrored for the left. The move to the shoulder is
  // applied outside the mirroring, so `shoulder` keeps its sign on both sides.
  return (
    <G transform={`translate(${x} ${y}) scale(${side === 'left' ? -1 : 1} 1)`}>
      <ShoulderCap colors={colors} />
      <Limb colors={colors} d="M2 0C38-12 72 10 49 54" shadeOffset={[-1.5, 2.8]} />
      <G transform="translate(45 51) rotate(30)">
        <Glove colors={colors} shapes={HAND} lines={FINGER_LINES} />
        <Stitches colors={colors} at={[6, 27]} />
        <Cuff colors={colors} at={[0, 3]} />
      </G>
    </G>
  );
}

/** The socket in the ball's edge that an arm in front of the ball comes out of. */
export function ShoulderCap({ colors }: { colors: MascotColors }) {
  // The smaller ellipse sits off centre and leaves a shaded crescent on the arm's side.
  return (
    <G transform="rotate(-8)">
      <Ellipse rx={12} ry={17} fill={colors.ballShade} stroke={colors.outline} strokeWidth={4.5} />
      <Ellipse cx={-2.5} cy={-1.5} rx={7.5} ry={13} fill={colors.ball} />
    </G>
  );
}
