import { useState } from 'react';
import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import { roundStart } from '@/play/RoundStart';
import { useRoundStart } from '@/play/useRoundStart';
import type { Visit } from './Visit';

/** What was paid is the offer's price, not the course's. */
function priceOf({ offerPricing }: Visit) {
  const { currencyAmountToBeConsumed, currencyTypeToBeConsumed } = offerPricing ?? {};
  const tokens = currencyAmountToBeConsumed ?? 0;
  const isTokenRound = tokens > 0 && currencyTypeToBeConsumed === UserCurrencyTypeLocal.Tokens;
  return { isFreePlayRound: 0, isTokenRound: Number(isTokenRound), tokenAmountPaid: tokens };
}

/** Leads the player to the next round as soon as the backend has one, and gives the offer's panel what it needs. */
export function useNextRound(visit: Visit) {
  useRoundStart({
    readView: () => visit.results.courseAggregateView,
    userProgressionStats: visit.results.userRound?.userProgressionAtStart,
    isGlobalWatchCam: visit.params.isGlobalWatchCam,
    readPrice: () => priceOf(visit),
    // The backend may still speak of the round whose results are shown.
    isWanted: (round, arrival) =>
      visit.wayOut !== 'nextRound' &&
      round.id !== visit.params.roundId &&
      (arrival === 'queued' || visit.results.isProceeding),
    onLeaving(isLeaving) {
      visit.wayOut = isLeaving ? 'nextRound' : undefined;
      visit.update({ isProceeding: isLeaving });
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
    findStartedRound: async () => visit.wayOut === 'nextRound' || roundStart.findRound(),
  }));
  return panel;
}
