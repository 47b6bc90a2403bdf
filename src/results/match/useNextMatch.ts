import { useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useRef } from 'react';
import { defaultMultiplayerConfig } from '@/domain/atoms/multiplayer';
import { HoleCountEnumLocal, MultiplayerTypeLocal } from '@/domain/LocalEnums';
import type { MultiplayerConfig, MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import { askForMatch, type ComingMatch } from '@/multiplayer/askForMatch';
import { enterMatch } from '@/multiplayer/enterMatch';
import { useMatchPings } from '@/multiplayer/matchPings';
import { isFinished } from '@/multiplayer/matchStatus';
import { useHoleHub, useMultiplayerHub } from '@/realtime/useSignalRHub';
import { RoundContinuesAPI } from '@/services/RoundContinuesAPI';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import type { MatchRound } from './MatchRound';

/** What the offer's panel needs to lead the player to the next match. */
export function useNextMatch(round: MatchRound) {
  const navigation = useNavigation();
  const { setNavState, setIsInGame } = useCommonRootContext();
  const { isProceeding } = useAtomValue(round.resultsAtom);
  const coming = useRef<ComingMatch>({ status: 'requested' });
  const lastMatch = useRef<MultiplayerMatchDTO>(undefined);

  const { hubRef } = useMultiplayerHub({
    subscriptions: {
      // The hub may still speak of the match whose results are shown.
      MultiplayerHub_broadcastMatchUpdateV2: (match) => {
        if (match && !isFinished(match) && round.results.isProceeding) lastMatch.current = match;
      },
    },
  });
  // An acceptance without an answer is found out about this way.
  useMatchPings(hubRef, isProceeding);
  const holeHub = useHoleHub({ attemptStartHubOnInit: false });
  /** One more like the last, without the power-ups that were bought for that one. */
  const readConfig = (): MultiplayerConfig => {
    const { holes, multiplayerType } = round.results.summary ?? {};
    return {
      ...defaultMultiplayerConfig,
      holeCount: (holes?.length ?? HoleCountEnumLocal.Unknown) as MultiplayerConfig['holeCount'],
      multiplayerType: multiplayerType ?? MultiplayerTypeLocal.Unknown,
    };
  };

  return {
    hubs: { startHubs: holeHub.startHub, stopHubsAndCleanup: holeHub.stopHub },
    async accept(isStillWaiting: () => boolean) {
      lastMatch.current = undefined;
      const request = RoundContinuesAPI.acceptRoundContinueOffer(round.roundId, isStillWaiting);
      coming.current = await askForMatch({ config: readConfig() }, request, round.roundId);
    },
    /** The match is paid for: from here on nothing may fail. */
    async onOfferAcceptance() {
      round.wayOut = 'nextRound';
      setNavState({ hasAuthDone: true });
      if (coming.current.status === 'requested') setIsInGame(false);
      hubRef.current?.clientPing().catch(() => {});
      await enterMatch(navigation, coming.current, readConfig(), lastMatch.current);
    },
  };
}
