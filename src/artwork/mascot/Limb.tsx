import { G, Path } from 'react-native-svg';
import type { MascotColors } from './colors';

type Props = {
  /** Centre line. */
  d: string;
  colors: MascotColors;
  /** Where the dark stripe lies, seen from the centre line. */
  shadeOffset: readonly [number, number];
};

const THICKNESS = 13;

/** The thin tube of an arm or a leg. A ball, a cuff or a shoe hides its ends. */
export function Limb({ d, colors, shadeOffset: [x, y] }: Props) {
  return (
    <G fill="none" strokeLinecap="round">
      <Path d={d} stroke={colors.outline} strokeWidth={THICKNESS + 7} />
      <Path d={d} stroke={colors.limb} strokeWidth={THICKNESS} />
      <Path d={d} stroke={colors.limbShade} strokeWidth={THICKNESS / 2} transform={`translate(${x} ${y})`} />
    </G>
  );
}
