import { StyleSheet, View } from 'react-native';
import { LuckiestGuy, MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

const LARGEST_TEXT = 25;
const PLAYER = '#6495ed';

type Props = { width: number; height: number; userStats: number; opponentStats: number; statsName: string };

/** One figure of the player beside the opponent's. */
export function MatchUpStatsBar({ width, height, userStats, opponentStats, statsName }: Props) {
  const line = { numberOfLines: 1, adjustsFontSizeToFit: true, maxScale: 1 };
  const size = { fontSize: Math.min(LARGEST_TEXT, 0.8 * height), lineHeight: height - 2 };
  return (
    <View style={[styles.bar, { width, height }]}>
      <MyText {...line} style={[styles.figure, size, { color: PLAYER }]}>
        {userStats}
      </MyText>
      <MyText {...line} style={[styles.name, size]}>
        {statsName}
      </MyText>
      <MyText {...line} style={[styles.figure, size, { color: MyColors.redAlt }]}>
        {opponentStats}
      </MyText>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 2,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.3)',
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
    borderBottomLeftRadius: 25,
    borderBottomRightRadius: 25,
    backgroundColor: MyColors.black,
  },
  figure: { width: '25%', fontFamily: LuckiestGuy, textAlign: 'center' },
  name: { width: '45%', color: MyColors.white, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, textAlign: 'center' },
});
