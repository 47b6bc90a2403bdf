import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userHasSelectedUsernameAtom } from '@/domain/atoms/user';
import type { TimeFrame } from '@/domain/BackendEnums';
import { TimeFrameEnumLocal } from '@/domain/LocalEnums';
import type { LeaderboardEntry } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { MyText } from '@/ui/MyText';
import { LeaderRow } from '../../ui/LeaderRow';

type Props = {
  leaderboard: readonly LeaderboardEntry[];
  /** Where the list begins, so that the player is in sight. */
  currentPlayerIndex: number;
  showPlayerModal: (userId: string) => void;
  currentUserId: string | undefined;
  singularRowSuffixSingular: string;
  singularRowSuffixPlural: string;
  timeFrame: TimeFrame;
};

export function IWLeadersTab({
  leaderboard,
  currentPlayerIndex,
  showPlayerModal,
  currentUserId,
  singularRowSuffixSingular,
  singularRowSuffixPlural,
  timeFrame,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const hasSelectedUsername = useAtomValue(userHasSelectedUsernameAtom);
  const list = useRef<FlashListRef<LeaderboardEntry>>(null);
  const lastIndex = useRef(currentPlayerIndex);
  useEffect(() => {
    const hasMoved = lastIndex.current > 0 && lastIndex.current !== currentPlayerIndex;
    lastIndex.current = currentPlayerIndex;
    if (hasMoved) list.current?.scrollToIndex({ index: currentPlayerIndex, animated: true })?.catch(() => {});
  }, [currentPlayerIndex]);

  return (
    <View style={styles.column}>
      {timeFrame === TimeFrameEnumLocal.Weekly && (
        <MyText style={styles.text}>{capitalizeEachWord(texts[ServerTextKey.PAST_7_DAY_LEADERS])}</MyText>
      )}
      {leaderboard.length === 0 && (
        <MyText style={[styles.text, styles.empty]}>
          {capitalizeEachWord(texts[ServerTextKey.NO_LEADERS])}
        </MyText>
      )}
      <FlashList
        ref={list}
        data={leaderboard}
        keyExtractor={({ userId }, index) =>
          isNullOrEmptyGuid(userId) ? String(index) : `${index}-${userId}`
        }
        initialScrollIndex={currentPlayerIndex || undefined}
        nestedScrollEnabled
        contentContainerStyle={styles.rows}
        renderItem={({ item }) => (
          <View style={styles.row}>
            <LeaderRow
              leader={item}
              isCurrentPlayer={!!item.userId && item.userId === currentUserId}
              hasSelectedUsername={hasSelectedUsername}
              singularRowSuffixSingular={singularRowSuffixSingular}
              singularRowSuffixPlural={singularRowSuffixPlural}
              onPress={showPlayerModal}
            />
          </View>
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1 },
  text: { marginBottom: 10, color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  empty: { marginTop: 30, fontSize: ThemeFontSizes.Large },
  rows: { paddingBottom: 90 },
  row: { paddingBottom: 5 },
});
