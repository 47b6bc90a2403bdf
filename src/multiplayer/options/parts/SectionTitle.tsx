import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';

type Props = { icon: ComponentProps<typeof Ionicons>['name']; title: string };

export function SectionTitle({ icon, title }: Props) {
  return (
    <View style={styles.row}>
      <Ionicons name={icon} size={22} color={MyColors.yellow} />
      <MyText numberOfLines={1} adjustsFontSizeToFit accessibilityRole="header" style={styles.title}>
        {capitalizeEachWord(title)}
      </MyText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 18, marginBottom: 4 },
  title: {
    flex: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
});
