/*
 * Shows a tournament's results as a board divided by prize headings, with a button that shares a
 * screenshot and a message about the player's place. The results and prizes are merged into one
 * list, which the board component draws and scrolls to the player. The player's rank, looked up in
 * the plain results, decides both the shared message and whether confetti is shown.
 */
import { useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { LeaderboardEntry } from '@/domain/records/social';
import type { Tournament } from '@/domain/records/tournament';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { getNumberWithOrdinal } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { withPrizeBands } from '@/prizes/getLeaderboardPrizeHeaderText';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { ConfettiAnimationOverlay } from '@/ui/ConfettiAnimationOverlay';
import { MyText } from '@/ui/MyText';
import { LeaderboardListWithNearBy } from './LeaderboardListWithNearBy';
import { ScreenShotButton } from './ScreenShotButton';

/**
 * Passed to the list as the number of entries that come before the player's neighbours.
 */
const MOST_ROWS = 100;

type Props = {
  results: readonly LeaderboardEntry[];
  tournament?: Tournament;
  courseName?: string;
};

/** The tournament's leaders, with the prizes they play for. */
export function LeaderboardResult({ results, tournament, courseName = '' }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const { captureAndShareScreenshot } = useCommonRootContext();

  const prizes = tournament?.prizes;
  const prizeText = texts[ServerTextKey.PRIZE];
  // Memoised for more than speed: the list scrolls back to the player whenever it gets a new
  // entries array, so rebuilding it on each render would move the board while someone is reading
  // it.
  const board = useMemo(() => withPrizeBands(results, prizes, prizeText), [results, prizes, prizeText]);

  // The check of the user id keeps a missing id from matching an entry that has none either. If
  // the player is not listed, rank is empty and the message names only the course.
  const rank = userId && results.find((leader) => leader.userId === userId)?.rank;
  const message = rank
    ? fillText(texts[ServerTextKey.JUST_RANK_ON_COURSE], getNumberWithOrdinal(rank), courseName)
    : fillText(texts[ServerTextKey.PLAYED_ON_COURSE], courseName);
  // Confetti depends on the rank, not on the position in the list, so a player who shares first
  // place gets it too.
  return (
    <View style={styles.page}>
      {rank === 1 && <ConfettiAnimationOverlay selectedInTheHoleAnimationIndex={4} style={styles.confetti} />}
      <MyText accessibilityRole="header" style={styles.title}>
        {`${capitalizeEachWord(texts[ServerTextKey.TODAYS_LEADERS])}\n${courseName}`}
      </MyText>
      <View style={styles.board}>
        {results.length > 0 ? (
          <LeaderboardListWithNearBy
            leaderboard={board.entries}
            stickyHeaderIndices={board.headings}
            maxDefaultRowsCount={MOST_ROWS}
            currentPlayerId={userId}
            scrollToPlayerRow
          />
        ) : (
          <MyText style={styles.empty}>{texts[ServerTextKey.NO_LEADERBOARD_DATA]}</MyText>
        )}
      </View>
      <ScreenShotButton
        text={capitalizeEachWord(texts[ServerTextKey.SHARE_MY_RANK])}
        onClick={() => captureAndShareScreenshot({ message })}
      />
    </View>
  );
}

/**
 * The page's zIndex of 0 gives it a stacking context of its own, so the confetti at -1 lies behind
 * the rows but still in front of the orange background. Hiding the overflow cuts it off at the
 * page's edges.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    zIndex: 0,
    overflow: 'hidden',
    paddingTop: 15,
    paddingHorizontal: 15,
    paddingBottom: 10,
    backgroundColor: MyColors.orange,
  },
  // Behind the rows, in browsers too.
  confetti: { zIndex: -1, right: 0, left: 0, width: 'auto', backgroundColor: 'transparent' },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  board: { flex: 1, marginTop: 25, marginBottom: 15 },
  empty: { margin: 'auto', color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
});
