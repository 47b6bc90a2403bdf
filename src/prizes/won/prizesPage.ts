import { StyleSheet } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';

/** The faces of the prizes page share their looks. */
export const prizesPage = StyleSheet.create({
  centred: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 20 },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.XXLarge,
    textAlign: 'center',
  },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
});
