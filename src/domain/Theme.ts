import { Dimensions } from 'react-native';
import { named } from './named';

export const MyColors = {
  warning: '#f2df42',
  lightOrange: '#ff9319',
  orange: '#FD8700',
  darkOrange: '#B04900',
  black: '#000000',
  white: '#FFF',
  gray: '#666666',
  lightGray: '#808080',
  yellow: '#FFCC00',
  darkBlue: '#224E67',
  blue: '#317094',
  skyBlue: '#48B0DD',
  hillGreen: '#8cc06a',
  green: '#0D8700',
  greenPressed: '#0a6600',
  purple: '#900AC8',
  purplePressed: '#7D07AD',
  red: '#CF2D25',
  redPressed: '#bc2721',
  redAlt: '#ff4444',
  redIndicator: '#eb4734',
  defaultTopGradient: '#FD8700',
  defaultBottomGradient: '#EB5A1A',
  tabBarTopGradient: '#ffffff',
  tabBarBottomGradient: '#d8d8d8',
  greenTopGradient: '#72BC6A',
  greenBottomGradient: '#0D8700',
  purpleTopGradient: '#a988b8',
  purpleBottomGradient: '#900AC8',
  lightGreen: '#90EE90',
  offWhite: '#D9D5DC',
} as const;

export const MyGradients = {
  /** The shining button's face, from top to bottom. */
  buttonGreenShine: ['#28ff42', '#28fe40', '#1ec92d', '#1ec92d', '#1abd23', '#16b017', '#13a60f', '#119f08'],
} as const;

// Sizes are drawn for a window of this size; the narrower measure decides, so that lines still fit.
const DESIGN_WINDOW = { width: 350, height: 760 };
const { width, height } = Dimensions.get('window');
const fit = Math.min(width / DESIGN_WINDOW.width, height / DESIGN_WINDOW.height);
const scale = Math.min(Math.max(fit, 0.85), 1.25);

/** A font size for this device's screen from a design size. */
export const scaledFontSize = (designSize: number) => Math.round(designSize * scale);

export const ThemeFontSizes = named({
  XXLarge: scaledFontSize(40),
  ExtraLarge: scaledFontSize(26),
  Large: scaledFontSize(20),
  Medium: scaledFontSize(16),
  Small: scaledFontSize(14),
  Tiny: scaledFontSize(12),
  ExtraTiny: scaledFontSize(8),
});

// These two are not scaled.
export const TEXT_SIZE_NORMAL = 12;
export const TEXT_SIZE_BIG = 16;

export const MY_FONT_FAMILY = 'Overpass-Regular';
export const MY_FONT_FAMILY_BOLD = 'Overpass-Bold';
export const MY_FONT_FAMILY_EXTRA_BOLD = 'Overpass-ExtraBold';
export const Coiny_Regular = 'Coiny-Regular';
export const Equivalent = 'Equivalent';
export const LuckiestGuy = 'LuckiestGuy';
