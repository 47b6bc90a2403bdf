/*
 * Draws a winking mascot that makes the okay sign, above a shadow on the ground. The shadow is
 * placed in viewBox units; the figure has its own units about the ball, scaled by 2.81. The legs
 * and the resting arm are painted before the ball, the signing arm, hand and cuff after it.
 */
import Svg, { Ellipse, G, Path, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { Cuff } from './mascot/Cuff';
import { MASCOT_COLORS } from './mascot/colors';
import { Eye } from './mascot/face';
import { Glove } from './mascot/Glove';
import { Limb } from './mascot/Limb';
import type { PuffShape } from './mascot/Puff';
import { RestingArm, ShoulderCap } from './mascot/RestingArm';
import { Stance } from './mascot/Stance';

/**
 * A copy, so the darker outline stays in this drawing and the shared palette is unchanged.
 */
const colors = { ...MASCOT_COLORS, outline: '#231F20' };

/**
 * Given in the mascot's own units, not about a wrist, so the shapes, the finger lines and the cuff
 * must move along with the arm's end at (-168, 28). The last two curves both end at (-115, -26),
 * which closes the ring of the sign.
 */
const OKAY_HAND: readonly PuffShape[] = [
  ['M-180-10L-176 8L-160 8L-160-8Z', 24],
  ['M-186-14Q-197-40-195-66', 19],
  ['M-176-20Q-181-52-175-85', 20],
  ['M-164-22Q-160-54-149-82', 20],
  ['M-160-12C-158-50-118-54-115-26', 16],
  ['M-160 6C-134 12-114-4-115-26', 16],
];
const FINGER_LINES = 'M-187-32Q-184-25-184-18M-171-34Q-169-27-169-20M-113-27Q-118-31-123-31';

export default function SvgComponent(props: SvgProps) {
  // The hand's leftmost finger line, at x = -197 at most, lands near 606.3 - 197 × 2.81 = 52.7,
  // which leaves room for its thickness before the edge.
  return (
    <Svg width={1074} height={1120} viewBox="0 0 1074 1120" {...props}>
      <Ellipse cx={568.8} cy={1013.1} rx={437} ry={57.6} fill={colors.groundShadow} />
      <G transform="translate(606.3 345.5) scale(2.81)">
        <Stance colors={colors} x={-1.5} />
        <RestingArm colors={colors} shoulder={[80, 23]} side="right" />
        <Ball colors={colors} shadeSide="left" />
        <Eye colors={colors} at={[42, -38]} />
        <Path
          fill="none"
          stroke={colors.face}
          strokeWidth={7}
          strokeLinecap="round"
          strokeLinejoin="round"
          d="M-31-47Q-10-46-1-38Q-12-35-29-28"
        />
        <Path
          fill={colors.face}
          stroke={colors.face}
          strokeWidth={4}
          strokeLinejoin="round"
          d="M-41-5C-16 36 42 36 67-5C48 60-22 60-41-5Z"
        />
        <G transform="translate(-88 20)">
          <ShoulderCap colors={colors} />
        </G>
        <Limb colors={colors} d="M-90 20C-112 54-164 58-168 28" shadeOffset={[0, 3]} />
        <Glove colors={colors} shapes={OKAY_HAND} lines={FINGER_LINES} />
        <Cuff colors={colors} at={[-168, 27]} turn={180} />
      </G>
    </Svg>
  );
}
