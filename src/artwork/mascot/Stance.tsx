import type { MascotColors } from './colors';
import { Limb } from './Limb';
import { Shoe } from './Shoe';

/** Both legs apart, the toes pointing outwards. The ball hides the hips. */
export function Stance({ colors, x }: { colors: MascotColors; x: number }) {
  return (
    <>
      <Limb colors={colors} d={`M${x + 18} 85Q${x + 23} 138 ${x + 43} 174`} shadeOffset={[3.2, 0]} />
      <Shoe colors={colors} ankle={[x + 43, 163]} toe="right" />
      <Limb colors={colors} d={`M${x - 18} 85Q${x - 23} 138 ${x - 43} 174`} shadeOffset={[3.2, 0]} />
      <Shoe colors={colors} ankle={[x - 43, 163]} toe="left" />
    </>
  );
}
