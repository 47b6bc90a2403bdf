import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

/** What the tutorial says. */
export function WordBox({ text, style }: { text: string; style?: StyleProp<ViewStyle> }) {
  return (
    <View style={[styles.box, style]}>
      <MyText style={styles.text}>{text}</MyText>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { padding: 12, borderRadius: 12, backgroundColor: '#fff7ed' },
  text: { color: MyColors.black, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
});
