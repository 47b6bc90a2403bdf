import { StyleSheet, type TextStyle, View } from 'react-native';
import { MY_FONT_FAMILY_BOLD } from '@/domain/Theme';
import { PointBurst } from './PointBurst';

type Props = { top: number; animate: boolean; points: number; timeBonus?: string };

/** What a putt brought. */
export const ResultBursts = ({ top, animate, points, timeBonus }: Props) => (
  <View style={[styles.row, { top }]}>
    <PointBurst animate={animate} value={points > 0 ? `+${points}` : ''} style={styles.points} />
    {!!timeBonus && <PointBurst animate={animate} value={timeBonus} style={styles.bonus} />}
  </View>
);

export const readableOnGreen = {
  textShadowColor: 'rgba(0,0,0,0.9)',
  textShadowOffset: { width: 1, height: 1 },
  textShadowRadius: 2,
} satisfies TextStyle;

const styles = StyleSheet.create({
  row: { position: 'absolute', width: '100%', alignItems: 'center', pointerEvents: 'none' },
  points: readableOnGreen,
  bonus: {
    ...readableOnGreen,
    marginTop: 8,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: 13,
    textShadowRadius: 1,
  },
});
