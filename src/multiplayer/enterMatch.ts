import type { NavigationProp } from '@react-navigation/native';
import { StackActions } from '@react-navigation/native';
import { NavigationService } from '@/domain/NavigationService';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { MultiplayerConfig, MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import type { ComingMatch } from './askForMatch';
import { takeMatchNews } from './matchNews';

/** Leads from the screen that asked for a match to matchmaking, or to the match where one is running already. */
export async function enterMatch(
  navigation: Pick<NavigationProp<RouteParams>, 'dispatch'>,
  match: ComingMatch,
  { userCount, holeCount, multiplayerType }: Partial<MultiplayerConfig>,
  activeMultiplayerMatch: MultiplayerMatchDTO | undefined,
) {
  void trackEvent(AnalyticEventName.Multiplayer_Matchmaking_Started, {
    userCount,
    holeCount,
    multiplayerType,
  });
  if (match.status === 'requested') {
    // Until it is loaded, the screen could not keep the back button from leaving a match that was paid for.
    await import('./MatchmakingScreen').catch(() => undefined);
    navigation.dispatch(StackActions.replace('MatchmakingScreen', { activeMultiplayerMatch }));
  } else {
    const { screen: name, params } = match.screen;
    if (name !== 'MatchmakingScreen') takeMatchNews();
    NavigationService.reset({ index: 0, routes: [{ name, params }] });
  }
}
