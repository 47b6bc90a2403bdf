/*
 * Reveals a match row by row: the holes, then the total, then the winner. The versus view and the
 * rows all report to `reveal`, which moves only forward and mounts the next row, whose own report
 * carries the chain on. The winner needs both the end of that chain and the backend's decision, in
 * whichever order they come. Turning to another page cuts the chain short and shows the rest at
 * once.
 */
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PagerRoutes, type PlayerIconInfo } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LuckiestGuy, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { GreenButton, RedButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';
import type { ScreenChange } from '@/ui/TabRoute';
import { PlayerVersusView } from './PlayerVersusView';
import { ScoreRankRow } from './ScoreRankRow';
import { type HoleResult, type PrizeDict, totalOf } from './summary';
import { useRowsAtFoot } from './useRowsAtFoot';
import { WinningUserView } from './WinningUserView';

type Props = {
  /** The pager's page in front. */
  currentScreen: ScreenChange;
  /**
   * One entry per hole, in playing order; the position gives a hole its number when it has no
   * name.
   */
  matchResults: readonly HoleResult[];
  currentPlayerInfo: PlayerIconInfo;
  opponentPlayerInfo?: PlayerIconInfo | null;
  winningPlayerInfo?: PlayerIconInfo | null;
  winnerUserId?: string;
  /** The backend has told who won, or that nobody did. */
  isDecided: boolean;
  userResignations: readonly string[];
  prizeDict: PrizeDict;
  /**
   * Adds the two buttons below the list, which stay in view while the rows scroll.
   */
  isGuest: boolean;
  showPlayerModal: (userId: string | undefined) => void;
  onSelectUsername: () => void;
  onContinue: () => void;
  /** The winner is revealed; may be told more than once. */
  onWinnerShown?: () => void;
};

/** The match, revealed hole by hole up to its winner. */
export function MultiplayerResultsView({
  currentScreen,
  matchResults,
  currentPlayerInfo,
  opponentPlayerInfo,
  winningPlayerInfo,
  winnerUserId,
  isDecided,
  userResignations,
  prizeDict,
  isGuest,
  showPlayerModal,
  onSelectUsername,
  onContinue,
  onWinnerShown,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Rows report their layout by number: 0 is the line of titles, 1 onwards the holes and the
  // total, and `rows.length + 1` the winner. A new kind of row has to fit into this numbering.
  const { list, onRowsLayout, onRowLayout, footHeight } = useRowsAtFoot();
  // Highest row revealed so far, -1 before the first. A ref changes at once, so a second report
  // before the next render already sees it.
  const revealed = useRef(-1);
  // A count, not an index: always one more than the row revealed last.
  const [shownRows, setShownRows] = useState(0);
  // Separate from the row count, since the total must be on screen before its end can be reported.
  const [hasRevealedAll, setHasRevealedAll] = useState(false);
  const isWinnerShown = hasRevealedAll && isDecided;

  // Shaped like a hole so that it can go through the same row component and the same reveal.
  const total: HoleResult = {
    displayName: texts[ServerTextKey.TOTAL],
    userScore: totalOf(matchResults.map(({ userScore }) => userScore)),
    opponentScore: totalOf(matchResults.map(({ opponentScore }) => opponentScore)),
  };
  const rows = [...matchResults, total];
  // The total stands right after the holes: with 9 holes, they are 0 to 8 and the total is 9.
  const totalIndex = matchResults.length;

  // With 9 holes, reports 0 to 9 each show a row, and 10 says that the total is done. Repeated or
  // late reports from rows already passed fall out at the first check, so the list never shrinks.
  const reveal = (index: number) => {
    if (index <= revealed.current) return;
    if (index > totalIndex) return setHasRevealedAll(true);
    revealed.current = index;
    setShownRows(index + 1);
  };

  // Whoever turns the page before the end finds all of it on coming back.
  const isInFront = currentScreen.routeName === PagerRoutes.Round_Completion;
  // As an effect event it sees the current rows without being a dependency of the effect. Once the
  // total is revealed it does nothing, and the total's own report ends the chain.
  const skipToEnd = useEffectEvent(() => {
    if (revealed.current >= totalIndex) return;
    // This sets `revealed` to the total too, so rows still counting can't move anything when they
    // report. The flag has to be set separately, because `reveal` sets it only for an index beyond
    // the total.
    reveal(totalIndex);
    setHasRevealedAll(true);
  });
  // Also runs on mounting, so a match that mounts behind another page is complete from the start.
  useEffect(() => {
    if (!isInFront) skipToEnd();
  }, [isInFront]);

  // Wrapped so that a new callback from the parent doesn't run the effect again.
  const tellWinnerShown = useEffectEvent(() => onWinnerShown?.());
  // Covers both ways to the winner, the last row's report and the skip, as well as a decision that
  // arrives after them.
  useEffect(() => {
    if (isWinnerShown) tellWinnerShown();
  }, [isWinnerShown]);

  // A plain function that returns an element, not a component, so the titles aren't remounted with
  // each render.
  const title = (key: ServerTextKey, style?: object) => (
    <MyText
      accessibilityRole="header"
      numberOfLines={1}
      adjustsFontSizeToFit
      style={[styles.title, styles.label, style]}
    >
      {texts[key]}
    </MyText>
  );
  return (
    <View style={styles.page}>
      <PlayerVersusView
        currentPlayerInfo={currentPlayerInfo}
        opponentPlayerInfo={opponentPlayerInfo}
        userResignations={userResignations}
        changeIndex={reveal}
        showUserModal={showPlayerModal}
      />
      <ScrollView {...list} style={styles.list}>
        <View style={styles.rows} onLayout={onRowsLayout}>
          <View style={styles.titles} onLayout={onRowLayout(0)}>
            {title(ServerTextKey.SCORE)}
            {title(ServerTextKey.HOLE, styles.middle)}
            {title(ServerTextKey.SCORE)}
          </View>
          {rows.slice(0, shownRows).map(({ displayName, userScore, opponentScore }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a row is its place in the match
            <View key={index} onLayout={onRowLayout(index + 1)}>
              <ScoreRankRow
                index={index}
                holeName={displayName || `${texts[ServerTextKey.HOLE]} ${index + 1}`}
                playerOneScore={userScore}
                playerTwoScore={opponentScore}
                holeCount={matchResults.length}
                updateIndex={reveal}
                headerStyle={index === totalIndex && styles.label}
              />
            </View>
          ))}
          {isWinnerShown && (
            <View onLayout={onRowLayout(rows.length + 1)}>
              <WinningUserView
                winningPlayerInfo={winningPlayerInfo}
                currentPlayerInfo={currentPlayerInfo}
                opponentPlayerInfo={opponentPlayerInfo}
                winnerUserId={winnerUserId}
                prizeDict={prizeDict}
                showPlayerModal={showPlayerModal}
              />
            </View>
          )}
        </View>
        <View style={{ height: footHeight }} />
      </ScrollView>
      {isGuest && (
        <View style={styles.buttons}>
          <GreenButton
            title={capitalizeEachWord(texts[ServerTextKey.GET_50_TOKENS_FREE])}
            subTitle={capitalizeEachWord(texts[ServerTextKey.SELECTING_USERNAME])}
            onPress={onSelectUsername}
          />
          <RedButton
            title={capitalizeEachWord(texts[ServerTextKey.LOSE_MY_RANK])}
            subTitle={capitalizeEachWord(texts[ServerTextKey.PLAY_AS_GUEST])}
            onPress={onContinue}
          />
        </View>
      )}
    </View>
  );
}

/**
 * The titles share the width 1 : 2 : 1, with the hole in the middle. `label` is separate from
 * `title` because the total's row borrows its font.
 */
const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', paddingTop: 5, backgroundColor: MyColors.orange },
  list: { flex: 1 },
  rows: { alignSelf: 'center', width: '100%', maxWidth: 600, gap: 25 },
  titles: { flexDirection: 'row' },
  title: { flex: 1, paddingHorizontal: 5, color: MyColors.white, textAlign: 'center' },
  label: { fontFamily: LuckiestGuy, fontSize: 26 },
  middle: { flex: 2 },
  buttons: { gap: 20, padding: 15 },
});
