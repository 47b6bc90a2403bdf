import { StyleSheet, View } from 'react-native';
import { PointBurst } from './PointBurst';
import { readableOnGreen } from './readableOnGreen';

type Props = { top: number; animate: boolean; points: number; timeBonus?: string };

/** What a putt brought. */
export const ResultBursts = ({ top, animate, points, timeBonus }: Props) => (
  <View style={[styles.row, { top }]}>
    <PointBurst animate={animate} value={points > 0 ? `+${points}` : ''} style={styles.points} />
    {!!timeBonus && <PointBurst animate={animate} value={timeBonus} style={styles.bonus} />}
  </View>
);

const styles = StyleSheet.create({
  row: { position: 'absolute', width: '100%', alignItems: 'center', pointerEvents: 'none' },
  points: readableOnGreen,
  bonus: {
    ...readableOnGreen,
    marginTop: 8,
    fontSize: 13,
    textShadowRadius: 1,
  },
});
