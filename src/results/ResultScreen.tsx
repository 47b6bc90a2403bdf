import { PagerRoutes } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { NotificationsPermissionModal } from '@/shell/NotificationsPermissionModal';
import type { ScreenProps } from '@/shell/screens';
import { RoundResultsView } from './round/RoundResultsView';
import { useNotificationPrompt } from './round/useNotificationPrompt';
import { NextRoundOffer } from './solo/NextRoundOffer';
import { usePlacePrompt } from './solo/usePlacePrompt';
import { useSoloPages } from './solo/useSoloPages';

/** What a round of one player brought, and the way on from there. */
export function ResultScreen({ route }: ScreenProps<'ResultScreen'>) {
  const { round, shown, pages } = useSoloPages(route.params);
  const { results, texts, current } = shown;
  const prompt = useNotificationPrompt(
    usePlacePrompt(results, current.routeName === PagerRoutes.Leaderboard),
  );
  const hasTournament = !isNullOrEmptyGuid(route.params.tournamentId);
  return (
    <RoundResultsView
      shown={shown}
      pages={pages}
      loadingText={texts[hasTournament ? ServerTextKey.UPDATING_LEADERBOARD : ServerTextKey.LOADING_RESULT]}
    >
      <NextRoundOffer round={round} isShown={pages.length > 0 && !shown.isTutorialShown} />
      <NotificationsPermissionModal isUncalled {...prompt} />
    </RoundResultsView>
  );
}
