import { G, Path } from 'react-native-svg';

/** A centre line or core, and the thickness of the form around it. */
export type PuffShape = readonly [d: string, thickness: number];

type Props = {
  /** Shapes that run into each other under one outline. Closed ones are filled. */
  shapes: readonly PuffShape[];
  outline: string;
  shade: string;
  light: string;
  outlineWidth?: number;
  /** How far the lit side is moved off the shaded one. */
  lightOffset?: readonly [number, number];
};

/** A soft, rounded form such as a hand or a cuff: outline, shaded body, lit side. */
export function Puff({ shapes, outline, shade, light, outlineWidth = 4.5, lightOffset = [-2, -3] }: Props) {
  const [x, y] = lightOffset;
  const shadeWidth = Math.hypot(x, y);
  return (
    <G strokeLinecap="round" strokeLinejoin="round">
      <G stroke={outline}>
        {shapes.map(([d, thickness]) => (
          <Path
            key={d}
            d={d}
            fill={d.endsWith('Z') ? outline : 'none'}
            strokeWidth={thickness + 2 * outlineWidth}
          />
        ))}
      </G>
      <G stroke={shade}>
        {shapes.map(([d, thickness]) => (
          <Path key={d} d={d} fill={d.endsWith('Z') ? shade : 'none'} strokeWidth={thickness} />
        ))}
      </G>
      <G stroke={light} transform={`translate(${x} ${y})`}>
        {shapes.map(([d, thickness]) => (
          <Path
            key={d}
            d={d}
            fill={d.endsWith('Z') ? light : 'none'}
            strokeWidth={thickness - 2 * shadeWidth}
          />
        ))}
      </G>
    </G>
  );
}
