import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import { BandHeading } from '@/ui/BandHeading';
import { LeaderRow } from '@/ui/LeaderRow';
import { useIsInFront } from '@/ui/PagerPage';
import { type BoardEntry, positionOf, withNeighbours } from './leaderboard/nearBy';

type Props = {
  /** Rows, and texts as headings between them. */
  leaderboard: readonly BoardEntry[];
  /** How many entries come before the player's neighbours. */
  maxDefaultRowsCount?: number;
  /** Where the headings are. */
  stickyHeaderIndices: readonly number[];
  currentPlayerId: string | undefined;
  scrollToPlayerRow?: boolean;
};

/** A leaderboard whose player is always in sight, however long it is. */
export function LeaderboardListWithNearBy({
  leaderboard,
  maxDefaultRowsCount = leaderboard.length,
  stickyHeaderIndices,
  currentPlayerId,
  scrollToPlayerRow = false,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const list = useRef<FlashListRef<BoardEntry>>(null);
  const hasAppeared = useRef(false);
  const [selectedId, setSelectedId] = useState<string>();
  const isInFront = useIsInFront();

  const { entries, headings, isFarDown } = withNeighbours(
    { entries: leaderboard, headings: stickyHeaderIndices },
    maxDefaultRowsCount,
    currentPlayerId,
    texts[ServerTextKey.PEOPLE_AROUND_YOU],
  );
  const own = scrollToPlayerRow ? positionOf(entries, currentPlayerId) : -1;

  // Turning to this page, new places on the board and a look at a profile lead back to the player.
  // biome-ignore lint/correctness/useExhaustiveDependencies: other redraws would pull the list from under the finger
  useEffect(() => {
    if (hasAppeared.current && own > 0) {
      if (isFarDown) list.current?.scrollToEnd({ animated: true });
      else list.current?.scrollToIndex({ index: Math.max(own - 5, 0), animated: true })?.catch(() => {});
    }
    hasAppeared.current = true;
  }, [leaderboard, selectedId, isInFront]);

  return (
    <>
      <FlashList
        ref={list}
        data={entries}
        extraData={currentPlayerId}
        // A player may be listed twice, and names are shared.
        keyExtractor={(entry, index) => `${index}-${typeof entry === 'string' ? entry : entry.userId}`}
        getItemType={(entry) => (typeof entry === 'string' ? 'heading' : 'row')}
        stickyHeaderIndices={[...headings]}
        // One entry before the player's row, which the heading that stays on top would cover.
        initialScrollIndex={own > 1 ? own - 1 : undefined}
        nestedScrollEnabled
        renderItem={({ item }) => (
          <View style={styles.entry}>
            {typeof item === 'string' ? (
              <BandHeading text={item} style={styles.heading} />
            ) : (
              <LeaderRow
                leader={item}
                isCurrentPlayer={!!item.userId && item.userId === currentPlayerId}
                onPress={setSelectedId}
              />
            )}
          </View>
        )}
      />
      <OtherPlayerProfileModal playerId={selectedId} closeModal={() => setSelectedId(undefined)} />
    </>
  );
}

const styles = StyleSheet.create({
  entry: { paddingBottom: 6 },
  heading: { backgroundColor: '#ca6c00' },
});
