/*
 * Builds two-way lookup tables from lists of numeric codes and exports beside each one a type of
 * the same name. A call to `codes` makes the object while the module loads, `CodeTable` describes
 * it to the compiler, and `CodeOf` derives the type from the table. The argument list is therefore
 * the one place to add or remove a code: the object, the type and the renamed exports follow it. A
 * renamed export is the same object as the table it stands under, while separately declared tables
 * stay independent even where their codes match.
 */
import type { CodeOf } from './named';

/**
 * The backend's numeric codes. A member gives its code (`RoundType._1` is 1) and a code its member's name.
 * The types are plain unions of numbers, so that a field compares with a readable mirror of any of its tables.
 */
type CodeTable<Code extends number> = { readonly [C in Code as `_${C}`]: C } & {
  /**
   * A value received at run time can lie outside the list, so any number may be looked up and
   * `undefined` is part of the result. A hit is typed as the union of the table's names, not as
   * the one name of that code: `RoundType[1]` has the type `'_0' | '_1' | '_2' | undefined`,
   * though its value is `'_1'`.
   */
  readonly [code: number]: `_${Code}` | undefined;
};

/**
 * The arguments are inferred as literals, so `codes(0, 1, 2)` yields a table for `0 | 1 | 2`.
 * Spreading in a plain `number[]` would widen that to `number` and lose the exact members, so pass
 * literals. A code given twice writes the same entries again and changes nothing.
 */
function codes<const Codes extends readonly number[]>(...list: Codes) {
  // `flatMap` removes only the outer level, so the pairs themselves survive for
  // `Object.fromEntries`. Code 2 gives `['_2', 2]` and `[2, '_2']`, and the number becomes the
  // property key `'2'`. The underscore keeps the two directions apart and lets a member be written
  // with a dot.
  const pairs = list.flatMap((code) => [
    [`_${code}`, code],
    [code, `_${code}`],
  ]);
  // Listing a table returns both directions, integer keys first: `Object.values(RoundType)` is
  // `['_0', '_1', '_2', 0, 1, 2]`, so a caller that wants the codes alone must keep just the
  // numbers. The assertion supplies the type without checking it against the pairs, so a change to
  // the naming here has to be made in `CodeTable` too.
  return Object.fromEntries(pairs) as CodeTable<Codes[number]>;
}

// Rounds

export const RoundType = codes(0, 1, 2);
/**
 * A type and a constant may share a name because TypeScript keeps the two apart, and one import of
 * `RoundType` brings in both. `typeof` reads the constant's type with its literal codes, so the
 * union needs no second list.
 */
export type RoundType = CodeOf<typeof RoundType>;
/**
 * Each specifier exports both the table and the type. `RoundDTORoundType === RoundType` holds at
 * run time, so a code added for one name appears under all of them; a name that needs different
 * codes needs its own `codes` call.
 */
export {
  RoundType as RoundDTORoundType,
  RoundType as UserRoundRoundType,
  RoundType as UserRoundResultDTORoundType,
};

/**
 * Zero is a code like the others, but it is falsy. To test whether such a field is present,
 * compare it with `undefined` or `null`; a plain truth test would drop `_0`.
 */
export const RoundProgressionStatus = codes(0, 1, 2, 3, 4, 5, 6, 7);
export type RoundProgressionStatus = CodeOf<typeof RoundProgressionStatus>;
export { RoundProgressionStatus as RoundDTORoundProgressionStatus };

/**
 * The codes equal those of `UserCurrencyType`, 0 to 5, yet the tables are separate. Since the
 * types are plain number unions, the compiler accepts one where the other is expected and can't
 * report a mix-up.
 */
export const RoundCurrencyTypePaidWith = codes(0, 1, 2, 3, 4, 5);
export type RoundCurrencyTypePaidWith = CodeOf<typeof RoundCurrencyTypePaidWith>;
export { RoundCurrencyTypePaidWith as RoundDTOCurrencyTypePaidWith };

export const CancelRoundReasonEnum = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15);
export type CancelRoundReasonEnum = CodeOf<typeof CancelRoundReasonEnum>;
export { CancelRoundReasonEnum as CancelRoundDetailsCancelRoundReason };

export const ExtendRoundContinueDTOExtensionReason = codes(0, 1, 2);
export type ExtendRoundContinueDTOExtensionReason = CodeOf<typeof ExtendRoundContinueDTOExtensionReason>;
export { ExtendRoundContinueDTOExtensionReason as ExtensionReasons };

