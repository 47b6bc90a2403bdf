import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userTokensAtom } from '@/domain/atoms/user';
import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { Guid } from '@/realtime/Guid';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { RoundsAPI } from '@/services/RoundsAPI';
import { isRefusal } from '@/services/rest';
import { getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { pay } from '@/shell/payments';
import { getPlayingStatus } from '../../watch/firstHole';
import type { Watch } from '../../watch/Watch';
import { openTokenShop } from '../tokenShop';

const log = new ZbqLogger('WatchLiveScreenV2');
const LONGEST_JOIN_MS = 15_000;
const NOT_ENOUGH_TOKENS = 'RoundsController-JoinFastLane-E402';

function factsOf({ state, roundId }: Watch) {
  const { course, tournament } = state.courseAggregateView ?? {};
  const { currencyTypeToBeConsumed: currency, currencyAmountToBeConsumed: price } =
    course?.coursePricingDTO ?? {};
  const isTokenRound = currency === UserCurrencyTypeLocal.Tokens;
  const tokenAmountPaid = isTokenRound ? (price ?? 0) : 0;
  return {
    priorityQueueFee: course?.priorityQueueFee,
    maxPriorityQueueLength: course?.maxPriorityQueueLength,
    minQueueLengthToJoinPriority: course?.minQueueLengthToJoinPriority,
    totalRoundCost: tokenAmountPaid + (course?.priorityQueueFee ?? 0),
    roundId,
    tournamentId: tournament?.details?.id ?? Guid.Empty,
    courseId: course?.id,
    courseName: course?.displayName,
    isFreePlayRound: Number(currency === UserCurrencyTypeLocal.FreePlays),
    isTokenRound: Number(isTokenRound),
    tokenAmountPaid,
    hasLiveHost: Number(!!course?.hasLiveHost),
  };
}

/** How payments know the lane of a round. */
export const fastLaneOf = (roundAggregateId: string | undefined) => `fast lane ${roundAggregateId}`;

export function succeed(watch: Watch) {
  watch.dispatch({ type: 'EVENT_joinPrioritySuccess' });
  void getUserDataState();
  void trackEvent(AnalyticEventName.Priority_Queue_Purchase, factsOf(watch));
}

async function join(watch: Watch, fee: number) {
  const id = watch.state.roundAggregate?.id;
  const success = capitalizeEachWord(appStore.get(serverTextDictAtom)[ServerTextKey.FAST_LANE_ACTIVE]);
  const purchase = { what: fastLaneOf(id), success, tokenPrice: fee };
  await pay(purchase, RoundsAPI.joinPriorityQueue(id), LONGEST_JOIN_MS);
}

/** Joins, or answers with the balance if the backend holds it to be too small. */
async function joinOrCount(watch: Watch, fee: number) {
  try {
    await join(watch, fee);
  } catch (error) {
    if (!isRefusal(error) || error.body.errorCode !== NOT_ENOUGH_TOKENS) throw error;
    const account = await inTime(getUserDataState(), LONGEST_JOIN_MS);
    if (!account) throw error;
    return account.userCurrency?.currentTotal ?? 0;
  }
  return undefined;
}

function refuse(watch: Watch, fee: number, balance: number) {
  watch.dispatch({ type: 'EVENT_joinPriorityError', payload: undefined });
  openTokenShop(watch, { fee, balance });
}

/** Pays for a place ahead, once for each offer. */
export async function joinFastLane(watch: Watch) {
  const { prioLoading, shouldPromptExit, inPriorityQueue } = watch.state;
  if (prioLoading || shouldPromptExit || inPriorityQueue) return;
  const fee = watch.course?.priorityQueueFee ?? 0;
  const balance = appStore.get(userTokensAtom);
  if (balance < fee) {
    openTokenShop(watch, { fee, balance });
    return;
  }
  watch.dispatch({ type: 'EVENT_joinPriority' });
  try {
    const counted = await joinOrCount(watch, fee);
    if (counted !== undefined) {
      if (counted < fee) {
        refuse(watch, fee, counted);
        return;
      }
      await join(watch, fee);
    }
    succeed(watch);
  } catch (error) {
    log.warn('the fast lane was not joined', errorRecord(error));
    const payload = appStore.get(serverTextDictAtom)[ServerTextKey.JOIN_FAST_LANE_ERROR];
    watch.dispatch({ type: 'EVENT_joinPriorityError', payload });
    void getUserDataState();
    void getPlayingStatus(watch);
  }
}

export function declineFastLane(watch: Watch) {
  watch.dispatch({ type: 'EVENT_declinePriority' });
  void trackEvent(AnalyticEventName.Priority_Queue_Decline, factsOf(watch));
}
