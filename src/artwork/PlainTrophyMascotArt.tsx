/*
 * Sets TrophyBearer in a frame of 359 by 371, which the caller's props can resize.
 */
import Svg, { type SvgProps } from 'react-native-svg';
import { TrophyBearer } from './mascot/TrophyBearer';

export default function SvgComponent(props: SvgProps) {
  return (
    <Svg width={359} height={371} viewBox="0 0 359 371" {...props}>
      <TrophyBearer />
    </Svg>
  );
}
