import { PagerRoutes } from '@/domain/NavScreenKeys';
import { type PointsRow, UnclaimedPrizesView } from '@/prizes/UnclaimedPrizesView';
import { FeedbackView } from '../FeedbackView';
import { LevelScreen } from '../LevelScreen';
import { PlayStreakView } from '../PlayStreakView';
import { UserVideoReplaysView } from '../UserVideoReplaysView';
import { isGuest } from './facts';
import type { RoundPages } from './useRoundPages';

type Ending = { hasRoundAggregateError?: boolean; isCancelledByServer?: boolean };

export function feedbackPage({ texts, player, results, feedback }: RoundPages, ending: Ending) {
  const { form, changeFeedback } = feedback;
  return {
    routeName: PagerRoutes.Feedback,
    component: (
      <FeedbackView
        serverTextDict={texts}
        feedbackComment={form.comment}
        setFeedbackComment={(comment) => changeFeedback({ comment })}
        starRating={form.rating}
        setStarRating={(rating) => changeFeedback({ rating })}
        submitting={form.submitting}
        error={form.error}
        lastRoundWasCancelled={results.feedback.lastRoundWasCancelled}
        userHasEmail={!!player?.email}
        hasRoundAggregateError={ending.hasRoundAggregateError}
        isCancelledByServer={ending.isCancelledByServer}
      />
    ),
  };
}

type Winnings = { holeCount: number; pointsRows?: readonly PointsRow[] };

export function prizesPage(shown: RoundPages, { holeCount, pointsRows = [] }: Winnings) {
  const { player, claims, current, isTutorialPending } = shown;
  const { listed, isClaimed, hasClaimed, error } = claims;
  if (isTutorialPending || isGuest(player) || listed.length + pointsRows.length === 0) return undefined;
  return {
    routeName: PagerRoutes.Instant_Win,
    component: (
      <UnclaimedPrizesView
        // It keeps what it first lists, and a guest's prizes come with the new name.
        key={listed.map(({ id }) => id).join()}
        isActive={current.routeName === PagerRoutes.Instant_Win}
        prizes={listed}
        prizesClaimed={isClaimed}
        resultsScreen
        error={error}
        courseTotalHoleNumber={holeCount}
        appendPointsPrizes={hasClaimed && !isClaimed ? undefined : pointsRows}
      />
    ),
  };
}

export function levelPage(shown: RoundPages) {
  const { progressionResult } = shown.results.userRound ?? {};
  if (!progressionResult?.gainedXP) return undefined;
  const isActive = shown.current.routeName === PagerRoutes.Level;
  return {
    routeName: PagerRoutes.Level,
    component: (
      <LevelScreen
        isActive={isActive}
        progressionResult={progressionResult}
        shouldRenderTutorial={shown.isTutorialShown && isActive}
        onComplete={shown.startTutorial}
        onUserProgression={shown.openEarnedBoxes}
      />
    ),
  };
}

export function replaysPage({ round, results, current }: RoundPages) {
  // A match may end before the player's first putt.
  if (results.userRound && !results.userRound.results?.length) return undefined;
  return {
    routeName: PagerRoutes.Replays,
    component: (
      <UserVideoReplaysView
        roundId={round.roundId}
        userRoundResultDTO={results.userRound ?? {}}
        shouldPlay={current.routeName === PagerRoutes.Replays}
      />
    ),
  };
}

export function streakPage({ results: { playStreak } }: RoundPages) {
  if (!playStreak) return undefined;
  const component = <PlayStreakView dailyPlayStreakDTO={playStreak} />;
  return { routeName: PagerRoutes.Play_Streak, component };
}
