/*
 * Paints a shoe as sole, upper and two sets of lines, all inheriting fill and stroke from one
 * group. The lines switch the fill off, or their open curves would be filled brown.
 */
import { G, Path } from 'react-native-svg';
import type { MascotColors } from './colors';

const SOLE = 'M-37 46C-43 58-39 70-26 72C-8 74 8 78 24 84C44 91 70 89 84 78C95 69 98 56 94 46Z';
const UPPER =
  'M-14 3C-17 16-27 21-34 32C-42 46-38 60-24 62C-6 64 10 68 26 74C44 81 68 79 81 68C97 54 97 32 83 20C71 10 54 9 42 16C34 20 26 20 21 15C17 11 15 7 14 3Q0 10-14 3Z';
const TOE_LINE = 'M41 17C30 27 26 44 30 58Q32 65 36 69';
const CREASES = 'M20 17Q14 24 6 26M26 24Q20 32 11 34M-30 44Q-27 51-20 52';

type Props = { colors: MascotColors; ankle: readonly [number, number]; toe: 'left' | 'right'; size?: number };

/** A big shoe with a bulging toe; the leg ends in its collar at `ankle`. */
export function Shoe({ colors, ankle: [x, y], toe, size = 1 }: Props) {
  // The paths have the toe on the right, and a negative x scale turns it left: size 1 gives
  // `scale(-0.95 0.98)`. The stroke scales along.
  return (
    <G
      transform={`translate(${x} ${y}) scale(${(toe === 'left' ? -0.95 : 0.95) * size} ${0.98 * size})`}
      fill={colors.shoe}
      stroke={colors.outline}
      strokeWidth={5}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      <Path d={SOLE} />
      <Path d={UPPER} />
      <Path d={TOE_LINE} fill="none" />
      <Path d={CREASES} fill="none" strokeWidth={3.5} />
    </G>
  );
}
