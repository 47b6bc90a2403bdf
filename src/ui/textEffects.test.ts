import { lookOf, TextEffectType } from './textEffects';

const look = (effect?: string) => lookOf(effect, '#0D8700', ['#123456']);

test('every effect belongs to its family', () => {
  const count: Record<string, number> = {};
  for (const effect of Object.values(TextEffectType)) {
    const { family } = look(effect);
    count[family] = (count[family] ?? 0) + 1;
  }
  expect(count).toEqual({ plain: 1, shimmer: 6, pulse: 11, gradient: 11, border: 11 });
});

test.each([
  ['BorderGradientGold', 'border', '#ffb000'],
  ['ShimmerDarkBlue', 'shimmer', '#0000ff'],
  ['PulseVerticalRainbow', 'pulse', '#9933ff'],
  ['CoralMintGradient', 'gradient', '#f88379'],
  ['', 'plain', '#123456'],
])('%s is drawn as %s from %s', (effect, family, firstStop) => {
  const { stops, ...rest } = look(effect);
  expect(rest).toMatchObject({ family, letters: '#0D8700' });
  expect(stops[0]).toBe(firstStop);
});

test.each([
  ['GoldGradient', '#FFF', 'black'],
  ['GreenGradient', '#FFF', 'white'],
  ['PinkGradient', '#FFF', 'white'],
  ['VolcanicGradient', '#FFF', 'white'],
  ['BorderGradientVolcanic', '#FFF', 'black'],
  ['BorderGradientVolcanic', '#444444', 'white'],
  ['PulseCyan', '#0D8700', 'white'],
])('the letters of %s in %s stand out from a %s outline', (effect, letters, outline) => {
  expect(lookOf(effect, letters, []).outline).toBe(outline);
});

test('an effect from a newer backend is white in a black outline, whatever its name holds', () => {
  expect(look('ShimmerSilver')).toMatchObject({ family: 'border', stops: ['#000000'], letters: '#FFF' });
});
