import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { multiplayerRequestAtom } from '@/domain/atoms/multiplayer';
import { userDataStateAtom } from '@/domain/atoms/user';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import {
  type MultiplayerResultsScreenParams,
  PagerRoutes,
  type PlayerIconInfo,
} from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { LeagueLeaderboard } from '@/multiplayer/LeagueLeaderboard';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { isGuest } from '../round/facts';
import { loadPrizes } from '../round/loadRound';
import { feedbackPage, levelPage, prizesPage, replaysPage, streakPage } from '../round/roundPages';
import { useRoundPages } from '../round/useRoundPages';
import { leaveMatch } from './leaveMatch';
import { loadMatch, loadMatchOffer } from './loadMatch';
import { createMatchRound } from './MatchRound';
import { MultiplayerResultsView } from './MultiplayerResultsView';
import { firstPlacesOf, holeResultsOf } from './summary';

type Options = {
  showPlayerModal: (userId: string | undefined) => void;
  showLeagueInformation: () => void;
};

/** The pages that a match has something to show on, in order. */
export function useMatchPages(
  params: MultiplayerResultsScreenParams,
  { showPlayerModal, showLeagueInformation }: Options,
) {
  const [round] = useState(() => createMatchRound(params));
  const root = useCommonRootContext();
  const userLevel = useAtomValue(userDataStateAtom)?.userLevel ?? 1;
  const { holeCount } = useAtomValue(multiplayerRequestAtom).config;
  const shown = useRoundPages(round, {
    hasCancelled: params.hasCancelled,
    courses: { courseIds: params.courseIds },
    claimedFrom: 'Multiplayer Result',
    tutorialPage: PagerRoutes.League,
    load: () => loadMatch(round),
    leave: () => void leaveMatch(round, root),
    onRegister: () => loadPrizes(round),
  });

  const { results, player, texts } = shown;
  const { summary } = results;
  const feedback = feedbackPage(shown, params);
  if (params.hasCancelled) return { round, shown, pages: results.isLoading ? [] : [feedback] };
  if (!summary) return { round, shown, pages: [] };

  const username = isGuest(player) ? texts[ServerTextKey.GUEST] : player?.username;
  const currentPlayerInfo: PlayerIconInfo = {
    userDisplay: { ...player?.userDisplay, id: player?.id, username },
    level: userLevel,
  };
  const firstPlaces = firstPlacesOf(summary);
  const winnerUserId = firstPlaces.length === 1 ? firstPlaces[0] : undefined;
  const winner = winnerUserId === player?.id ? currentPlayerInfo : params.opponentPlayerInfo;
  const { leagueData } = results;
  const ownPrizes = summary.userIdsAndPrizesDict?.[player?.id ?? ''];
  const hasTrophies = ownPrizes?.some(
    ({ prizeType, amount }) => prizeType === PrizeTypeLocal.Trophies && amount != null,
  );
  const hasLeague =
    !!leagueData?.leagueLeaderboard?.league && !!leagueData.leagueLeaderboardStandings?.length;
  const matchResults = holeResultsOf(summary, player?.id);
  const pages = [
    matchResults.length > 0 && {
      routeName: PagerRoutes.Round_Completion,
      component: (
        <MultiplayerResultsView
          currentScreen={shown.current}
          matchResults={matchResults}
          currentPlayerInfo={currentPlayerInfo}
          opponentPlayerInfo={params.opponentPlayerInfo}
          winningPlayerInfo={isNullOrEmptyGuid(winnerUserId) ? undefined : winner}
          winnerUserId={winnerUserId}
          isDecided={firstPlaces.length > 0 || !results.isLoading}
          userResignations={summary.resignedUserIds ?? []}
          prizeDict={summary.userIdsAndPrizesDict}
          isGuest={isGuest(player)}
          showPlayerModal={showPlayerModal}
          onSelectUsername={shown.selectUsername}
          onContinue={shown.goOn}
          onWinnerShown={() => void loadMatchOffer(round)}
        />
      ),
    },
    leagueData &&
      hasLeague &&
      hasTrophies && {
        routeName: PagerRoutes.League,
        component: (
          <LeagueLeaderboard
            leagueData={leagueData}
            isFirstPlacement={round.isFirstPlacement}
            showPlayerProfileModal={showPlayerModal}
            openLeagueInformationModal={showLeagueInformation}
            shouldRenderTutorial={shown.isTutorialShown}
            onComplete={shown.startTutorial}
          />
        ),
      },
    prizesPage(shown, { holeCount }),
    levelPage(shown),
    streakPage(shown),
    replaysPage(shown),
    results.feedback.isDue && feedback,
  ];
  return { round, shown, pages: pages.filter((page) => !!page) };
}
