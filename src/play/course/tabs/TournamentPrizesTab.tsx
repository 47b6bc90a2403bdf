/*
 * Lists a tournament's prize bands below its end time. The bands keep the order in which the
 * tournament holds them, and without prizes the list stays empty.
 */
import { StyleSheet, View } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import type { Tournament } from '@/domain/records/tournament';
import { TournamentEnd } from './TournamentEnd';
import { TournamentPrizeRow } from './TournamentPrizeRow';

/** What each place of the running tournament wins. */
export function TournamentPrizesTab({ tournament }: { tournament: Tournament }) {
  // The end time stands outside the scroll view, so it stays in place while the rows move.
  return (
    <View style={styles.page}>
      <TournamentEnd endDate={tournament.endDate} />
      <ScrollView alwaysBounceVertical={false} nestedScrollEnabled contentContainerStyle={styles.list}>
        {tournament.prizes?.map((band) => (
          <TournamentPrizeRow key={`${band.startLeaderboardRank}-${band.prize?.id}`} prize={band} />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  list: { gap: 6, paddingHorizontal: 8, paddingBottom: 10 },
});
