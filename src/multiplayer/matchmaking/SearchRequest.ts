import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import { MultiplayerTypeLocal } from '@/domain/LocalEnums';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { MatchRequestsAPI } from '@/services/MatchRequestsAPI';
import { MultiplayerAPI } from '@/services/MultiplayerAPI';
import { isPlainRefusal, isRefusal } from '@/services/rest';
import { lookUpRound } from '@/shell/resumeRound';
import { requestedMatch } from '../requestedMatch';

const log = new ZbqLogger('MatchmakingScreen');

const PATIENCE_MS = 10_000;

/** The request that the player paid for, and what follows it: the same once more, or its cancellation. */
export function createSearchRequest() {
  const { request, isOnSale } = requestedMatch() ?? {};
  let posting: { answer: Promise<unknown>; sending: AbortController } | undefined;
  /** A cancellation without an answer may still arrive, and what it ends is not asked for again. */
  let isWithdrawn = false;

  return {
    /** Unknown after a restart, and where the search was begun on another phone. */
    multiplayerType: request?.config.multiplayerType,

    noteWithdrawal() {
      isWithdrawn = true;
    },

    /**
     * Whether there may be a match after all. Only a search for anybody is posted again, at the price that the player
     * knows: a friend may have declined while nobody listened, and is not asked twice.
     */
    async repeat() {
      if (request?.config.multiplayerType !== MultiplayerTypeLocal.PvP || isOnSale || isWithdrawn)
        return false;
      const sending = new AbortController();
      const { signal } = sending;
      // Without an answer the next ping tells.
      const answer = MatchRequestsAPI.startMatchmaking(request).settle(
        async (failure) => !isPlainRefusal(failure),
        { signal },
      );
      posting = { answer, sending };
      try {
        await answer;
        return true;
      } catch (error) {
        log.error('looking for an opponent again failed', errorRecord(error));
        return !isRefusal(error);
      } finally {
        posting = undefined;
      }
    },

    /** Rejects if the match goes on. */
    async cancel(mayRepeat: () => boolean) {
      const userId = appStore.get(userIdAtom);
      // A request that is on its way would outlive the cancellation.
      if (posting) await inTime(posting.answer, PATIENCE_MS).catch(() => posting?.sending.abort());
      isWithdrawn = true;
      if (!userId) return;
      const hasNoRound = async () => (await lookUpRound(userId, PATIENCE_MS)) === null;
      const limits = { patienceMs: PATIENCE_MS, mayRepeat, trustsFirstLook: true };
      await MultiplayerAPI.cancelMatch(userId).settle(hasNoRound, limits);
    },
  };
}
