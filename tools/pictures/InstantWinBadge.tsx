import Svg, { Circle, Path } from 'react-native-svg';

type Props = { rim?: string; face?: string; sign?: string };

const at = (radius: number, angle: number) =>
  `${50 + radius * Math.sin(angle)} ${50 - radius * Math.cos(angle)}`;
const star = (points: number, outer: number, inner: number) =>
  `M${Array.from({ length: 2 * points }, (_, i) => at(i % 2 ? inner : outer, (i * Math.PI) / points)).join('L')}Z`;

/** A rosette with a star: won on the spot. */
export default function InstantWinBadge({ rim = '#e07b00', face = '#ffcc00', sign = '#fff' }: Props) {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 100 100">
      <Path d={star(12, 48, 40)} fill={rim} stroke={rim} strokeWidth={3} strokeLinejoin="round" />
      <Circle cx={50} cy={50} r={35} fill={face} />
      <Path d={star(5, 25, 11)} fill={sign} stroke={rim} strokeWidth={3} strokeLinejoin="round" />
    </Svg>
  );
}
