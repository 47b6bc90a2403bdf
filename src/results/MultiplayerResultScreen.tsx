import { useState } from 'react';
import { PagerRoutes } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LeagueInformationModal } from '@/multiplayer/LeagueInformationModal';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import { NotificationsPermissionModal } from '@/shell/NotificationsPermissionModal';
import type { ScreenProps } from '@/shell/screens';
import { NextMatchOffer } from './match/NextMatchOffer';
import { useLeaguePrompt } from './match/useLeaguePrompt';
import { useMatchPages } from './match/useMatchPages';
import { RoundResultsView } from './round/RoundResultsView';
import { useNotificationPrompt } from './round/useNotificationPrompt';

/** Who won the match, hole by hole, what it was worth, and the way on from there. */
export function MultiplayerResultScreen({ route }: ScreenProps<'MultiplayerResultsScreen'>) {
  const [isLeagueExplained, setIsLeagueExplained] = useState(false);
  const [playerId, setPlayerId] = useState<string>();
  const { round, shown, pages } = useMatchPages(route.params, {
    showPlayerModal: setPlayerId,
    showLeagueInformation: () => setIsLeagueExplained(true),
  });
  const prompt = useNotificationPrompt(useLeaguePrompt(shown.current.routeName === PagerRoutes.League));
  return (
    <RoundResultsView shown={shown} pages={pages} loadingText={shown.texts[ServerTextKey.LOADING_RESULT]}>
      <NextMatchOffer round={round} isShown={pages.length > 0} />
      <OtherPlayerProfileModal playerId={playerId} closeModal={() => setPlayerId(undefined)} />
      <LeagueInformationModal
        leagues={shown.results.leagueData?.allLeagues ?? []}
        isVisible={isLeagueExplained}
        closeModal={() => setIsLeagueExplained(false)}
      />
      <NotificationsPermissionModal isUncalled {...prompt} />
    </RoundResultsView>
  );
}
