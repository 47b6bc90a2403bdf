import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = { icon: ReactNode; title: string; children?: ReactNode };

/** The face of the two large buttons: a picture beside a title with something below it. */
export function ButtonContent({ icon, title, children }: Props) {
  return (
    <View style={styles.row}>
      <View style={styles.icon}>{icon}</View>
      <View style={styles.texts}>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {title}
        </MyText>
        {children}
      </View>
    </View>
  );
}

export const buttonTexts = StyleSheet.create({
  subtitle: { color: MyColors.white, fontSize: 12, textAlign: 'center' },
  bold: { fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 14 },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 6 },
  icon: { minWidth: 50, height: 55, alignItems: 'center', justifyContent: 'center' },
  texts: { flexShrink: 1, paddingLeft: 6, alignItems: 'center' },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
});
