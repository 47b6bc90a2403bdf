import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { MultiplayerResultsScreenParams, ResultScreenParams } from '@/domain/NavScreenKeys';
import { convertCurrencyPriceToAnalyticProperties } from '@/services/convertCurrencyPriceToAnalyticProperties';
import type { Round } from './round/Round';

/** What the results are told of a round, wherever it ended. */
type EndedRound = Pick<Round, 'id' | 'params' | 'numberOfPutts' | 'isCancelledByServer'>;

export const feesOf = ({ params }: EndedRound) =>
  convertCurrencyPriceToAnalyticProperties(params.roundAggregate.round?.roundFees);

export function paymentOf({ params }: EndedRound) {
  const { currencyTypePaidWith, currencyAmountPaid } = params.roundAggregate.round ?? {};
  const isTokenRound = currencyTypePaidWith === UserCurrencyTypeLocal.Tokens;
  return {
    isFreePlayRound: currencyTypePaidWith === UserCurrencyTypeLocal.FreePlays,
    isTokenRound,
    tokenAmountPaid: isTokenRound ? (currencyAmountPaid ?? 0) : 0,
  };
}

export function resultScreenParams(
  round: EndedRound,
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
  round: EndedRound,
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
