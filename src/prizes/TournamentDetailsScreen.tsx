import { FlashList } from '@shopify/flash-list';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom, userLanguageCodeAtom } from '@/domain/atoms/user';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Tournament } from '@/domain/records/tournament';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { formatDate } from '@/domain/utils/dates';
import { capitalizeEachWord } from '@/domain/utils/text';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import type { ScreenProps } from '@/shell/screens';
import { BandHeading } from '@/ui/BandHeading';
import { CurrentUserRank } from '@/ui/CurrentUserRank';
import { LeaderRow } from '@/ui/LeaderRow';
import { ErrorIconText } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { Title } from '@/ui/Title';
import { withPrizeBands } from './getLeaderboardPrizeHeaderText';
import { TopPrizePicture } from './PrizePicture';
import { useTournamentBoard } from './tournaments/useTournamentBoard';

/** One tournament's leaderboard, in the bands of its prizes. */
export function TournamentDetailsScreen({ route }: ScreenProps<'TournamentDetails'>) {
  const { tournament } = route.params;
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const { leaderboard, isLoading, errorMessage } = useTournamentBoard(tournament.id);
  const [selectedPlayerId, setSelectedPlayerId] = useState<string>();

  const prizeText = texts[ServerTextKey.PRIZE];
  const { entries, headings } = useMemo(
    () => withPrizeBands(leaderboard, tournament.prizes, prizeText),
    [leaderboard, tournament.prizes, prizeText],
  );
  const isOwn = (entryUserId: string | null | undefined) => !!entryUserId && entryUserId === userId;
  const ownEntries = leaderboard.filter((entry) => isOwn(entry.userId));
  const own = ownEntries.length === 1 ? ownEntries[0] : undefined;

  return (
    <LinearGradient colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]} style={styles.screen}>
      <ErrorIconText message={errorMessage} />
      <Title title={tournament.course?.displayName || texts[ServerTextKey.COURSE]} />
      {isLoading ? (
        <View style={styles.loading}>
          <MySpinner color={MyColors.white} />
          <MyText style={styles.text}>{capitalizeEachWord(texts[ServerTextKey.LOADING_LEADERBOARD])}</MyText>
        </View>
      ) : (
        <FlashList
          data={entries}
          extraData={userId}
          keyExtractor={(entry, index) => `${index}-${typeof entry === 'string' ? entry : entry.userId}`}
          getItemType={(entry) => (typeof entry === 'string' ? 'heading' : 'row')}
          stickyHeaderIndices={headings}
          showsVerticalScrollIndicator={false}
          ListHeaderComponent={
            <>
              <TopPrize tournament={tournament} />
              <CurrentUserRank
                rank={own?.rank}
                score={own?.points}
                scoreTitle={capitalizeEachWord(texts[ServerTextKey.BEST_SCORE])}
              />
            </>
          }
          ListHeaderComponentStyle={styles.head}
          style={styles.list}
          contentContainerStyle={styles.rows}
          renderItem={({ item }) =>
            typeof item === 'string' ? (
              <BandHeading text={item} style={styles.heading} />
            ) : (
              <View style={styles.row}>
                <LeaderRow leader={item} isCurrentPlayer={isOwn(item.userId)} onPress={setSelectedPlayerId} />
              </View>
            )
          }
        />
      )}
      <OtherPlayerProfileModal
        playerId={selectedPlayerId}
        closeModal={() => setSelectedPlayerId(undefined)}
      />
    </LinearGradient>
  );
}

function TopPrize({ tournament: { prizes, startDate } }: { tournament: Tournament }) {
  const texts = useAtomValue(serverTextDictAtom);
  const languageCode = useAtomValue(userLanguageCodeAtom);
  const prize = prizes?.[0]?.prize;
  const isPoints = prize?.prizeType === PrizeTypeLocal.Points;
  const date = formatDate(startDate, 'LL', languageCode);
  return (
    <View style={styles.panel}>
      <MyText style={styles.text}>{texts[ServerTextKey.ORDINALS_FIRST_PLACE_PRIZE]}</MyText>
      {prize && (isPoints || prize.imageUrl) && (
        <View style={styles.prize}>
          <TopPrizePicture prize={prize} style={isPoints ? styles.points : styles.picture} />
          {isPoints && <MyText style={styles.prizeName}>{prize.name}</MyText>}
        </View>
      )}
      <MyText style={styles.text}>
        {`${capitalizeEachWord(texts[ServerTextKey.TOURNAMENT_DATE])}: ${date}`}
      </MyText>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: 10 },
  loading: { alignItems: 'center', gap: 15, paddingTop: 40 },
  panel: { alignItems: 'center', gap: 6, paddingBottom: 10 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  prize: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  points: { width: 26, height: 26 },
  picture: { width: 100, height: 80 },
  prizeName: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.ExtraLarge },
  list: { flex: 1 },
  head: { paddingBottom: 8 },
  rows: { paddingBottom: 40 },
  heading: { backgroundColor: MyColors.greenPressed },
  row: { paddingVertical: 5 },
});
