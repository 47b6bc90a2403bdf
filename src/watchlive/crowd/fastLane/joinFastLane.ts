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
import { type Evidence, learnCount } from '@/shell/evidence';
import { pay, UnconfirmedPayment } from '@/shell/payments';
import { getPlayingStatus } from '../../watch/firstHole';
import type { Watch } from '../../watch/Watch';
import { openTokenShop } from '../tokenShop';
import { hasJoinedLane } from './fastLaneRules';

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

/** Nothing but the playing status tells who is in the lane. */
function placeInLane(watch: Watch, roundId: string | undefined): Evidence {
  const name = `fast lane of ${roundId}`;
  const before = watch.state.playingStatus;
  learnCount(name, 0);
  const count = async () => {
    await getPlayingStatus(watch);
    return Number(hasJoinedLane(before, watch.state.playingStatus));
  };
  return { name, count };
}

async function join(watch: Watch, fee: number) {
  const id = watch.state.roundAggregate?.id;
  const evidence = placeInLane(watch, id);
  const success = capitalizeEachWord(appStore.get(serverTextDictAtom)[ServerTextKey.FAST_LANE_ACTIVE]);
  const purchase = { what: evidence.name, success, tokens: fee, evidence };
  await pay(purchase, RoundsAPI.joinPriorityQueue(id), LONGEST_JOIN_MS);
}

/** Answers whether the player had the tokens for it, by the backend's account. */
async function joinIfAffordable(watch: Watch, fee: number) {
  const lacksTokens = () => appStore.get(userTokensAtom) < fee;
  if (lacksTokens()) return false;
  try {
    await join(watch, fee);
  } catch (error) {
    if (!isRefusal(error) || error.body.errorCode !== NOT_ENOUGH_TOKENS) throw error;
    await inTime(getUserDataState(), LONGEST_JOIN_MS);
    if (lacksTokens()) return false;
    await join(watch, fee);
  }
  return true;
}

/** Pays for a place ahead, once for each offer. */
export async function joinFastLane(watch: Watch) {
  const { prioLoading, shouldPromptExit, inPriorityQueue } = watch.state;
  if (prioLoading || shouldPromptExit || inPriorityQueue) return;
  const fee = watch.course?.priorityQueueFee ?? 0;
  watch.dispatch({ type: 'EVENT_joinPriority' });
  try {
    if (await joinIfAffordable(watch, fee)) {
      watch.dispatch({ type: 'EVENT_joinPrioritySuccess' });
      void trackEvent(AnalyticEventName.Priority_Queue_Purchase, factsOf(watch));
    } else {
      watch.dispatch({ type: 'EVENT_joinPriorityError', payload: undefined });
      openTokenShop(watch, { fee, balance: appStore.get(userTokensAtom) });
    }
  } catch (error) {
    log.warn('the fast lane was not joined', errorRecord(error));
    const payload =
      error instanceof UnconfirmedPayment
        ? error.message
        : appStore.get(serverTextDictAtom)[ServerTextKey.JOIN_FAST_LANE_ERROR];
    watch.dispatch({ type: 'EVENT_joinPriorityError', payload });
    void getUserDataState();
    void getPlayingStatus(watch);
  }
}

export function declineFastLane(watch: Watch) {
  watch.dispatch({ type: 'EVENT_declinePriority' });
  void trackEvent(AnalyticEventName.Priority_Queue_Decline, factsOf(watch));
}
