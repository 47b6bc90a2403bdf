import { G } from 'react-native-svg';
import type { MascotColors } from './colors';
import { Glove } from './Glove';
import type { PuffShape } from './Puff';

const BAND: readonly PuffShape[] = [['M-17-1Q0 4 17-1', 15]];

type Props = { colors: MascotColors; at: readonly [number, number]; turn?: number };

/** The rolled hem of a glove. The hand hangs below it before it is turned. */
export function Cuff({ colors, at: [x, y], turn = 0 }: Props) {
  return (
    <G transform={`translate(${x} ${y}) rotate(${turn})`}>
      <Glove colors={colors} shapes={BAND} turn={turn} />
    </G>
  );
}
