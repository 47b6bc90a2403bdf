/*
 * Draws two green hills as the tops of two huge ellipses, cut to a strip of 375 by 73. The strip
 * stretches to whatever size the caller gives, without keeping its proportions.
 */
import Svg, { ClipPath, Defs, Ellipse, G, LinearGradient, Rect, Stop, type SvgProps } from 'react-native-svg';
import { useDrawingId } from './useDrawingId';

export default function SvgComponent(props: SvgProps) {
  // Base for three ids: the clip and both gradients. The url references below must be built from
  // it in the same way.
  const id = useDrawingId();
  // The back hill peaks at 356 - 334 = 22 and the front one at 372.5 - 332.5 = 40, so 18 units of
  // the back hill show above it.
  return (
    <Svg width={375} height={73} viewBox="0 0 375 73" preserveAspectRatio="none" {...props}>
      <Defs>
        <ClipPath id={id}>
          <Rect width={375} height={73} />
        </ClipPath>
        <LinearGradient id={`${id}-back`} x1="0" y1="0.45" x2="1" y2="0.55">
          <Stop offset="0" stopColor="#749b5b" />
          <Stop offset="1" stopColor="#596b4d" />
        </LinearGradient>
        <LinearGradient id={`${id}-front`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#8ec26b" />
          <Stop offset="1" stopColor="#648a4a" />
        </LinearGradient>
      </Defs>
      <G clipPath={`url(#${id})`}>
        <Ellipse cx={197.5} cy={356} rx={433.5} ry={334} fill={`url(#${id}-back)`} />
        <Ellipse cx={197.5} cy={372.5} rx={471.5} ry={332.5} fill={`url(#${id}-front)`} />
      </G>
    </Svg>
  );
}
