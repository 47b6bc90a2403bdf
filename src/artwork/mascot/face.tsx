import { G, Path } from 'react-native-svg';
import type { MascotColors } from './colors';

type Place = { colors: MascotColors; at: readonly [number, number] };

/** An open eye, a tall oval; the glint is a hole that shows the ball. */
export function Eye({ colors, at: [x, y] }: Place) {
  return (
    <Path
      transform={`translate(${x} ${y})`}
      fill={colors.face}
      fillRule="evenodd"
      d="M0-22.5C8-22.5 12.5-12 12.5 0S8 22.5 0 22.5S-12.5 12-12.5 0S-8-22.5 0-22.5ZM-3.5-15C-7-15-8.5-11-8.5-7.5S-6.5-1-3.5-1S1-4 1-7.5S0-15-3.5-15Z"
    />
  );
}

/** An eye shut in a smile. */
export function ClosedEye({ colors, at: [x, y] }: Place) {
  return (
    <Path
      transform={`translate(${x} ${y})`}
      fill="none"
      stroke={colors.face}
      strokeWidth={7}
      strokeLinecap="round"
      d="M-14 6C-9-9 9-9 14 6"
    />
  );
}

/** A laughing mouth about 104 wide that hangs from `at`. */
export function OpenSmile({ colors, at: [x, y] }: Place) {
  return (
    <G transform={`translate(${x} ${y})`}>
      <Path
        fill={colors.face}
        stroke={colors.face}
        strokeWidth={5}
        strokeLinejoin="round"
        d="M-49-1Q0 8 49-1C47 30 27 48 0 48S-47 30-49-1Z"
      />
      <Path fill={colors.tongue} d="M-25 38.5C-20 26-8 26 0 30C8 26 20 26 25 38.5C12 47-12 47-25 38.5Z" />
      <Path fill={colors.glove} d="M-46 1.5Q0 10 46 1.5Q45 8 43 12Q0 19-43 12Q-45 8-46 1.5Z" />
    </G>
  );
}
