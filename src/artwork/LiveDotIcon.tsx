/*
 * Draws a coloured dot on a white disc within a white ring; color is taken out of the props and
 * tints just the dot.
 */
import Svg, { Circle, type SvgProps } from 'react-native-svg';

export default function SvgComponent({ color = '#ff1e13', ...props }: SvgProps) {
  return (
    <Svg width={40} height={40} viewBox="0 0 40 40" {...props}>
      <Circle cx={20} cy={20} r={19} fill="none" stroke="#fff" strokeWidth={2} />
      <Circle cx={20} cy={20} r={10} fill="#fff" />
      <Circle cx={20} cy={20} r={8} fill={color} />
    </Svg>
  );
}
