/*
 * Fetches two weekly results for a course, the leaderboard and its latest winner, and shows them
 * in one LeadersTab. The leaders are what load returns, and they reach the tab through useLeaders.
 * The winner takes another way: load puts it into state as a side effect, and it is then drawn as
 * part of the tab's header. Pressing the winner also sends an analytics event, which the ordinary
 * rows do not do here.
 */
import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import {
  LeaderboardFilterTypeEnumLocal,
  LeaderboardTypeLocal,
  TimeFrameEnumLocal,
} from '@/domain/LocalEnums';
import type { UserLeaderboardHistory } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { logRefusal } from '@/services/logRefusal';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { MyText } from '@/ui/MyText';
import { LatestWinnerRow } from './LatestWinnerRow';
import { LeadersTab } from './LeadersTab';
import { useLeaders } from './useLeaders';

const log = new ZbqLogger('CourseTabView');
const { Weekly } = TimeFrameEnumLocal;

type Props = { courseId: string; isSelected: boolean; showPlayerModal: (playerId: string) => void };

/** Who won most on the course within a week, below the latest winner. */
export function InstantWinLeaders({ courseId, isSelected, showPlayerModal }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Undefined until a winner arrives, and the header leaves that part out meanwhile. An answer
  // without data clears it, whereas a failed request leaves the former value.
  const [latestWinner, setLatestWinner] = useState<UserLeaderboardHistory>();
  // The function keeps its identity while courseId stays the same, so useLeaders gets a new one
  // just when the course changes. The winner's request has its failure handler attached at once,
  // so a refusal is logged and does not make the leaderboard fail.
  const load = useCallback(async () => {
    const { CourseHoleInOnes } = LeaderboardTypeLocal;
    // Nobody may have won yet, and the leaders are worth showing without.
    const latest = LeaderboardsAPI.getLatestWinner(courseId, CourseHoleInOnes, Weekly).then(
      ({ data }) => setLatestWinner(data ?? undefined),
      (error) => logRefusal(log, error),
    );
    const { Global } = LeaderboardFilterTypeEnumLocal;
    // Starts while the winner's request is still under way, so the two waits overlap. A failure
    // here, unlike one of the winner's request, rejects load.
    const { data } = await LeaderboardsAPI.getIwLeaderboard(courseId, Weekly, Global);
    // Who comes later pushes them away under the finger.
    await Promise.race([latest, timeout(1000)]);
    // Reached once the winner's request or the timeout has settled, whichever comes first. A
    // winner who comes after that still goes into state and appears then. Missing data becomes an
    // empty list.
    return data ?? [];
  }, [courseId]);

  const showLatestWinner = (playerId: string) => {
    showPlayerModal(playerId);
    // The empty object satisfies the type for an undefined winner; the row that calls this is
    // drawn just when there is one.
    const { userId, username, timeFrame, leaderboardType, rank, score } = latestWinner ?? {};
    void trackEvent(AnalyticEventName.LatestWinner_ViewProfile, {
      latestWinnerUserId: userId,
      latestWinnerUsername: username,
      timeFrame,
      leaderboardType,
      courseId: latestWinner?.courseId,
      rank: rank ?? 0,
      score: score ?? 0,
    });
  };
  // The keys are the prop names of both LeadersTab and LatestWinnerRow, so the same object can be
  // spread into either.
  const suffixes = {
    singularRowSuffixSingular: texts[ServerTextKey.WIN],
    singularRowSuffixPlural: texts[ServerTextKey.WINS],
  };
  return (
    <LeadersTab leaders={useLeaders(load, isSelected)} showPlayerModal={showPlayerModal} {...suffixes}>
      {latestWinner && (
        <>
          <MyText style={styles.line}>
            {capitalizeEachWord(texts[ServerTextKey.YESTERDAYS_TOP_GOLFER])}
          </MyText>
          <LatestWinnerRow latestWinner={latestWinner} showPlayerModal={showLatestWinner} {...suffixes} />
        </>
      )}
      <MyText style={styles.line}>{capitalizeEachWord(texts[ServerTextKey.PAST_7_DAY_LEADERS])}</MyText>
    </LeadersTab>
  );
}

const styles = StyleSheet.create({
  line: {
    marginVertical: 8,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
});
