import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { CourseAggregate } from '@/domain/records/course';
import type { RoundAggregate } from '@/domain/records/round';
import { convertCurrencyPriceToAnalyticProperties } from '@/services/convertCurrencyPriceToAnalyticProperties';
import { StorageHelper } from '@/services/storage';

const flag = (isSet: unknown) => (isSet ? 1 : 0);

/** What the analytics learn of a round that has begun. */
export function roundStartedEvent(round: RoundAggregate, course: CourseAggregate) {
  const { currencyTypeToBeConsumed, currencyAmountToBeConsumed } = course.coursePricingDTO ?? {};
  const isPaidWithTokens = currencyTypeToBeConsumed === UserCurrencyTypeLocal.Tokens;
  const tokenAmountPaid = isPaidWithTokens ? (currencyAmountToBeConsumed ?? 0) : 0;
  return {
    roundId: round.id,
    tournamentId: round.tournamentId,
    courseId: course.id,
    courseName: course.displayName,
    isFreePlayRound: flag(currencyTypeToBeConsumed === UserCurrencyTypeLocal.FreePlays),
    tokenAmountPaid,
    isTokenRound: flag(tokenAmountPaid > 0),
    hasLiveHost: flag(course.hasLiveHost),
    tabId: StorageHelper.retrievePersistedCourseTabId(),
    courseAttributes: (course.courseAttributes ?? []).join(','),
    ...convertCurrencyPriceToAnalyticProperties(round.round?.roundFees),
  };
}
