/*
 * Draws a head and shoulders in one colour, clipped to the circle that fills the 30 by 30 box. The
 * shoulders run down to y = 31.5, so the clip gives them their round lower edge. `svgProps` come
 * last and override the default size.
 */
import Svg, { Circle, ClipPath, Defs, G, Path, type SvgProps } from 'react-native-svg';
import { useDrawingId } from './useDrawingId';

/** The head and shoulders that the plain and the alert icon share. */
export function Bust({ color, svgProps }: { color: string; svgProps: SvgProps }) {
  const clipId = useDrawingId();
  return (
    <Svg width={30} height={30} viewBox="0 0 30 30" {...svgProps}>
      <Defs>
        <ClipPath id={clipId}>
          <Circle cx={15} cy={15} r={15} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${clipId})`}>
        <Path fill={color} d="M14.91 1.06a6.87 6.87 0 1 1 0 13.74a6.87 6.87 0 1 1 0-13.74Z" />
        <Path
          fill={color}
          d="M8.17 13.74H10.042A7.58 7.58 0 0 0 19.778 13.74H21.65A3.74 3.74 0 0 1 25.39 17.48V31.5H4.43V17.48A3.74 3.74 0 0 1 8.17 13.74Z"
        />
      </G>
    </Svg>
  );
}
