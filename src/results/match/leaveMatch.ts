import { NavigationService } from '@/domain/NavigationService';
import { StorageHelper } from '@/services/storage';
import { completeRound, type Root } from '../round/leaveRound';
import type { MatchRound } from './MatchRound';

/** On to the next match's set-up, with home behind it. */
export function leaveMatch(round: MatchRound, root: Root) {
  if (!round.results.isProceeding) StorageHelper.setHasBeenPlacedInLeagueBefore(true);
  return completeRound(round, root, () =>
    NavigationService.reset({
      index: 1,
      routes: [{ name: 'HomeTabScreen' }, { name: 'MultiplayerOptionsScreen' }],
    }),
  );
}
