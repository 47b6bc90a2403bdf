import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

/** Without a value it is the heading of a section. */
type Props = { title: string; value?: string; style?: StyleProp<ViewStyle> };

export const StatRow = memo(function StatRow({ title, value, style }: Props) {
  if (value === undefined)
    return (
      <View style={[styles.entry, styles.heading, style]}>
        <MyText
          accessibilityRole="header"
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[styles.text, styles.centred]}
        >
          {title}
        </MyText>
      </View>
    );
  return (
    <View style={[styles.entry, styles.row, style]}>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.text, styles.title]}>
        {title}
      </MyText>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.text, styles.value]}>
        {value}
      </MyText>
    </View>
  );
});

const styles = StyleSheet.create({
  entry: { flexDirection: 'row', alignItems: 'center', marginBottom: 6, paddingHorizontal: 10 },
  heading: { borderTopLeftRadius: 10, borderTopRightRadius: 10, backgroundColor: MyColors.green },
  row: { borderRadius: 10, backgroundColor: '#FFFFFF20' },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium },
  centred: { flex: 1, textAlign: 'center' },
  title: { flex: 1 },
  value: { maxWidth: '55%', marginLeft: 8, textAlign: 'right' },
});
