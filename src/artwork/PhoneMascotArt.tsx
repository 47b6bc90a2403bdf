/*
 * Draws a mascot that holds up a phone, with one hand in front of it. Everything is in the units
 * of one group, scaled by 0.219. Paint order carries the grip: the far arm goes behind the ball
 * and ends behind the phone, the near arm passes in front of the ball, then come the phone, the
 * fingers on it, the back of the hand and the cuff.
 */
import Svg, { Circle, G, Path, Rect, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { Cuff } from './mascot/Cuff';
import { SOFT_MASCOT_COLORS as colors } from './mascot/colors';
import { Eye, OpenSmile } from './mascot/face';
import { Glove } from './mascot/Glove';
import { Limb } from './mascot/Limb';
import type { PuffShape } from './mascot/Puff';
import { ShoulderCap } from './mascot/RestingArm';
import { Shoe } from './mascot/Shoe';
import { Stitches } from './mascot/Stitches';

/**
 * Each finger gets a Glove of its own, in list order, so that a lower finger is painted over the
 * one above it. The path also serves as the React key, so no two fingers may have the same path.
 */
const FINGERS: readonly PuffShape[] = [
  ['M-84 114L-158 105', 19],
  ['M-80 130L-155 124', 19],
  ['M-76 145L-150 142', 18],
];
/**
 * Painted after the fingers, to cover the ends where they start, at x = -84 to -76.
 */
const BACK_OF_HAND: readonly PuffShape[] = [
  ['M-90 117L-50 120L-44 144L-78 146Z', 26],
  ['M-62 114Q-68 100-80 92', 19],
];

export default function SvgComponent(props: SvgProps) {
  // The far arm ends at (-146, 60), inside the phone's outline, so it needs no hand; moving the
  // phone could bare its end. The ankles sit 6 and 8 units above the ends of the legs, so that
  // each shoe overlaps its leg.
  return (
    <Svg width={254.667} height={306.649} viewBox="0 0 67.381 81.134" {...props}>
      <G transform="translate(39.4 23.4) scale(0.219)">
        <Limb colors={colors} d="M14 85Q18 130 8 172" shadeOffset={[3.2, 0]} />
        <Shoe colors={colors} ankle={[8, 166]} toe="left" size={0.9} />
        <Limb colors={colors} d="M58 80Q86 130 87 183" shadeOffset={[3.2, 0]} />
        <Shoe colors={colors} ankle={[87, 175]} toe="left" />
        <Limb colors={colors} d="M-70 60C-96 16-140 10-146 60" shadeOffset={[0, 3]} />
        <Ball colors={colors} shadeSide="right" />
        <Eye colors={colors} at={[-56, -22]} />
        <Eye colors={colors} at={[-6, -22]} />
        <G fill="none" stroke={colors.face} strokeWidth={7} strokeLinecap="round">
          <Path d="M-74-54Q-66-68-50-66" />
          <Path d="M-10-68Q6-72 14-59" />
        </G>
        <OpenSmile colors={colors} at={[-18, 31]} />
        <G transform="translate(68 48) rotate(-40)">
          <ShoulderCap colors={colors} />
        </G>
        <Limb colors={colors} d="M70 50C84 112 28 152-24 140" shadeOffset={[-1, -3]} />
        <Phone />
        {FINGERS.map((finger) => (
          <Glove key={finger[0]} colors={colors} shapes={[finger]} />
        ))}
        <Glove colors={colors} shapes={BACK_OF_HAND} />
        <Stitches colors={colors} at={[-54, 132]} turn={98} />
        <Cuff colors={colors} at={[-28, 137]} turn={98} />
      </G>
    </Svg>
  );
}

/**
 * Laid out about the phone's own centre, from -45 to 45 and -63 to 63, then tilted 12 degrees
 * counter-clockwise and moved. The top left corner lands near (-179, 46). It must be painted after
 * the far arm and before the fingers.
 */
function Phone() {
  return (
    <G transform="translate(-122 98) rotate(-12)">
      <Rect
        x={-45}
        y={-63}
        width={90}
        height={126}
        rx={14}
        fill={colors.ball}
        stroke={colors.outline}
        strokeWidth={5}
      />
      <Rect x={-37} y={-55} width={74} height={110} rx={8} fill={colors.ballShade} />
      <Circle cx={-23} cy={-41} r={9} fill={colors.limb} stroke={colors.outline} strokeWidth={3} />
      <Circle cx={-25} cy={-43} r={2.5} fill={colors.ball} />
      <Circle cx={-23} cy={-24} r={3} fill="#d99428" />
      <Path fill={colors.limb} d="M4-37L22-28L8-21V-9H4ZM-3-7A9 3.5 0 1 1 15-7A9 3.5 0 1 1-3-7Z" />
    </G>
  );
}
