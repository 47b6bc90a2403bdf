import { Ellipse, G, Path } from 'react-native-svg';
import type { MascotColors } from './colors';
import { EYE, MOUTH, TEETH, TONGUE } from './shapes';

type Place = { colors: MascotColors; at: readonly [number, number] };

/** An open eye, a tall oval with a glint. */
export function Eye({ colors, at: [x, y] }: Place) {
  return (
    <G transform={`translate(${x} ${y})`}>
      <Path fill={colors.face} d={EYE} />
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
      <Path fill={colors.face} stroke={colors.face} strokeWidth={5} strokeLinejoin="round" d={MOUTH} />
      <Path fill={colors.tongue} d={TONGUE} />
      <Path fill={colors.glove} d={TEETH} />
    </G>
  );
}
