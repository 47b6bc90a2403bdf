import { useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useRef } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { defaultMultiplayerConfig } from '@/domain/atoms/multiplayer';
import { HoleCountEnumLocal, MultiplayerTypeLocal } from '@/domain/LocalEnums';
import type { MultiplayerConfig, MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import { askForMatch, type ComingMatch } from '@/multiplayer/askForMatch';
import { enterMatch } from '@/multiplayer/enterMatch';
import { useMatchPings } from '@/multiplayer/matchPings';
import { isOver } from '@/multiplayer/matchStatus';
import { useHoleHub, useMultiplayerHub } from '@/realtime/useSignalRHub';
import { RoundContinuesAPI } from '@/services/RoundContinuesAPI';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { isRoundInDoubtAtom } from '@/shell/resumeRound';
import type { MatchRound } from './MatchRound';

/** What the offer's panel needs to lead the player to the next match. */
export function useNextMatch(round: MatchRound) {
  const navigation = useNavigation();
  const { setNavState, setIsInGame } = useCommonRootContext();
  const { isProceeding } = useAtomValue(round.resultsAtom);
  const isInDoubt = useAtomValue(isRoundInDoubtAtom);
  const coming = useRef<ComingMatch>({ status: 'requested' });
  const lastMatch = useRef<MultiplayerMatchDTO>(undefined);

  const { hubRef } = useMultiplayerHub({
    subscriptions: {
      // The hub may still speak of the match whose results are shown.
      MultiplayerHub_broadcastMatchUpdateV2: (match) => {
        if (!match || isOver(match) || !appStore.get(isRoundInDoubtAtom)) return;
        lastMatch.current = match;
        // It runs after all, though the acceptance failed for want of an answer.
        if (!round.results.isProceeding && !round.wayOut) void enterNext();
      },
    },
  });
  // An acceptance without an answer is found out about this way.
  useMatchPings(hubRef, isProceeding || isInDoubt);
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

  /** The match is paid for: from here on nothing may fail. */
  const enterNext = async () => {
    round.wayOut = 'nextRound';
    setNavState({ hasAuthDone: true });
    if (coming.current.status === 'requested') setIsInGame(false);
    hubRef.current?.clientPing().catch(() => {});
    await enterMatch(navigation, coming.current, readConfig(), lastMatch.current);
  };

  return {
    hubs: { startHubs: holeHub.startHub, stopHubsAndCleanup: holeHub.stopHub },
    async accept(isStillWaiting: () => boolean) {
      lastMatch.current = undefined;
      const request = RoundContinuesAPI.acceptRoundContinueOffer(round.roundId, isStillWaiting);
      coming.current = await askForMatch({ config: readConfig() }, request, {
        finishedRoundId: round.roundId,
        isOnSale: !!round.results.offer?.continueOffer?.offerPricingDTO?.nonSalePricingDisplayText,
      });
    },
    onOfferAcceptance: enterNext,
  };
}
