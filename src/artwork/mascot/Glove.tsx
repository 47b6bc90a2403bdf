import { Path } from 'react-native-svg';
import type { MascotColors } from './colors';
import { Puff, type PuffShape } from './Puff';

type Props = {
  colors: MascotColors;
  shapes: readonly PuffShape[];
  /** Where fingers touch. */
  lines?: string;
};

/** A piece of a white glove: a hand, a finger or the cuff. */
export function Glove({ colors, shapes, lines }: Props) {
  return (
    <>
      <Puff shapes={shapes} outline={colors.outline} shade={colors.gloveShade} light={colors.glove} />
      {lines && (
        <Path d={lines} fill="none" stroke={colors.outline} strokeWidth={3.5} strokeLinecap="round" />
      )}
    </>
  );
}
