/*
 * Draws a winking mascot that gives a thumbs-up. The raised arm, its hand, the curled fingers and
 * the cuff are painted before the legs and the ball, so the ball hides the arm's start; the
 * resting arm comes last, in front.
 */
import Svg, { G, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { Cuff } from './mascot/Cuff';
import { CurledFingers } from './mascot/CurledFingers';
import { MASCOT_COLORS } from './mascot/colors';
import { ClosedEye, Eye, OpenSmile } from './mascot/face';
import { Glove } from './mascot/Glove';
import { Limb } from './mascot/Limb';
import type { PuffShape } from './mascot/Puff';
import { RestingArm } from './mascot/RestingArm';
import { Stance } from './mascot/Stance';

/**
 * A copy with another outline, which leaves the shared palette as it is.
 */
const colors = { ...MASCOT_COLORS, outline: '#231F20' };

/**
 * In the mascot's units: the thumb's line ends at (184, -60), which the scale of 2.8 puts at
 * (1113.2, 155) in the viewBox. Move it together with the curled fingers and the cuff.
 */
const HAND_AND_THUMB: readonly PuffShape[] = [
  ['M168-14L176 12L196 11L197-8Z', 28],
  ['M172-18Q176-36 184-60', 24],
];

export default function SvgComponent(props: SvgProps) {
  return (
    <Svg width={1272} height={1078} viewBox="0 0 1272 1078" {...props}>
      <G transform="translate(598 323) scale(2.8)">
        <Limb colors={colors} d="M80 2Q116 12 148-3" shadeOffset={[0, 3]} />
        <Glove colors={colors} shapes={HAND_AND_THUMB} />
        <CurledFingers colors={colors} at={[209, 0]} />
        <Cuff colors={colors} at={[148, -3]} turn={-90} />
        <Stance colors={colors} x={-17} />
        <Ball colors={colors} shadeSide="left" />
        <Eye colors={colors} at={[-18, -40]} />
        <ClosedEye colors={colors} at={[39, -40]} />
        <OpenSmile colors={colors} at={[8, 2]} />
        <RestingArm colors={colors} shoulder={[-95, 10]} side="left" />
      </G>
    </Svg>
  );
}
