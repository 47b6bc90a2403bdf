import { Circle, G, Path } from 'react-native-svg';
import type { MascotColors } from './colors';
import { SHADE_AND_DIMPLES } from './shapes';

type Props = { colors: MascotColors; shadeSide: 'left' | 'right' };

/** The body: a ball of radius 100 about the origin. All other pieces are measured against it. */
export function Ball({ colors, shadeSide }: Props) {
  return (
    <G>
      <Circle r={106.4} fill={colors.outline} />
      <Circle r={100} fill={colors.ball} />
      <Path
        d={SHADE_AND_DIMPLES}
        fill={colors.ballShade}
        fillRule="evenodd"
        transform={shadeSide === 'left' ? 'scale(-1 1)' : undefined}
      />
    </G>
  );
}
