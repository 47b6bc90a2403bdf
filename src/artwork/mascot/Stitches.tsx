/*
 * Draws three short strokes around `at` in the face colour; a caller whose hand lies sideways
 * turns them, as the fist does by -90.
 */
import { Path } from 'react-native-svg';
import type { MascotColors } from './colors';

type Props = { colors: MascotColors; at: readonly [number, number]; turn?: number };

/** The three seams on the back of a glove. */
export function Stitches({ colors, at: [x, y], turn = 0 }: Props) {
  return (
    <Path
      transform={`translate(${x} ${y}) rotate(${turn})`}
      d="M-10-6V6M0-7V6M10-6V5"
      fill="none"
      stroke={colors.face}
      strokeWidth={3}
      strokeLinecap="round"
    />
  );
}
