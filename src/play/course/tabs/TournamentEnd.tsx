/*
 * Shows the time left until a tournament ends as one centred line, by handing the date to `EndsIn`
 * with the style the tournament tabs share.
 */
import { StyleSheet } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { EndsIn } from '@/ui/EndsIn';

export const TournamentEnd = ({ endDate }: { endDate?: string | null }) => (
  <EndsIn endDate={endDate} style={styles.line} />
);

const styles = StyleSheet.create({
  line: {
    marginVertical: 8,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
  },
});
