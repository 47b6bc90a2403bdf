import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userLanguageCodeAtom } from '@/domain/atoms/user';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Tournament } from '@/domain/records/tournament';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { formatDate } from '@/domain/utils/dates';
import { numberWithCommas } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { EndsIn } from '@/ui/EndsIn';
import { MyText } from '@/ui/MyText';
import { TopPrizePicture } from '../PrizePicture';
import { Divider } from '../win/Divider';

type Props = { tournament: Tournament; onPress: (tournament: Tournament) => void };

export const TournamentRow = memo(function TournamentRow({ tournament, onPress }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { course, prizes, tournamentLeaderboards, isCompleted, endDate } = tournament;
  const prize = prizes?.[0]?.prize;
  const leader = tournamentLeaderboards?.[0];
  const hasPicture = prize?.prizeType === PrizeTypeLocal.Points || !!prize?.imageUrl;

  const leaderLabel = () => {
    if (isCompleted) return `${texts[ServerTextKey.WINNER]}:\n`;
    return leader?.playerName ? `${texts[ServerTextKey.LEADER]}:\n` : '';
  };
  return (
    <Pressable
      accessibilityRole="button"
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      onPress={() => onPress(tournament)}
    >
      <LinearGradient
        colors={[
          course?.topGradientValue || MyColors.defaultTopGradient,
          course?.bottomGradientValue || MyColors.defaultBottomGradient,
        ]}
        style={styles.course}
      >
        <Image
          source={course?.profileImageUrl}
          recyclingKey={course?.profileImageUrl}
          contentFit="contain"
          accessibilityLabel={course?.displayName ?? undefined}
          style={styles.coursePicture}
        />
      </LinearGradient>
      <View style={styles.facts}>
        <View style={styles.prize}>
          {prize && hasPicture && (
            <TopPrizePicture
              prize={prize}
              style={prize.prizeType === PrizeTypeLocal.Points ? styles.points : styles.prizePicture}
            />
          )}
          <MyText numberOfLines={2} maxScale={1} style={styles.prizeName}>
            {prize?.name}
          </MyText>
        </View>
        <Divider />
        <View style={styles.columns}>
          <MyText numberOfLines={2} maxScale={1} style={styles.column}>
            {leaderLabel()}
            {leader ? leader.playerName : texts[ServerTextKey.NO_LEADER]}
          </MyText>
          <Divider upright />
          <MyText numberOfLines={2} adjustsFontSizeToFit maxScale={1} style={[styles.column, styles.score]}>
            {`${texts[ServerTextKey.SCORE]}: \n${leader ? numberWithCommas(leader.points ?? 0) : '-'}`}
          </MyText>
          <Divider upright />
          {isCompleted ? (
            <EndDate endDate={endDate} />
          ) : (
            <EndsIn endDate={endDate} onTwoLines maxScale={1} style={[styles.column, styles.time]} />
          )}
        </View>
      </View>
    </Pressable>
  );
});

function EndDate({ endDate }: Pick<Tournament, 'endDate'>) {
  const texts = useAtomValue(serverTextDictAtom);
  const languageCode = useAtomValue(userLanguageCodeAtom);
  const day = formatDate(endDate, 'MMM D, YYYY', languageCode);
  return (
    <MyText numberOfLines={3} maxScale={1} style={[styles.column, styles.time]}>
      {day
        ? `${texts[ServerTextKey.ENDED]}\n${day}`
        : capitalizeEachWord(texts[ServerTextKey.TOURNAMENT_ENDED])}
    </MyText>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    height: 120,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: MyColors.white,
  },
  pressed: { opacity: 0.8 },
  course: { width: 95, alignItems: 'center', justifyContent: 'center' },
  coursePicture: { width: 85, height: 100 },
  facts: { flex: 1, paddingHorizontal: 8 },
  prize: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  points: { width: 30, height: 30 },
  prizePicture: { width: 50, height: 50 },
  prizeName: {
    flexShrink: 1,
    color: MyColors.black,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  columns: { flexDirection: 'row', alignItems: 'center', height: 54 },
  column: {
    flex: 1,
    color: MyColors.gray,
    fontSize: ThemeFontSizes.Tiny,
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
  },
  score: { flex: 0.8 },
  time: { flex: 1.2 },
});
