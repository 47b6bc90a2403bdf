/*
 * Draws the steel tubes and ball joints, shading both by layering plain shapes instead of
 * gradients.
 */
import { Circle, G, Path } from 'react-native-svg';

const OUTLINE = '#191919';

type TubeProps = {
  /** Centre line. */
  d: string;
  thickness: number;
  /** From the centre line towards the light. */
  light: readonly [number, number];
};

/** A bendable steel tube of rings, round at its free end. */
export function Tube({ d, thickness, light: [x, y] }: TubeProps) {
  // Each lighter band is narrower and moved further towards the light: thickness 20 gives widths
  // 20, 14.4 and 8.8. A `light` longer than 0.14 of the thickness, here 2.8, can push the middle
  // band over the outline. The dashes repeat every 11 units and form the rings.
  return (
    <G fill="none">
      <Path d={d} stroke={OUTLINE} strokeWidth={thickness + 8} strokeLinecap="round" />
      <Path d={d} stroke="#4c4c4c" strokeWidth={thickness} strokeLinecap="round" />
      <Path
        d={d}
        stroke="#7f7f7f"
        strokeWidth={thickness * 0.72}
        strokeLinecap="round"
        transform={`translate(${x} ${y})`}
      />
      <Path
        d={d}
        stroke="#c7c7c7"
        strokeWidth={thickness * 0.44}
        strokeLinecap="round"
        transform={`translate(${x * 1.6} ${y * 1.6})`}
      />
      <Path d={d} stroke={OUTLINE} strokeWidth={thickness} strokeDasharray={[2.6, 8.4]} />
    </G>
  );
}

/** A dark ball joint. */
export function Joint({ at: [x, y] }: { at: readonly [number, number] }) {
  // The darker disc is shifted to the lower right until it touches the rim, which leaves a lighter
  // crescent at the upper left.
  return (
    <G transform={`translate(${x} ${y})`}>
      <Circle r={25} fill={OUTLINE} />
      <Circle r={21} fill="#3a3a3a" />
      <Circle cx={3} cy={3.5} r={16.4} fill="#282828" />
      <Path d="M-13-6Q-10-13-3-14.5" fill="none" stroke="#bdbdbd" strokeWidth={4.5} strokeLinecap="round" />
    </G>
  );
}