export const PlayingStatusChangeReason = codes(0, 1, 2, 3);
export type PlayingStatusChangeReason = CodeOf<typeof PlayingStatusChangeReason>;

/**
 * Past 0 the codes are powers of two, up to 131072 (2 to the 17th). Only single codes have names:
 * 3, the sum of 1 and 2, isn't listed, so `RoundReplayCvReviewReason[3]` is `undefined` and 3 lies
 * outside the type. A combined value would have to be split into its bits before a lookup.
 */
export const RoundReplayCvReviewReason = codes(
  0,
  1,
  2,
  4,
  8,
  16,
  32,
  64,
  128,
  256,
  512,
  1024,
  2048,
  4096,
  8192,
  16384,
  32768,
  65536,
  131072,
);
export type RoundReplayCvReviewReason = CodeOf<typeof RoundReplayCvReviewReason>;

export const UserRoundHoleResultScoreType = codes(0, 1, 2, 3, 4, 5, 6);
export type UserRoundHoleResultScoreType = CodeOf<typeof UserRoundHoleResultScoreType>;

export const UserRoundHoleResultBallColor = codes(0, 1, 2, 3);
export type UserRoundHoleResultBallColor = CodeOf<typeof UserRoundHoleResultBallColor>;

// Holes and putts

export const TimeBonusType = codes(0, 1, 2, 3, 4);
export type TimeBonusType = CodeOf<typeof TimeBonusType>;
export {
  TimeBonusType as HoleTimeBonusType,
  TimeBonusType as HoleMetadataDTOTimeBonusType,
  TimeBonusType as HoleOutboundDTOTimeBonusType,
  TimeBonusType as TimeBonusDTOTimeBonusType,
};

export const PuttResultResultType = codes(0, 1, 2, 3, 4, 5, 6);
export type PuttResultResultType = CodeOf<typeof PuttResultResultType>;
export { PuttResultResultType as HolePuttResultTypeOnTimeout };

export const PuttResultGoalType = codes(0, 1, 2, 3, 4, 5);
export type PuttResultGoalType = CodeOf<typeof PuttResultGoalType>;
export { PuttResultGoalType as HoleGoalType };

export const PuttResultResetMode = codes(0, 1, 2, 3, 4, 5);
export type PuttResultResetMode = CodeOf<typeof PuttResultResetMode>;

export const PuttResultResultMessageType = codes(
  0,
  1,
  2,
  3,
  4,
  5,
  6,
  7,
  8,
  9,
  10,
  11,
  12,
  13,
  14,
  15,
  16,
  17,
  18,
  19,
  20,
  21,
  22,
  23,
);
export type PuttResultResultMessageType = CodeOf<typeof PuttResultResultMessageType>;

export const HoleQueuePriorityLevel = codes(0, 1, 2, 3);
export type HoleQueuePriorityLevel = CodeOf<typeof HoleQueuePriorityLevel>;

// Robots, viewers and controls

export const PuttRobotStatus = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13);
export type PuttRobotStatus = CodeOf<typeof PuttRobotStatus>;

export const PuttRobotRobotType = codes(0, 1, 2, 3);
export type PuttRobotRobotType = CodeOf<typeof PuttRobotRobotType>;
export { PuttRobotRobotType as HoleMetadataDTORobotType };

/**
 * Codes 8 to 13 exist in `PuttRobotStatus` alone, so `DispatchRobotStatus[8]` is `undefined`. A
 * value of this type still passes as a `PuttRobotStatus`, because its union is the smaller one,
 * but not the other way round.
 */
export const DispatchRobotStatus = codes(0, 1, 2, 3, 4, 5, 6, 7);
export type DispatchRobotStatus = CodeOf<typeof DispatchRobotStatus>;

export const RobotViewerType = codes(0, 1, 2, 3);
export type RobotViewerType = CodeOf<typeof RobotViewerType>;

export const ControlsConfigControlsType = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9);
export type ControlsConfigControlsType = CodeOf<typeof ControlsConfigControlsType>;
export { ControlsConfigControlsType as RobotPlayerForceControlsType };

export const CollidableType = codes(0, 1, 2);
export type CollidableType = CodeOf<typeof CollidableType>;

export const CollisionType = codes(0, 1, 2, 3);
export type CollisionType = CodeOf<typeof CollisionType>;

