import { G } from 'react-native-svg';
import type { MascotColors } from './colors';
import { Glove } from './Glove';

/** Height, and how far the finger reaches beyond the others. */
const FINGERS = [
  [-16, -1],
  [1, 2],
  [17, -2],
] as const;

type Props = {
  colors: MascotColors;
  at: readonly [number, number];
  turn?: number;
  /** Between the round ends of a finger. */
  length?: number;
};

/** Three fingers closed around something or into a fist, one above the other. */
export function CurledFingers({ colors, at: [x, y], turn = 0, length = 26 }: Props) {
  return (
    <G transform={`translate(${x} ${y})`}>
      {FINGERS.map(([height, reach]) => (
        <Glove
          key={height}
          colors={colors}
          shapes={[[`M${-length / 2} ${height}H${length / 2 + reach}`, 17]]}
          turn={turn}
        />
      ))}
    </G>
  );
}
