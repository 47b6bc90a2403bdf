import Svg, { type SvgProps } from 'react-native-svg';
import { Cup } from './mascot/Cup';

/** The golden cup, small beside a number of trophies. */
export default function SvgComponent(props: SvgProps) {
  return (
    <Svg width={38} height={38} viewBox="-110 -212 220 220" {...props}>
      <Cup />
    </Svg>
  );
}