// CV misread reviews

export const CvMisreadReviewStatus = codes(0, 1);
/**
 * The type is `0 | 1`, not a boolean, so `true` can't be assigned to it.
 */
export type CvMisreadReviewStatus = CodeOf<typeof CvMisreadReviewStatus>;
export { CvMisreadReviewStatus as CvMisreadSearchDtoStatus };

export const CvMisreadSource = codes(0, 1, 2, 3);
export type CvMisreadSource = CodeOf<typeof CvMisreadSource>;
export { CvMisreadSource as CvMisreadSearchDtoSource };

export const CvMisreadConfusionMatrixType = codes(0, 1, 2, 3);
export type CvMisreadConfusionMatrixType = CodeOf<typeof CvMisreadConfusionMatrixType>;

export const CvMisreadHostStatus = codes(0, 1, 2);
export type CvMisreadHostStatus = CodeOf<typeof CvMisreadHostStatus>;

export const CvMissMissReason = codes(0, 1, 2, 3, 4, 5, 6, 7);
export type CvMissMissReason = CodeOf<typeof CvMissMissReason>;
export { CvMissMissReason as MissReasons };

// Media channels and watch cameras

export const MediaProviderClientChannelMediaMode = codes(0, 1, 2, 99);
/**
 * The codes jump from 2 to 99 and nothing fills the gap: `MediaProviderClientChannelMediaMode[3]`
 * is `undefined`. A loop from 0 to the highest code would meet 96 numbers without a name.
 */
export type MediaProviderClientChannelMediaMode = CodeOf<typeof MediaProviderClientChannelMediaMode>;

export const MediaProviderClientChannelConnectionState = codes(0, 1, 2);
export type MediaProviderClientChannelConnectionState = CodeOf<
  typeof MediaProviderClientChannelConnectionState
>;

export const MediaProviderStatus = codes(0, 1, 2, 3, 4, 5, 6, 7);
export type MediaProviderStatus = CodeOf<typeof MediaProviderStatus>;

export const MediaProviderType = codes(0, 1);
export type MediaProviderType = CodeOf<typeof MediaProviderType>;

export const AppConfigWatchCamProviderType = codes(0, 1);
export type AppConfigWatchCamProviderType = CodeOf<typeof AppConfigWatchCamProviderType>;

// Courses and course tabs

export const CourseStatus = codes(0, 1, 2);
export type CourseStatus = CodeOf<typeof CourseStatus>;
export { CourseStatus as CourseAggregateCourseStatus };

export const CourseAttributes = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18);
export type CourseAttributes = CodeOf<typeof CourseAttributes>;
/**
 * The plural names still stand for one code each, as the type is a union of single numbers; a list
 * is written `AttributesToInclude[]`.
 */
export {
  CourseAttributes as Attributes,
  CourseAttributes as AttributesToInclude,
  CourseAttributes as AttributesToExclude,
};

export const CourseTicketTicketType = codes(0, 1, 2, 3, 4, 5);
export type CourseTicketTicketType = CodeOf<typeof CourseTicketTicketType>;
export {
  CourseTicketTicketType as CourseTicketDTOTicketType,
  CourseTicketTicketType as CourseTicketPrizeDataCourseTicketType,
};

/**
 * This table stops at 3 while `CourseTicketTicketType` goes on to 5, so ticket types 4 and 5 have
 * no name here.
 */
export const CourseTicketRequirement = codes(0, 1, 2, 3);
export type CourseTicketRequirement = CodeOf<typeof CourseTicketRequirement>;
export { CourseTicketRequirement as CourseAggregateCourseTicketRequirement };

export const CourseRecommendationBumper = codes(0, 1, 2, 3, 4, 5);
export type CourseRecommendationBumper = CodeOf<typeof CourseRecommendationBumper>;
export {
  CourseRecommendationBumper as CourseEffectiveRecommendationBumper,
  CourseRecommendationBumper as CourseAggregateCourseRecommendationBumper,
  CourseRecommendationBumper as CourseAggregateEffectiveRecommendationBumper,
};

export const CourseTabType = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11);
export type CourseTabType = CodeOf<typeof CourseTabType>;

export const CourseTabSortType = codes(0, 1, 2, 3);
export type CourseTabSortType = CodeOf<typeof CourseTabSortType>;

// Tutorials and others

