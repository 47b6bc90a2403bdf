import { MY_FONT_FAMILY_BOLD, MyColors, scaledFontSize } from '@/domain/Theme';

export const sectionTitle = {
  marginTop: 20,
  color: MyColors.white,
  fontFamily: MY_FONT_FAMILY_BOLD,
  fontSize: scaledFontSize(18),
  textAlign: 'center',
} as const;
