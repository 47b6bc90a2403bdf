import type { TextStyle } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';

/** Readable on the bar, filled or not, and on pictures. */
export const shadowed = {
  color: MyColors.white,
  fontFamily: MY_FONT_FAMILY_BOLD,
  textAlign: 'center',
  textShadowColor: MyColors.black,
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 2,
} satisfies TextStyle;
