/*
 * Draws a puzzled mascot that scratches its head under two red question marks, above a shadow on
 * the ground. The raised arm is painted first and passes behind the ball, while its hand and cuff
 * come last, so that the fingers lie on the head. The figure is scaled by 2.975; the shadow is
 * not.
 */
import Svg, { Ellipse, G, Path, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { Cuff } from './mascot/Cuff';
import { MASCOT_COLORS as colors } from './mascot/colors';
import { Eye } from './mascot/face';
import { Glove } from './mascot/Glove';
import { Limb } from './mascot/Limb';
import type { PuffShape } from './mascot/Puff';
import { RestingArm } from './mascot/RestingArm';
import { Stance } from './mascot/Stance';

/**
 * In the mascot's own units, so the hand does not follow the arm by itself: the arm ends at (-126,
 * -60) and the cuff sits at (-123, -58).
 */
const SCRATCHING_HAND: readonly PuffShape[] = [
  ['M-118-74L-112-98L-94-104L-88-88L-102-72Z', 24],
  ['M-104-108C-86-124-62-116-56-100', 19],
  ['M-94-98C-74-110-54-102-48-84', 19],
  ['M-92-86C-76-92-62-84-58-70', 18],
  ['M-110-84Q-124-100-128-116', 19],
];
/**
 * Short creases on the fingers, in the same units as the hand, which must shift with it.
 */
const FINGER_LINES = 'M-94-108Q-84-112-76-109M-84-94Q-76-98-69-94';

export default function SvgComponent(props: SvgProps) {
  // Each question mark ends in a line just 0.1 long, as from -148 to -148.1, which the round caps
  // swell into a dot as wide as the stroke. Without the length or the caps the dot could vanish.
  return (
    <Svg width={1086.108} height={1656.166} viewBox="0 0 1086.108 1656.166" {...props}>
      <Ellipse cx={595} cy={1485} rx={462} ry={66} fill={colors.groundShadow} />
      <G transform="translate(474.5 765.5) scale(2.975)">
        <Limb colors={colors} d="M-70-12C-112 2-146-18-126-60" shadeOffset={[1, 3]} />
        <Stance colors={colors} x={13.5} />
        <Ball colors={colors} shadeSide="right" />
        <Eye colors={colors} at={[-24, -18]} />
        <Eye colors={colors} at={[20, -18]} />
        <G fill="none" stroke={colors.face} strokeWidth={7} strokeLinecap="round">
          <Path d="M-37-57Q-26-78-6-66" />
          <Path d="M10-60Q30-66 40-46" />
          <Path d="M-18 44C-6 34 14 36 26 53" />
        </G>
        <G fill="none" stroke="#ED2526" strokeLinecap="round" strokeLinejoin="round">
          <Path strokeWidth={16} d="M-28-208C-26-236 20-232 18-206C17-188-4-190-5-174M-6-148V-148.1" />
          <Path strokeWidth={13} d="M79-172C86-190 116-180 110-162C106-150 93-154 90-143M84-121V-121.1" />
        </G>
        <RestingArm colors={colors} shoulder={[84, 30]} side="right" />
        <Glove colors={colors} shapes={SCRATCHING_HAND} lines={FINGER_LINES} />
        <Cuff colors={colors} at={[-123, -58]} turn={190} />
      </G>
    </Svg>
  );
}
