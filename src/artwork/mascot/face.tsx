import { Ellipse, G, Path } from 'react-native-svg';
import type { MascotColors } from './colors';

type Place = { colors: MascotColors; at: readonly [number, number] };

/** An open eye, a tall oval with a glint. */
export function Eye({ colors, at: [x, y] }: Place) {
  return (
    <G transform={`translate(${x} ${y})`}>
      <Path
        fill={colors.face}
        d="M0-22.5C8-22.5 12.5-12 12.5 0S8 22.5 0 22.5S-12.5 12-12.5 0S-8-22.5 0-22.5Z"
      />
      <Ellipse cx={-3.75} cy={-8} rx={4.75} ry={7} fill={colors.ball} />
    </G>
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
