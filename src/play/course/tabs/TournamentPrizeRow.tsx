/*
 * Draws one line of the prize list: the place or range of places on the left, the prize on the
 * right. The band's first place decides the look of the whole row, since both the letter sizes and
 * the icon size are taken from it.
 */
import { StyleSheet, View } from 'react-native';
import PointsIcon from '@/artwork/PointsIcon';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { PrizeBand } from '@/domain/records/prize';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { getOrdinalForNumber } from '@/domain/utils/numbers';
import { MyText } from '@/ui/MyText';

const { Large, Medium } = ThemeFontSizes;

/** Letter sizes of a number and its suffix: the first two places stand out, the second one only alone. */
function sizesOf(start: number | null | undefined, isSingle: boolean) {
  // Asked before `isSingle`, so a range that starts at 1 is large, too: 1 to 3 gets 40, while 2 to
  // 3 falls through to the ordinary sizes.
  if (start === 1) return { number: 40, suffix: Large };
  if (start === 2 && isSingle) return { number: 32, suffix: Medium };
  return { number: Large, suffix: Medium };
}

/** A place, or a range of places, and its prize. */
export function TournamentPrizeRow({ prize: band }: { prize: PrizeBand }) {
  const { startLeaderboardRank: start, endLeaderboardRank: end, prize } = band;
  // Equal ends are drawn once. A band from 4 to 10 gets both places with a dash between them.
  const isSingle = start === end;
  const size = sizesOf(start, isSingle);
  const iconSize = start === 1 ? 30 : 25;
  // Both ends of a range share the sizes chosen from its start.
  const place = (rank: number | null | undefined) => (
    <>
      {rank}
      <MyText style={{ fontSize: size.suffix }}>{getOrdinalForNumber(rank ?? 0)}</MyText>
    </>
  );
  return (
    <View style={styles.row}>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={{ ...styles.places, fontSize: size.number }}>
        {place(start)}
        {!isSingle && ' - '}
        {!isSingle && place(end)}
      </MyText>
      <View style={styles.prize}>
        {prize?.prizeType === PrizeTypeLocal.Points && <PointsIcon width={iconSize} height={iconSize} />}
        <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.name}>
          {prize?.name}
        </MyText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 46,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 10,
    backgroundColor: '#FFFFFF33',
  },
  places: { width: '40%', color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD },
  prize: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  name: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: Medium,
    textAlign: 'center',
  },
});
