/*
 * Turns the state of a leaderboard load into a spinner, an error with a retry, or a list of
 * leaders. The caller owns the loading and passes its state in, along with header content that
 * scrolls with the rows. The player's own id, read from an atom, marks their row and decides where
 * the list starts.
 */
import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { LeaderboardEntry } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { LeaderRow } from '@/ui/LeaderRow';
import { LoadError } from '@/ui/LoadError';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import type { Load } from '@/ui/useLoad';

type Props = {
  /**
   * The value is read after loading and failure have been ruled out, since the list exists just in
   * the ready state. The reload in the failed state is what the retry calls.
   */
  leaders: Load<LeaderboardEntry[]>;
  showPlayerModal: (playerId: string) => void;
  /** A word after each score; it needs both forms. */
  singularRowSuffixSingular?: string;
  /**
   * This and the singular form are collected by the rest parameter and spread into each LeaderRow
   * unchanged.
   */
  singularRowSuffixPlural?: string;
  /** Above the rows. */
  children: ReactNode;
};

/** One of the course's leaderboards. */
export function LeadersTab({ leaders, showPlayerModal, children, ...suffixes }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const currentUserId = useAtomValue(userIdAtom);
  // The spinner and the error replace the whole tab, header included, so the children appear
  // together with the rows.
  if (leaders.status === 'loading') return <MySpinner color={MyColors.white} style={styles.spinner} />;
  if (leaders.status === 'failed') return <LoadError onRetry={leaders.reload} />;

  // The check for an id keeps an entry without one from matching a player whose id is also
  // missing. The result is -1 when the player is not listed. An index of 5 starts the list at row
  // 4, while -1, 0 and 1 start it at the top, where the header is in view.
  const ownIndex = leaders.value.findIndex(({ userId }) => !!userId && userId === currentUserId);
  return (
    <FlashList
      data={leaders.value}
      keyExtractor={({ userId }, index) => (isNullOrEmptyGuid(userId) ? String(index) : (userId ?? ''))}
      // One row above the player's own, to see whom to beat.
      initialScrollIndex={ownIndex > 1 ? ownIndex - 1 : undefined}
      alwaysBounceVertical={false}
      nestedScrollEnabled
      ListHeaderComponent={<View>{children}</View>}
      ListEmptyComponent={
        <MyText style={styles.empty}>{capitalizeEachWord(texts[ServerTextKey.NO_LEADERS])}</MyText>
      }
      contentContainerStyle={styles.list}
      renderItem={({ item }) => (
        <View style={styles.row}>
          <LeaderRow
            {...suffixes}
            leader={item}
            isCurrentPlayer={!!item.userId && item.userId === currentUserId}
            onPress={(playerId) => playerId && showPlayerModal(playerId)}
          />
        </View>
      )}
    />
  );
}

/**
 * The automatic margins centre the spinner in the free space. The bottom padding of 90 lets the
 * last rows scroll well above the lower edge, and the gap of 5 between rows belongs to the row
 * wrapper.
 */
const styles = StyleSheet.create({
  spinner: { margin: 'auto' },
  list: { paddingHorizontal: 8, paddingBottom: 90 },
  row: { paddingBottom: 5 },
  empty: {
    marginTop: 30,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
});
