import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { MultiplayerResultsScreenParams, ResultScreenParams } from '@/domain/NavScreenKeys';
import { convertCurrencyPriceToAnalyticProperties } from '@/services/convertCurrencyPriceToAnalyticProperties';
import type { Round } from './Round';

export const feesOf = ({ params }: Round) =>
  convertCurrencyPriceToAnalyticProperties(params.roundAggregate.round?.roundFees);

export function paymentOf({ params }: Round) {
  const { currencyTypePaidWith, currencyAmountPaid } = params.roundAggregate.round ?? {};
  const isTokenRound = currencyTypePaidWith === UserCurrencyTypeLocal.Tokens;
  return {
    isFreePlayRound: currencyTypePaidWith === UserCurrencyTypeLocal.FreePlays,
    isTokenRound,
    tokenAmountPaid: isTokenRound ? (currencyAmountPaid ?? 0) : 0,
  };
}

export function resultScreenParams(
  round: Round,
  hasCancelled: boolean,
  hasRoundAggregateError: boolean,
): ResultScreenParams {
  const { roundAggregate, courses, courseAggregateView, isGlobalWatchCam } = round.params;
  const [course] = courses;
  return {
    roundId: round.id,
    courseId: roundAggregate.round?.courseId ?? '',
    tournamentId: roundAggregate.tournamentId ?? '',
    courseName: course?.displayName ?? '',
    hasCancelled,
    hasRoundAggregateError,
    isCancelledByServer: round.isCancelledByServer,
    analyticRoundFees: feesOf(round),
    courseAttributes: roundAggregate.round?.courseAttributes,
    profileImageUrl: course?.profileImageUrl,
    ...paymentOf(round),
    hasLiveHost: !!course?.hasLiveHost,
    numberOfPutts: round.numberOfPutts,
    courseAggregateView,
    isGlobalWatchCam,
  };
}

export function multiplayerResultsScreenParams(
  round: Round,
  hasCancelled: boolean,
  hasRoundAggregateError: boolean,
): MultiplayerResultsScreenParams {
  const { roundAggregate, courses, opponentPlayersIconInfo } = round.params;
  return {
    roundId: round.id,
    courseIds: courses.map(({ id }) => id ?? ''),
    hasCancelled,
    hasRoundAggregateError,
    isCancelledByServer: round.isCancelledByServer,
    opponentPlayerInfo: opponentPlayersIconInfo?.[0],
    currencyTypePaidWith: roundAggregate.round?.currencyTypePaidWith,
    currencyAmountPaid: roundAggregate.round?.currencyAmountPaid,
    numberOfPutts: round.numberOfPutts,
    analyticRoundFees: feesOf(round),
  };
}
