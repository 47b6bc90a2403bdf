import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { TimeFrameEnumLocal } from '@/domain/LocalEnums';
import { PagerRoutes, type ResultScreenParams } from '@/domain/NavScreenKeys';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { InstantWinLeaderboardScreen } from '../completion/InstantWinLeaderboardScreen';
import { PreRoundCompletionTournamentScreen } from '../completion/PreRoundCompletionTournamentScreen';
import { LeaderboardResult } from '../LeaderboardResult';
import { isGuest } from '../round/facts';
import { loadPrizes } from '../round/loadRound';
import { feedbackPage, levelPage, prizesPage, replaysPage, streakPage } from '../round/roundPages';
import { useRoundPages } from '../round/useRoundPages';
import { courseKindOf, pointsRowsOf, ticketCourseIdOf, tournamentIdOf } from './facts';
import { leaveSolo } from './leaveSolo';
import { loadLeaders, loadResults } from './loadResults';
import { createSoloRound } from './SoloRound';

/** The pages that a round of one player has something to show on, in order. */
export function useSoloPages(params: ResultScreenParams) {
  const [round] = useState(() => createSoloRound(params));
  const root = useCommonRootContext();
  const holes = useAtomValue(holeViewModelListAtom);
  const shown = useRoundPages(round, {
    hasCancelled: params.hasCancelled,
    courses: { courseId: params.courseId },
    claimedFrom: 'Results',
    tutorialPage: PagerRoutes.Round_Completion,
    load: () => loadResults(round),
    leave: () => void leaveSolo(round, root),
    async onRegister() {
      const tournamentId = isNullOrEmptyGuid(params.tournamentId) ? undefined : params.tournamentId;
      await Promise.all([loadPrizes(round), loadLeaders(round, tournamentId ?? undefined)]);
    },
  });

  const { results, player, current, isTutorialPending, isTutorialShown } = shown;
  const feedback = feedbackPage(shown, params);
  if (params.hasCancelled) return { round, shown, pages: results.isLoading ? [] : [feedback] };
  const { userRound, tournament, tournamentLeaders, instantWinLeaders } = results;
  const tournamentId = tournamentIdOf(params, results, player);
  const { isTournamentCourse, isInstantWinCourse } = courseKindOf(params);
  const isTournamentRound = isTournamentCourse && !!tournamentId;
  // Behind the first page others may come late; what that one shows has to be there.
  const hasBoard = !!instantWinLeaders || isTournamentRound || !isInstantWinCourse;
  const isFirstPageThere = !results.isLoading || (hasBoard && !!results.prizes);
  if (!userRound || !isFirstPageThere) return { round, shown, pages: [] };

  const completion = {
    courseName: params.courseName,
    profileImageUrl: params.profileImageUrl,
    hasSavePoints: isGuest(player),
    shouldRenderTutorial: isTutorialShown && current.routeName === PagerRoutes.Round_Completion,
    onContinue: shown.goOn,
    onSelectUsername: shown.selectUsername,
    onComplete: shown.startTutorial,
  };
  const pages = [
    isTournamentRound
      ? {
          routeName: PagerRoutes.Round_Completion,
          component: (
            <PreRoundCompletionTournamentScreen
              {...completion}
              userRoundResultDTO={userRound}
              holes={holes}
            />
          ),
        }
      : isInstantWinCourse && {
          routeName: PagerRoutes.Round_Completion,
          component: (
            <InstantWinLeaderboardScreen
              {...completion}
              iwLeaderboard={instantWinLeaders ?? []}
              timeFrame={TimeFrameEnumLocal.Weekly}
            />
          ),
        },
    !isTutorialPending &&
      !!tournamentId &&
      tournamentLeaders &&
      tournament && {
        routeName: PagerRoutes.Leaderboard,
        component: (
          <LeaderboardResult
            results={tournamentLeaders}
            tournament={tournament}
            courseName={params.courseName}
          />
        ),
      },
    prizesPage(shown, { holeCount: holes.length, pointsRows: pointsRowsOf(results, isTournamentRound) }),
    levelPage(shown),
    replaysPage(shown),
    streakPage(shown),
    results.feedback.isDue && !ticketCourseIdOf(results) && feedback,
  ];
  return { round, shown, pages: pages.filter((page) => !!page) };
}
