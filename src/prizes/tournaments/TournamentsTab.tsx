import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userLanguageCodeAtom } from '@/domain/atoms/user';
import { NavScreenKeys, type RouteParams } from '@/domain/NavScreenKeys';
import type { Tournament } from '@/domain/records/tournament';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { formatDate } from '@/domain/utils/dates';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { PullToRefresh } from '@/platform/PullToRefresh';
import { MyText } from '@/ui/MyText';
import { type Filter, Filters } from '../win/Filters';
import { EmptyList, LoadingList } from '../win/ListMessage';
import { byDay, type DayHeading } from './byDay';
import { DayFilter } from './DayFilter';
import { TournamentRow } from './TournamentRow';

type Props = {
  /** Missing until they were fetched. */
  tournaments?: readonly Tournament[];
  loading: boolean;
  currentFilter: Filter;
  daysToShow?: number;
  onRefresh: () => void;
  onPressDayFilter: (days: number) => void;
};

type ListItem = DayHeading | Tournament;
const isHeading = (item: ListItem): item is DayHeading => 'ended' in item;

/** The tournaments that run, or those that ended, by day. */
export function TournamentsTab({
  tournaments,
  loading,
  currentFilter,
  daysToShow = 7,
  onRefresh,
  onPressDayFilter,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const languageCode = useAtomValue(userLanguageCodeAtom);
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const open = useCallback(
    (tournament: Tournament) => navigation.navigate(NavScreenKeys.TournamentDetails, { tournament }),
    [navigation],
  );

  const showsRecent = currentFilter === Filters.RecentWinners;
  const listItems = useMemo<readonly ListItem[]>(
    () => (showsRecent ? byDay(tournaments ?? []) : (tournaments ?? [])),
    [showsRecent, tournaments],
  );

  return (
    <View style={styles.page}>
      {/* It stays open meanwhile. */}
      <View style={!showsRecent && styles.hidden}>
        <DayFilter daysToShow={daysToShow} disabled={loading} onPressDayFilter={onPressDayFilter} />
      </View>
      {loading ? (
        <LoadingList text={texts[ServerTextKey.LOADING_TOURNAMENTS]} />
      ) : (
        <FlashList
          key={currentFilter}
          data={listItems}
          keyExtractor={(item, index) => {
            if (isHeading(item)) return `${index}-${item.ended}`;
            return isNullOrEmptyGuid(item.id) ? String(index) : item.id;
          }}
          getItemType={(item) => (isHeading(item) ? 'day' : 'tournament')}
          refreshControl={<PullToRefresh onRefresh={onRefresh} color={MyColors.white} />}
          showsVerticalScrollIndicator={false}
          ListHeaderComponent={
            tournaments?.length === 0 ? (
              <EmptyList text={texts[ServerTextKey.NO_TOURNAMENTS_AVAILABLE]} />
            ) : null
          }
          contentContainerStyle={styles.list}
          renderItem={({ item }) =>
            isHeading(item) ? (
              <MyText accessibilityRole="header" numberOfLines={1} style={styles.day}>
                {formatDate(item.ended, 'LL', languageCode)}
              </MyText>
            ) : (
              <View style={styles.slot}>
                <TournamentRow tournament={item} onPress={open} />
              </View>
            )
          }
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: 14 },
  hidden: { display: 'none' },
  list: { paddingHorizontal: 10, paddingBottom: 80 },
  day: {
    lineHeight: 40,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
  slot: { height: 140 },
});
