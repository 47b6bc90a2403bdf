import type { ServerTextDict } from '@/domain/defaultServerText';
import { TimeFrameEnumLocal } from '@/domain/LocalEnums';
import { PagerRoutes, type ResultScreenParams } from '@/domain/NavScreenKeys';
import type { HoleViewModel } from '@/domain/records/course';
import type { UserDTO } from '@/domain/records/user';
import { UnclaimedPrizesView } from '@/prizes/UnclaimedPrizesView';
import { InstantWinLeaderboardScreen } from '../completion/InstantWinLeaderboardScreen';
import { PreRoundCompletionTournamentScreen } from '../completion/PreRoundCompletionTournamentScreen';
import { FeedbackView } from '../FeedbackView';
import { LeaderboardResult } from '../LeaderboardResult';
import { LevelScreen } from '../LevelScreen';
import { PlayStreakView } from '../PlayStreakView';
import { UserVideoReplaysView } from '../UserVideoReplaysView';
import { courseKindOf, isGuest, pointsRowsOf, ticketCourseIdOf, tournamentIdOf } from './facts';
import type { FeedbackForm } from './useFeedback';
import type { Results } from './Visit';

export type PagesState = {
  params: ResultScreenParams;
  results: Results;
  player: UserDTO | null | undefined;
  holes: readonly HoleViewModel[];
  texts: ServerTextDict;
  /** The page in front. */
  current: string;
  prizesClaimed: boolean;
  claimError: string;
  /** A first prize-draw ticket was won, whose explanation takes the place of boards and prizes. */
  isTutorialPending: boolean;
  /** The page in front ends in the button that starts the explanation. */
  isTutorialShown: boolean;
  feedback: FeedbackForm;
};

export type PagesActions = {
  goOn(): void;
  selectUsername(): void;
  startTutorial(): void;
  openEarnedBoxes(): void;
  changeFeedback(change: Partial<FeedbackForm>): void;
};

/** The pages that this round has something to show on, in order. */
export function resultPages(state: PagesState, actions: PagesActions) {
  const { params, results, player, holes, texts, current, isTutorialPending, isTutorialShown } = state;
  const { userRound, tournament, tournamentLeaders, playStreak } = results;
  const tournamentId = tournamentIdOf(params, results, player);
  const { isTournamentCourse, isInstantWinCourse } = courseKindOf(params);
  const isTournamentRound = isTournamentCourse && !!tournamentId;

  const feedback = {
    routeName: PagerRoutes.Feedback,
    component: (
      <FeedbackView
        serverTextDict={texts}
        feedbackComment={state.feedback.comment}
        setFeedbackComment={(comment) => actions.changeFeedback({ comment })}
        starRating={state.feedback.rating}
        setStarRating={(rating) => actions.changeFeedback({ rating })}
        submitting={state.feedback.submitting}
        error={state.feedback.error}
        lastRoundWasCancelled={results.feedback.lastRoundWasCancelled}
        userHasEmail={!!player?.email}
        hasRoundAggregateError={params.hasRoundAggregateError}
        isCancelledByServer={params.isCancelledByServer}
      />
    ),
  };
  if (params.hasCancelled) return [feedback];

  const completion = {
    courseName: params.courseName,
    profileImageUrl: params.profileImageUrl,
    hasSavePoints: isGuest(player),
    shouldRenderTutorial: isTutorialShown && current === PagerRoutes.Round_Completion,
    onContinue: actions.goOn,
    onSelectUsername: actions.selectUsername,
    onComplete: actions.startTutorial,
  };
  const pointsRows = pointsRowsOf(results, isTournamentRound);
  const hasWon = results.prizes.length > 0 || pointsRows.length > 0;
  const { progressionResult } = userRound ?? {};

  const pages = [
    userRound &&
      isTournamentRound && {
        routeName: PagerRoutes.Round_Completion,
        component: (
          <PreRoundCompletionTournamentScreen {...completion} userRoundResultDTO={userRound} holes={holes} />
        ),
      },
    userRound &&
      !isTournamentRound &&
      isInstantWinCourse && {
        routeName: PagerRoutes.Round_Completion,
        component: (
          <InstantWinLeaderboardScreen
            {...completion}
            iwLeaderboard={results.instantWinLeaders ?? []}
            timeFrame={TimeFrameEnumLocal.Weekly}
          />
        ),
      },
    !isTutorialPending &&
      !!tournamentId &&
      tournamentLeaders &&
      tournament &&
      userRound && {
        routeName: PagerRoutes.Leaderboard,
        component: (
          <LeaderboardResult
            results={tournamentLeaders}
            tournament={tournament}
            courseName={params.courseName}
          />
        ),
      },
    !isTutorialPending &&
      hasWon &&
      !isGuest(player) && {
        routeName: PagerRoutes.Instant_Win,
        component: (
          <UnclaimedPrizesView
            // It keeps what it first lists, and a guest's prizes come with the new name.
            key={results.prizes.map(({ id }) => id).join()}
            isActive={current === PagerRoutes.Instant_Win}
            prizes={results.prizes}
            prizesClaimed={state.prizesClaimed}
            resultsScreen
            error={state.claimError}
            courseTotalHoleNumber={holes.length}
            appendPointsPrizes={pointsRows.length ? pointsRows : undefined}
          />
        ),
      },
    !!progressionResult?.gainedXP && {
      routeName: PagerRoutes.Level,
      component: (
        <LevelScreen
          isActive={current === PagerRoutes.Level}
          progressionResult={progressionResult}
          shouldRenderTutorial={isTutorialShown && current === PagerRoutes.Level}
          onComplete={actions.startTutorial}
          onUserProgression={actions.openEarnedBoxes}
        />
      ),
    },
    userRound && {
      routeName: PagerRoutes.Replays,
      component: (
        <UserVideoReplaysView
          roundId={params.roundId}
          userRoundResultDTO={userRound}
          shouldPlay={current === PagerRoutes.Replays}
        />
      ),
    },
    playStreak && {
      routeName: PagerRoutes.Play_Streak,
      component: <PlayStreakView dailyPlayStreakDTO={playStreak} />,
    },
    results.feedback.isDue && !ticketCourseIdOf(results) && feedback,
  ];
  return pages.filter((page) => !!page);
}