export const UserTutorialEnum = codes(0, 1, 2, 3, 4, 5);
export type UserTutorialEnum = CodeOf<typeof UserTutorialEnum>;
export { UserTutorialEnum as TutorialType, UserTutorialEnum as CompletedTutorials };

export const ServerTextType = codes(0, 1, 2, 3, 4);
export type ServerTextType = CodeOf<typeof ServerTextType>;

export const ServiceErrorDestinations = codes(0, 1, 2);
export type ServiceErrorDestinations = CodeOf<typeof ServiceErrorDestinations>;

/**
 * This is not the plural of `FilterType`: it holds 0 to 3, and `FilterType` just 1 and 2. A
 * `FilterType` value passes as a `Filters` value, but not the reverse.
 */
export const Filters = codes(0, 1, 2, 3);
export type Filters = CodeOf<typeof Filters>;

// Prizes, prize sources and prize draws

export const PrizeType = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 404);
/**
 * 404 stands apart from the run 0 to 16, so the highest code says nothing about the size of the
 * table, which names 18 codes. `PrizeType[17]` is `undefined`.
 */
export type PrizeType = CodeOf<typeof PrizeType>;
export { PrizeType as PrizeTemplatePrizeType, PrizeType as ReducedPrizeDTOPrizeType };

export const PrizeFulfillmentType = codes(0, 1, 2, 3, 4);
export type PrizeFulfillmentType = CodeOf<typeof PrizeFulfillmentType>;
export { PrizeFulfillmentType as PrizeTemplateFulfillmentType };

export const RedeemedPrizeFulfillmentStatus = codes(0, 1, 2, 3, 4);
export type RedeemedPrizeFulfillmentStatus = CodeOf<typeof RedeemedPrizeFulfillmentStatus>;
/**
 * A status added for redeemed prizes becomes valid for cash withdrawal requests too, since both
 * read this one table.
 */
export {
  RedeemedPrizeFulfillmentStatus as FulfillmentDataFulfillmentStatus,
  RedeemedPrizeFulfillmentStatus as PrizeReconciliationViewModelFulfillmentStatus,
  RedeemedPrizeFulfillmentStatus as UpdateUserPrizeFulfillmentStatusDTOFulfillmentStatus,
  RedeemedPrizeFulfillmentStatus as CashWithdrawalRequestFulfillmentStatus,
  RedeemedPrizeFulfillmentStatus as CashWithdrawalRequestDTOFulfillmentStatus,
};

export const FulfillmentDataFulfillmentPartner = codes(0, 1, 2);
export type FulfillmentDataFulfillmentPartner = CodeOf<typeof FulfillmentDataFulfillmentPartner>;
export { FulfillmentDataFulfillmentPartner as PrizeReconciliationViewModelFulfillmentPartner };

export const FulfillmentDataDeliveryStatus = codes(0, 1, 2);
export type FulfillmentDataDeliveryStatus = CodeOf<typeof FulfillmentDataDeliveryStatus>;

export const PrizeNameType = codes(0, 1, 2);
export type PrizeNameType = CodeOf<typeof PrizeNameType>;

/**
 * The list starts at 1, so 0 is no valid value and its lookup gives `undefined`. In such a table a
 * truth test does tell a code from a missing value.
 */
export const ProgressivePrizeIncrementType = codes(1, 2);
export type ProgressivePrizeIncrementType = CodeOf<typeof ProgressivePrizeIncrementType>;

/**
 * 16 is left out between 15 and 17, and looking it up gives `undefined`. Don't close the gap by
 * renumbering: 17 to 20 are the backend's own numbers, and shifting them would attach received
 * values to the wrong entries.
 */
export const UserPrizeSource = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 17, 18, 19, 20);
export type UserPrizeSource = CodeOf<typeof UserPrizeSource>;
export {
  UserPrizeSource as UserPrizeBoxSource,
  UserPrizeSource as SourceEnum,
  UserPrizeSource as SourceRestrictionSource,
  UserPrizeSource as PrizeReconciliationViewModelUserPrizeSource,
};

/**
 * Each code here, 0 to 14, also exists in `UserPrizeSource`, so the compiler lets a value of this
 * type through as one, although the tables are unrelated.
 */
export const UserPrizeDrawTicketHistorySourceType = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14);
export type UserPrizeDrawTicketHistorySourceType = CodeOf<typeof UserPrizeDrawTicketHistorySourceType>;

