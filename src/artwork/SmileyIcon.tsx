/*
 * Draws a smiling face in a 64-unit square, with a lighter oval as its shine.
 */
import Svg, { Circle, Ellipse, Path, type SvgProps } from 'react-native-svg';

export default function SvgComponent(props: SvgProps) {
  // The mouth is a half circle of radius 16 that reaches down to y = 53; the tongue stops at 52.75
  // and so stays within it.
  return (
    <Svg viewBox="0 0 64 64" {...props}>
      <Circle cx={32} cy={32} r={30} fill="#FFC21A" />
      <Ellipse cx={30} cy={26} rx={24} ry={21} fill="#FFDC5E" />
      <Path
        d="M15 28Q21 18 27 28M37 28Q43 18 49 28"
        fill="none"
        stroke="#4A2B0A"
        strokeWidth={4.5}
        strokeLinecap="round"
      />
      <Path fill="#D92B2B" d="M16 37H48A16 16 0 0 1 16 37Z" />
      <Path fill="#FF8A80" d="M24 49.5Q32 42 40 49.5Q32 56 24 49.5Z" />
    </Svg>
  );
}
