import { Path } from 'react-native-svg';
import type { MascotColors } from './colors';
import { Puff, type PuffShape } from './Puff';

type Props = {
  colors: MascotColors;
  shapes: readonly PuffShape[];
  /** Where fingers touch. */
  lines?: string;
  /** How far the group around it is turned, in degrees: the light still comes from above. */
  turn?: number;
};

/** A piece of a white glove: a hand, a finger or the cuff. */
export function Glove({ colors, shapes, lines, turn = 0 }: Props) {
  const angle = (turn * Math.PI) / 180;
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
  return (
    <>
      <Puff
        shapes={shapes}
        outline={colors.outline}
        shade={colors.gloveShade}
        light={colors.glove}
        lightOffset={[-2 * cos - 3 * sin, 2 * sin - 3 * cos]}
      />
      {lines && (
        <Path d={lines} fill="none" stroke={colors.outline} strokeWidth={3.5} strokeLinecap="round" />
      )}
    </>
  );
}