export const PrizeDrawBannerType = codes(0, 1, 2, 3, 4);
export type PrizeDrawBannerType = CodeOf<typeof PrizeDrawBannerType>;
export {
  PrizeDrawBannerType as PrizeDrawDisplayDTOBannerType,
  PrizeDrawBannerType as PrizeDrawUserViewAggregateBannerType,
};

// Rewards

export const GeneralRewardType = codes(0, 1, 2, 3, 4, 5, 6);
export type GeneralRewardType = CodeOf<typeof GeneralRewardType>;

/**
 * Easily confused with `ExpandedConsecutiveDayRewardType`, which has one `Reward` less and is
 * another name for `ConsecutiveDayRewardType`. That table ends at 2, while this one goes on to 3.
 */
export const ExpandedConsecutiveDayRewardRewardType = codes(0, 1, 2, 3);
export type ExpandedConsecutiveDayRewardRewardType = CodeOf<typeof ExpandedConsecutiveDayRewardRewardType>;

export const ConsecutiveDayRewardType = codes(0, 1, 2);
export type ConsecutiveDayRewardType = CodeOf<typeof ConsecutiveDayRewardType>;
export {
  ConsecutiveDayRewardType as ExpandedConsecutiveDayRewardType,
  ConsecutiveDayRewardType as UserConsecutiveDaysHistoryType,
};

export const ConsecutiveDayRewardExpandedViewType = codes(0, 1, 2);
export type ConsecutiveDayRewardExpandedViewType = CodeOf<typeof ConsecutiveDayRewardExpandedViewType>;

export const IAARewardType = codes(0, 1, 2, 3, 4);
export type IAARewardType = CodeOf<typeof IAARewardType>;

export const UserReferralDTORewardType = codes(0, 1, 2, 3);
export type UserReferralDTORewardType = CodeOf<typeof UserReferralDTORewardType>;
export {
  UserReferralDTORewardType as UserReferralTypeReferrerRewardType,
  UserReferralDTORewardType as UserReferralTypeRefereeRewardType,
};

export const UserReferralSharePlatformTypeEnum = codes(0, 1, 2);
export type UserReferralSharePlatformTypeEnum = CodeOf<typeof UserReferralSharePlatformTypeEnum>;
export { UserReferralSharePlatformTypeEnum as UserReferralTypeSharePlatformType };

export const AchievementType = codes(0, 1, 2, 3, 4, 5, 6, 7, 8);
export type AchievementType = CodeOf<typeof AchievementType>;

export const AwardGroups = codes(0, 1, 2);
export type AwardGroups = CodeOf<typeof AwardGroups>;

// Cosmetics and boosts

export const CosmeticType = codes(0, 1, 2);
export type CosmeticType = CodeOf<typeof CosmeticType>;

/**
 * Codes go up in steps of 100, so a position in the list is not a code: the third entry is 200,
 * and `CosmeticRarity[2]` is `undefined`.
 */
export const CosmeticRarity = codes(0, 100, 200, 300, 400, 500, 600, 700);
export type CosmeticRarity = CodeOf<typeof CosmeticRarity>;

export const BoostEffectType = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11);
export type BoostEffectType = CodeOf<typeof BoostEffectType>;

export const BoostUsageType = codes(0, 1, 2, 3);
export type BoostUsageType = CodeOf<typeof BoostUsageType>;

// Competition

export const LeaderboardType = codes(1, 2, 3, 4, 5);
export type LeaderboardType = CodeOf<typeof LeaderboardType>;
export {
  LeaderboardType as ClearLeaderboardViewModelLeaderboardType,
  LeaderboardType as LeaderboardPrizeConfigLeaderboardType,
  LeaderboardType as UserLeaderboardHistoryLeaderboardType,
};

export const TimeFrame = codes(1, 2, 3);
export type TimeFrame = CodeOf<typeof TimeFrame>;
export {
  TimeFrame as ClearLeaderboardViewModelTimeFrame,
  TimeFrame as LeaderboardPrizeConfigTimeFrame,
  TimeFrame as UserLeaderboardHistoryTimeFrame,
};

export const LeaderboardFilterTypeEnum = codes(1, 2);
export type LeaderboardFilterTypeEnum = CodeOf<typeof LeaderboardFilterTypeEnum>;

