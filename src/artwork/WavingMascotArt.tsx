/*
 * Composes the waving mascot from shared pieces, placed in units of the ball and scaled by 0.626
 * about its centre. Paint order gives the depth: the raised arm comes first, so the ball covers
 * its shoulder end, while the resting arm comes last and lies in front.
 */
import Svg, { G, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { Cuff } from './mascot/Cuff';
import { MASCOT_COLORS } from './mascot/colors';
import { Eye, OpenSmile } from './mascot/face';
import { Glove } from './mascot/Glove';
import { Limb } from './mascot/Limb';
import type { PuffShape } from './mascot/Puff';
import { RestingArm } from './mascot/RestingArm';
import { Stance } from './mascot/Stance';

/**
 * Only the outline differs from the shared paint.
 */
const colors = { ...MASCOT_COLORS, outline: '#231F20' };

/**
 * The closed first shape is filled as the palm; the open ones are thick strokes that merge with it
 * under one outline.
 */
const OPEN_HAND: readonly PuffShape[] = [
  ['M-136-88L-150-104L-168-98L-164-80L-146-76Z', 26],
  ['M-166-106Q-196-124-222-128', 21],
  ['M-170-96Q-200-104-229-101', 21],
  ['M-164-84Q-194-84-218-74', 20],
  ['M-146-104Q-150-122-136-133', 20],
];
const PALM_LINES = 'M-178-105Q-172-100-171-94M-178-90Q-172-87-170-82M-148-98Q-158-92-156-82';

export default function SvgComponent(props: SvgProps) {
  return (
    <Svg width={296} height={281} viewBox="0 0 296 281" {...props}>
      <G transform="translate(156.4 104) scale(0.626)">
        <Limb colors={colors} d="M-60 5L-134-80" shadeOffset={[-2, 2.4]} />
        <Glove colors={colors} shapes={OPEN_HAND} lines={PALM_LINES} />
        <Cuff colors={colors} at={[-131, -77]} turn={134} />
        <Stance colors={colors} x={12} />
        <Ball colors={colors} shadeSide="right" />
        <Eye colors={colors} at={[-42, -45]} />
        <Eye colors={colors} at={[14, -45]} />
        <OpenSmile colors={colors} at={[-14, -2]} />
        <RestingArm colors={colors} shoulder={[91, 21]} side="right" />
      </G>
    </Svg>
  );
}
