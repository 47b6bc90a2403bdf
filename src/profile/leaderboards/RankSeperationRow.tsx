import { StyleSheet, View } from 'react-native';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

/** A heading between the rows of a board, or in their place. */
export const RankSeperationRow = ({ text }: { text: string }) => (
  <View style={styles.strip}>
    <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
      {text}
    </MyText>
  </View>
);

const styles = StyleSheet.create({
  strip: { padding: 5, borderRadius: 10, backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
});
