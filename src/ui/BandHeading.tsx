import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { MyText } from './MyText';

/** Between the rows of a leaderboard: the prize of those below, or who they are. */
export const BandHeading = ({ text, style }: { text: string; style: StyleProp<ViewStyle> }) => (
  <View style={[styles.band, style]}>
    <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
      {text}
    </MyText>
  </View>
);

const styles = StyleSheet.create({
  band: { height: 30, justifyContent: 'center', borderRadius: 5 },
  text: { paddingHorizontal: 8, color: MyColors.white, fontSize: 20, textAlign: 'center' },
});
