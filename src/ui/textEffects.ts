import { Skia } from '@shopify/react-native-skia';

/** The text effects that this build can draw, as the backend names them. */
export const TextEffectType = {
  None: 'None',
  ShimmerGold: 'ShimmerGold',
  ShimmerPurple: 'ShimmerPurple',
  ShimmerCyan: 'ShimmerCyan',
  ShimmerPink: 'ShimmerPink',
  ShimmerDarkBlue: 'ShimmerDarkBlue',
  ShimmerGreen: 'ShimmerGreen',
  PulseGold: 'PulseGold',
  PulsePurple: 'PulsePurple',
  PulseCyan: 'PulseCyan',
  PulseVolcanic: 'PulseVolcanic',
  PulsePink: 'PulsePink',
  PulseDarkBlue: 'PulseDarkBlue',
  PulseVerticalRainbow: 'PulseVerticalRainbow',
  PulseGreen: 'PulseGreen',
  PulseCoralMint: 'PulseCoralMint',
  PulseOcean: 'PulseOcean',
  PulseCrimson: 'PulseCrimson',
  GoldGradient: 'GoldGradient',
  PurpleGradient: 'PurpleGradient',
  CyanGradient: 'CyanGradient',
  VolcanicGradient: 'VolcanicGradient',
  PinkGradient: 'PinkGradient',
  DarkBlueGradient: 'DarkBlueGradient',
  VerticalRainbowGradient: 'VerticalRainbowGradient',
  GreenGradient: 'GreenGradient',
  CoralMintGradient: 'CoralMintGradient',
  OceanGradient: 'OceanGradient',
  CrimsonGradient: 'CrimsonGradient',
  BorderGradientGold: 'BorderGradientGold',
  BorderGradientPurple: 'BorderGradientPurple',
  BorderGradientCyan: 'BorderGradientCyan',
  BorderGradientVolcanic: 'BorderGradientVolcanic',
  BorderGradientPink: 'BorderGradientPink',
  BorderGradientDarkBlue: 'BorderGradientDarkBlue',
  BorderGradientVerticalRainbow: 'BorderGradientVerticalRainbow',
  BorderGradientGreen: 'BorderGradientGreen',
  BorderGradientCoralMint: 'BorderGradientCoralMint',
  BorderGradientOcean: 'BorderGradientOcean',
  BorderGradientCrimson: 'BorderGradientCrimson',
} as const;
export type TextEffectType = (typeof TextEffectType)[keyof typeof TextEffectType];

const knownEffects = new Set<string>(Object.values(TextEffectType));

// From top to bottom. The order matters: the first word that an effect's name contains counts.
const stopsByWord: readonly (readonly [word: string, stops: readonly string[]])[] = [
  ['Gold', ['#ffb000', '#ffe850']],
  ['Purple', ['#800080', '#E600C7']],
  ['Cyan', ['#00ffff', '#00bfff']],
  ['DarkBlue', ['#0000ff', '#000099']],
  ['Pink', ['#ff33cc', '#ff0066']],
  ['Volcanic', ['#ffff00', '#ff8000', '#cc0000', '#663300', '#4d2600']],
  ['Rainbow', ['#9933ff', '#0066ff', '#009933', '#ffff00', '#ff0000', '#663300']],
  ['Crimson', ['#4e121a', '#900000', '#ee0101', '#fd0201']],
  ['Ocean', ['#04FFDD', '#04FFDD', '#0000ff', '#4E1E98', '#4E1E98']],
  ['CoralMint', ['#f88379', '#b6ffbb']],
  ['Green', ['#65F067', '#029604']],
];

export type TextLook = {
  family: 'plain' | 'gradient' | 'border' | 'shimmer' | 'pulse';
  stops: readonly string[];
  letters: string;
  /** Right around the letters, so that they can be read on every ground. */
  outline: 'black' | 'white';
};

/** How to draw an effect. One that this build does not know yet gets a black outline around white letters. */
export function lookOf(
  effect: string | null | undefined,
  letters: string,
  colors: readonly string[],
): TextLook {
  if (!effect || effect === TextEffectType.None) {
    return { family: 'plain', stops: colors, letters, outline: 'black' };
  }
  if (!knownEffects.has(effect)) {
    return { family: 'border', stops: ['#000000'], letters: '#FFF', outline: 'black' };
  }
  const stops = stopsByWord.find(([word]) => effect.includes(word))?.[1] ?? colors;
  const family = familyOf(effect);
  const outline = (family === 'gradient' ? stops : [letters]).every(isLight) ? 'black' : 'white';
  return { family, stops, letters, outline };
}

/** Light enough to be read on black at a glance: pure red, blue and pink are not. */
function isLight(color: string) {
  const [red = 0, green = 0, blue = 0] = Skia.Color(color);
  return 0.2126 * red ** 2.2 + 0.7152 * green ** 2.2 + 0.0722 * blue ** 2.2 > 0.3;
}

function familyOf(effect: string): TextLook['family'] {
  if (effect.includes('Shimmer')) return 'shimmer';
  if (effect.includes('Pulse')) return 'pulse';
  if (effect.includes('Border')) return 'border';
  return effect.includes('Gradient') ? 'gradient' : 'plain';
}