/**
 * `LeaderboardFilterTypeEnum` also lists 1 and 2, but a code added to one of the two doesn't reach
 * the other.
 */
export const FilterType = codes(1, 2);
export type FilterType = CodeOf<typeof FilterType>;

export const LeagueLeaderboardResetType = codes(0, 1, 2, 3);
export type LeagueLeaderboardResetType = CodeOf<typeof LeagueLeaderboardResetType>;

/**
 * As long as `LeagueLeaderboardResetType` but shifted by one: 0 is valid only there and 4 only
 * here.
 */
export const LeagueLeaderboardBumpType = codes(1, 2, 3, 4);
export type LeagueLeaderboardBumpType = CodeOf<typeof LeagueLeaderboardBumpType>;

export const TournamentType = codes(0, 1, 2, 3, 4, 5, 6);
export type TournamentType = CodeOf<typeof TournamentType>;

// Store, currencies and transactions

export const UserCurrencyType = codes(0, 1, 2, 3, 4, 5);
export type UserCurrencyType = CodeOf<typeof UserCurrencyType>;
export {
  UserCurrencyType as CurrencyPriceCurrencyType,
  UserCurrencyType as CoursePricingDTOCurrencyTypeToBeConsumed,
  UserCurrencyType as PricingDTOCurrencyTypeToBeConsumed,
  UserCurrencyType as MultiplayerPricingDTOCurrencyTypeToBeConsumed,
};

/**
 * Codes run from 1 to 46, so 0 has no name. `UserPointsHistorySourceEnum` starts at 0 and ends at
 * 21. A number such as 5 is valid in both, so it has to be looked up in the table that belongs to
 * its field.
 */
export const CurrencyPriceSource = codes(
  1,
  2,
  3,
  4,
  5,
  6,
  7,
  8,
  9,
  10,
  11,
  12,
  13,
  14,
  15,
  16,
  17,
  18,
  19,
  20,
  21,
  22,
  23,
  24,
  25,
  26,
  27,
  28,
  29,
  30,
  31,
  32,
  33,
  34,
  35,
  36,
  37,
  38,
  39,
  40,
  41,
  42,
  43,
  44,
  45,
  46,
);
export type CurrencyPriceSource = CodeOf<typeof CurrencyPriceSource>;
export {
  CurrencyPriceSource as UserCurrencyHistorySourceEnum,
  CurrencyPriceSource as UserTrophyHistoryCurrencySourceEnum,
};

export const UserPointsHistorySourceEnum = codes(
  0,
  1,
  2,
  3,
  4,
  5,
  6,
  7,
  8,
  9,
  10,
  11,
  12,
  13,
  14,
  15,
  16,
  17,
  18,
  19,
  20,
  21,
);
export type UserPointsHistorySourceEnum = CodeOf<typeof UserPointsHistorySourceEnum>;

export const CurrencyValueSummaryType = codes(0, 1, 2, 3, 4);
export type CurrencyValueSummaryType = CodeOf<typeof CurrencyValueSummaryType>;

export const ProductType = codes(0, 1, 2);
export type ProductType = CodeOf<typeof ProductType>;
export {
  ProductType as ProductTransactionProductType,
  ProductType as PendingProductTransactionProductType,
  ProductType as FullTransactionDTOProductType,
};

export const ProductCategory = codes(0, 1, 2, 3, 4, 5);
export type ProductCategory = CodeOf<typeof ProductCategory>;

/**
 * Not to be mixed up with `ProductTransactionProductType`, which is `ProductType` with codes 0 to
 * 2. This table has only 0 and 1, and its longer name is `ProductTransactionTransactionType`.
 */
export const ProductTransactionType = codes(0, 1);
export type ProductTransactionType = CodeOf<typeof ProductTransactionType>;
export {
  ProductTransactionType as ProductTransactionTransactionType,
  ProductTransactionType as PendingProductTransactionTransactionType,
  ProductTransactionType as FullTransactionDTOTransactionType,
};

export const PendingProductTransactionTransactionStatus = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9);
export type PendingProductTransactionTransactionStatus = CodeOf<
  typeof PendingProductTransactionTransactionStatus
>;
export { PendingProductTransactionTransactionStatus as FullTransactionDTOTransactionStatus };

/**
 * `AppPlatform` holds the same codes, 0 to 2, in a table of its own. This one is re-exported for
 * products and transactions, the other for app versions and analytics events. Nothing ties their
 * codes together, so don't swap one for the other.
 */
