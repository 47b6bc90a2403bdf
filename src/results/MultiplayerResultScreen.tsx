import { useState } from 'react';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import type { ScreenProps } from '@/shell/screens';
import { NextMatchOffer } from './match/NextMatchOffer';
import { useMatchPages } from './match/useMatchPages';
import { openModeSelect } from './round/leaveRound';
import { RoundResultsView } from './round/RoundResultsView';

/** Who won the match, hole by hole, what it was worth, and the way on from there. */
export function MultiplayerResultScreen({ route }: ScreenProps<'MultiplayerResultsScreen'>) {
  const [playerId, setPlayerId] = useState<string>();
  const { round, shown, pages } = useMatchPages(route.params, { showPlayerModal: setPlayerId });
  return (
    <RoundResultsView
      shown={shown}
      pages={pages}
      loadingText={shown.texts[ServerTextKey.LOADING_RESULT]}
      onCancel={openModeSelect}
    >
      <NextMatchOffer round={round} isShown={pages.length > 0 && !shown.isTutorialShown} />
      <OtherPlayerProfileModal playerId={playerId} closeModal={() => setPlayerId(undefined)} />
    </RoundResultsView>
  );
}
