/*
 * Draws a sad mascot with hanging arms, above a shadow on the ground. One limp arm is painted
 * first, behind the ball, and the other last, over a shoulder cap in front of it. The legs come
 * between, each followed by its shoe, which overlaps the leg's end by 10 or 12 units.
 */
import Svg, { Ellipse, G, Path, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { MASCOT_COLORS as colors } from './mascot/colors';
import { Limb } from './mascot/Limb';
import { LimpArm } from './mascot/LimpArm';
import { ShoulderCap } from './mascot/RestingArm';
import { Shoe } from './mascot/Shoe';

export default function SvgComponent(props: SvgProps) {
  // As y grows downwards, the mouth's control point at 36 lies above its ends at 58: the middle
  // rises to 47 and the corners droop.
  return (
    <Svg width={960} height={1353.136} viewBox="0 0 960 1353.136" {...props}>
      <Ellipse cx={480} cy={1191} rx={451} ry={95} fill={colors.groundShadow} />
      <G transform="translate(542.4 399) scale(3.37)">
        <LimpArm colors={colors} from={[30, 66]} length={64} />
        <Limb colors={colors} d="M4 85Q6 120 6 164" shadeOffset={[-3.2, 0]} />
        <Shoe colors={colors} ankle={[6, 152]} toe="right" size={0.9} />
        <Limb colors={colors} d="M-34 80Q-36 120-36 174" shadeOffset={[-3.2, 0]} />
        <Shoe colors={colors} ankle={[-38, 164]} toe="right" size={0.9} />
        <Ball colors={colors} shadeSide="left" />
        <G fill="none" stroke={colors.face} strokeWidth={7} strokeLinecap="round">
          <Path d="M-26-14Q-8-20 4-38M74-14Q58-20 48-38" />
          <Path d="M-22 8Q-8 24 8 10M44 10Q58 24 72 8" />
          <Path d="M6 58Q25 36 44 58" />
        </G>
        <G transform="translate(-61 68) rotate(60)">
          <ShoulderCap colors={colors} />
        </G>
        <LimpArm colors={colors} from={[-61, 70]} length={60} />
      </G>
    </Svg>
  );
}
