/*
 * Sets the trophy bearer on a 359 by 371 canvas, above a ground shadow that has to be painted
 * first.
 */
import Svg, { Ellipse, type SvgProps } from 'react-native-svg';
import { MASCOT_COLORS } from './mascot/colors';
import { TrophyBearer } from './mascot/TrophyBearer';

export default function SvgComponent(props: SvgProps) {
  return (
    <Svg width={359} height={371} viewBox="0 0 359 371" {...props}>
      <Ellipse cx={104} cy={350.6} rx={97} ry={13} fill={MASCOT_COLORS.groundShadow} />
      <TrophyBearer />
    </Svg>
  );
}
