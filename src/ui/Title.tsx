import { StyleSheet } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from './MyText';

/** What a leaderboard is called. */
export const Title = ({ title }: { title: string }) => (
  <MyText accessibilityRole="header" style={styles.title}>
    {title}
  </MyText>
);

const styles = StyleSheet.create({
  title: {
    marginVertical: 10,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
});