export const Platform = codes(0, 1, 2);
export type Platform = CodeOf<typeof Platform>;
export {
  Platform as ProductPlatform,
  Platform as ProductTransactionTransactionPlatform,
  Platform as PendingProductTransactionTransactionPlatform,
  Platform as FullTransactionDTOTransactionPlatform,
};

export const SeasonPassType = codes(0, 1, 2, 3);
export type SeasonPassType = CodeOf<typeof SeasonPassType>;
export {
  SeasonPassType as ProductSeasonPassType,
  SeasonPassType as ProductTransactionSeasonPassType,
  SeasonPassType as PendingProductTransactionSeasonPassType,
  SeasonPassType as FullTransactionDTOSeasonPassType,
};

export const GetProductsDTOSuggestionType = codes(0, 1);
export type GetProductsDTOSuggestionType = CodeOf<typeof GetProductsDTOSuggestionType>;
export { GetProductsDTOSuggestionType as SuggestionType };

// Multiplayer

export const MultiplayerConfigMultiplayerType = codes(0, 1, 2, 3, 4, 5);
export type MultiplayerConfigMultiplayerType = CodeOf<typeof MultiplayerConfigMultiplayerType>;
export {
  MultiplayerConfigMultiplayerType as MultiplayerPricingRuleMultiplayerType,
  MultiplayerConfigMultiplayerType as CompletedMultiplayerSummaryDTOMultiplayerType,
  MultiplayerConfigMultiplayerType as AllowedMultiplayerTypes,
};

/**
 * The list goes from 0 straight to 2, so `MultiplayerConfigHoleCount[1]` is `undefined`. From
 * there on a position is one short of its code: index 1 holds 2 and index 17 holds 18.
 */
export const MultiplayerConfigHoleCount = codes(
  0,
  2,
  3,
  4,
  5,
  6,
  7,
  8,
  9,
  10,
  11,
  12,
  13,
  14,
  15,
  16,
  17,
  18,
);
export type MultiplayerConfigHoleCount = CodeOf<typeof MultiplayerConfigHoleCount>;
export {
  MultiplayerConfigHoleCount as MultiplayerPricingRuleHoleCount,
  MultiplayerConfigHoleCount as AllowedMultiplayerHoleCounts,
};

/**
 * The type is `0 | 2`, so a count computed as a plain `number` must be narrowed before it can be
 * assigned.
 */
export const MultiplayerConfigUserCount = codes(0, 2);
export type MultiplayerConfigUserCount = CodeOf<typeof MultiplayerConfigUserCount>;
export { MultiplayerConfigUserCount as MultiplayerPricingRuleUserCount };

export const MultiplayerMatchStatus = codes(0, 1, 2, 3, 4, 5, 6, 7);
export type MultiplayerMatchStatus = CodeOf<typeof MultiplayerMatchStatus>;
export { MultiplayerMatchStatus as MultiplayerMatchDTOStatus };

/**
 * The codes match `PuttResultResultType`, 0 to 6, but aren't shared with it: a result meant for
 * both has to be added in both calls. The same goes for the message types, which run from 0 to 23
 * in each.
 */
export const MultiplayerHoleResultResultType = codes(0, 1, 2, 3, 4, 5, 6);
export type MultiplayerHoleResultResultType = CodeOf<typeof MultiplayerHoleResultResultType>;

export const MultiplayerHoleResultResultMessageType = codes(
  0,
  1,
  2,
  3,
  4,
  5,
  6,
  7,
  8,
  9,
  10,
  11,
  12,
  13,
  14,
  15,
  16,
  17,
  18,
  19,
  20,
  21,
  22,
  23,
);
export type MultiplayerHoleResultResultMessageType = CodeOf<typeof MultiplayerHoleResultResultMessageType>;

// Chat and predictions

export const ChatMessageType = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10);
export type ChatMessageType = CodeOf<typeof ChatMessageType>;
export {
  ChatMessageType as ChatMessageMessageType,
  ChatMessageType as ChatMessageInBoundDTOMessageType,
  ChatMessageType as ChatMessageOutBoundViewMessageType,
};

/**
 * Numbered on its own from 1 to 6. `ChatMessageType` contains the same numbers, so passing a
 * predefined message's code as a message type compiles without complaint.
 */
