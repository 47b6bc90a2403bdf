import Svg, { G } from 'react-native-svg';
import { SOFT_MASCOT_COLORS as colors } from '@/artwork/mascot/colors';
import { Glove } from '@/artwork/mascot/Glove';
import type { PuffShape } from '@/artwork/mascot/Puff';
import { Bounce } from '@/ui/Bounce';

const CUFF: readonly PuffShape[] = [['M36 84H66', 15]];
const HAND: readonly PuffShape[] = [
  ['M40 48H64V68H40Z', 18],
  ['M38 50V16', 16],
  ['M34 60L20 48', 14],
];
const FOLDED_FINGERS = 'M52 42V54M64 44V55';

/** The mascot's hand hops under what is to be pressed. */
export function PointingHand({ size }: { size: number }) {
  return (
    <Bounce>
      <Svg width={size} height={size} viewBox="0 0 100 100" aria-hidden>
        <G transform="rotate(-14 50 50)">
          <Glove colors={colors} shapes={CUFF} />
          <Glove colors={colors} shapes={HAND} lines={FOLDED_FINGERS} />
        </G>
      </Svg>
    </Bounce>
  );
}
