import { useState } from 'react';
import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import { roundStart } from '@/play/RoundStart';
import { useRoundStart } from '@/play/useRoundStart';
import type { SoloRound } from './SoloRound';

/** What was paid is the offer's price, not the course's. */
function priceOf({ offerMade }: SoloRound) {
  const { currencyAmountToBeConsumed, currencyTypeToBeConsumed } =
    offerMade?.continueOffer?.offerPricingDTO ?? {};
  const tokens = currencyAmountToBeConsumed ?? 0;
  const isTokenRound = tokens > 0 && currencyTypeToBeConsumed === UserCurrencyTypeLocal.Tokens;
  return { isFreePlayRound: 0, isTokenRound: Number(isTokenRound), tokenAmountPaid: tokens };
}

/** Leads the player to the next round as soon as the backend has one, and gives the offer's panel what it needs. */
export function useNextRound(finished: SoloRound) {
  useRoundStart({
    readView: () => finished.results.courseAggregateView,
    userProgressionStats: finished.results.userRound?.userProgressionAtStart,
    isGlobalWatchCam: finished.params.isGlobalWatchCam,
    readPrice: () => priceOf(finished),
    // The backend may still speak of the round whose results are shown.
    isWanted: (round, arrival) =>
      finished.wayOut !== 'nextRound' &&
      round.id !== finished.params.roundId &&
      (arrival === 'queued' || arrival === 'paid' || finished.results.isProceeding),
    onLeaving(isLeaving) {
      finished.wayOut = isLeaving ? 'nextRound' : undefined;
      finished.update({ isProceeding: isLeaving });
    },
  });
  const [panel] = useState(() => ({
    async startHubs() {
      if (!(await roundStart.prepareToPay())) throw new Error('The next round lacks a connection');
    },
    stopHubsAndCleanup: () => roundStart.giveUp(),
    async onOfferAcceptance() {
      if (!(await roundStart.awaitRound())) throw new Error('The next round did not come');
    },
    findStartedRound: async () => finished.wayOut === 'nextRound' || roundStart.findRound(),
  }));
  return panel;
}