export const PredefinedChatMessageType = codes(1, 2, 3, 4, 5, 6);
export type PredefinedChatMessageType = CodeOf<typeof PredefinedChatMessageType>;

export const ChatGiftAnimationType = codes(0, 1, 2, 3, 4, 5);
export type ChatGiftAnimationType = CodeOf<typeof ChatGiftAnimationType>;
export { ChatGiftAnimationType as ChatGiftMessageViewAnimationType };

export const ChatGiftAnimationPosition = codes(0, 1, 2, 3, 4);
export type ChatGiftAnimationPosition = CodeOf<typeof ChatGiftAnimationPosition>;
export { ChatGiftAnimationPosition as ChatGiftMessageViewAnimationPosition };

export const UserChatBanDtoReason = codes(0, 1);
export type UserChatBanDtoReason = CodeOf<typeof UserChatBanDtoReason>;

export const PredictionType = codes(0, 1);
export type PredictionType = CodeOf<typeof PredictionType>;
export {
  PredictionType as PredictionConfigPredictionType,
  PredictionType as PredictionDataPredictionType,
  PredictionType as PredictionSummaryDTOPredictionType,
  PredictionType as MakePredictionDataPredictionType,
};

export const PredictionOutcomeInfoPredictedOutcome = codes(0, 1, 2, 3);
export type PredictionOutcomeInfoPredictedOutcome = CodeOf<typeof PredictionOutcomeInfoPredictedOutcome>;
/**
 * Predicted and resulting outcomes share one table, so a value from either side can be compared
 * with the other directly.
 */
export {
  PredictionOutcomeInfoPredictedOutcome as PossibleOutcomes,
  PredictionOutcomeInfoPredictedOutcome as PredictionResultOutcome,
  PredictionOutcomeInfoPredictedOutcome as PredictionResultDTOOutcome,
  PredictionOutcomeInfoPredictedOutcome as PredictionWinnerDTOOutcome,
  PredictionOutcomeInfoPredictedOutcome as UserPredictionPredictedOutcome,
  PredictionOutcomeInfoPredictedOutcome as UserPredictionDTOPredictedOutcome,
};

// Notifications, platforms, users and others

export const NotificationType = codes(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17);
export type NotificationType = CodeOf<typeof NotificationType>;
export { NotificationType as PushNotificationTemplateNotificationType };

export const NotificationChannel = codes(0, 1, 2, 3);
export type NotificationChannel = CodeOf<typeof NotificationChannel>;
export { NotificationChannel as Channel };

export const PushNotificationContentPushNotificationsClientType = codes(0, 1, 2);
export type PushNotificationContentPushNotificationsClientType = CodeOf<
  typeof PushNotificationContentPushNotificationsClientType
>;

export const AppPlatform = codes(0, 1, 2);
export type AppPlatform = CodeOf<typeof AppPlatform>;
export { AppPlatform as AppVersionAppPlatform, AppPlatform as IncomingAnalyticsEventDTOAppPlatform };

/**
 * These are consecutive numbers, not bit masks: `3 & 1` is nonzero although 3 is a code of its
 * own. Test for a flag by equality, and keep several flags as a list rather than a sum.
 */
export const UserFlags = codes(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13);
export type UserFlags = CodeOf<typeof UserFlags>;
export { UserFlags as Anonymous };

export const UserRelatedIdSource = codes(0, 1, 2, 3, 4, 5);
export type UserRelatedIdSource = CodeOf<typeof UserRelatedIdSource>;
export { UserRelatedIdSource as UserRelatedIdSources };

export const MediaGiftKeyMediaSource = codes(0, 1, 2, 3, 4, 5);
export type MediaGiftKeyMediaSource = CodeOf<typeof MediaGiftKeyMediaSource>;

export const ExternalLinkType = codes(0, 1);
export type ExternalLinkType = CodeOf<typeof ExternalLinkType>;

export const Status = codes(0, 1, 2, 3, 4);
export type Status = CodeOf<typeof Status>;

/**
 * `Type` and `Types` are two tables a single letter apart: 2 is a code of `Types` alone, and its
 * lookup here gives `undefined`.
 */
export const Type = codes(0, 1);
export type Type = CodeOf<typeof Type>;

export const Types = codes(0, 1, 2);
export type Types = CodeOf<typeof Types>;

export const EventType = codes(0, 1, 2, 3, 4, 5);
export type EventType = CodeOf<typeof EventType>;
