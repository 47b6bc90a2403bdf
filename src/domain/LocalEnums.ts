/*
 * Gives the backend's numbered enum members readable names, so that client code compares with a
 * word instead of an underscore and a number. The tables take their codes from BackendEnums,
 * except for the two direction tables, an obsolete prize table and the app names, which hold
 * literals. Every table is exported with a type of the same name; TypeScript keeps values and
 * types in separate namespaces, so one import brings both. The compiler checks that a member such
 * as RoundType._2 exists, but not that the name beside it fits: two swapped numbers would still
 * compile.
 */
import {
  AppConfigWatchCamProviderType,
  AppPlatform,
  BoostUsageType,
  CancelRoundReasonEnum,
  ChatGiftAnimationPosition,
  ChatGiftAnimationType,
  ChatMessageType,
  ControlsConfigControlsType,
  CosmeticType,
  CourseAttributes,
  CourseStatus,
  CourseTicketTicketType,
  ExpandedConsecutiveDayRewardRewardType,
  ExtendRoundContinueDTOExtensionReason,
  GeneralRewardType,
  GetProductsDTOSuggestionType,
  HoleMetadataDTORobotType,
  IAARewardType,
  LeaderboardFilterTypeEnum,
  LeaderboardType,
  LeagueLeaderboardResetType,
  MediaProviderClientChannelConnectionState,
  MediaProviderClientChannelMediaMode,
  MultiplayerConfigHoleCount,
  MultiplayerConfigMultiplayerType,
  MultiplayerConfigUserCount,
  MultiplayerMatchStatus,
  NotificationType,
  PendingProductTransactionTransactionStatus,
  PlayingStatusChangeReason,
  PredefinedChatMessageType,
  PredictionOutcomeInfoPredictedOutcome,
  PredictionType,
  PrizeDrawDisplayDTOBannerType,
  PrizeFulfillmentType,
  PrizeType,
  ProductTransactionType,
  ProductType,
  PuttResultResultType,
  PuttRobotStatus,
  RobotViewerType,
  RoundType,
  TimeBonusType,
  TimeFrame,
  UserChatBanDtoReason,
  UserCurrencyType,
  UserPrizeSource,
  UserTutorialEnum,
} from './BackendEnums';
import { type CodeOf, named } from './named';

// Readable names for the backend's codes. Some codes have none and mean nothing to the client.

export const RoundTypeLocal = named({ Unknown: RoundType._0, Solo: RoundType._1, Multiplayer: RoundType._2 });
/**
 * Derived from the table rather than written out, so a name added to or removed from the table
 * changes the type with it. The tables below repeat this pairing.
 */
export type RoundTypeLocal = CodeOf<typeof RoundTypeLocal>;

/**
 * AutoCancelFirstHole is _1, AutoCancelFirstHoleQueue _11 and AutoCancelMidRound _12, so a test
 * for one automatic cancellation misses the other two.
 */
export const CancelRoundReasonEnumLocal = named({
  Unknown: CancelRoundReasonEnum._0,
  AutoCancelFirstHole: CancelRoundReasonEnum._1,
  GameMenuCancel: CancelRoundReasonEnum._2,
  ClientRoundInterrupted: CancelRoundReasonEnum._3,
  UserRoundsController: CancelRoundReasonEnum._4,
  ErrorStarting: CancelRoundReasonEnum._5,
  CouldntAddRobotToGroup: CancelRoundReasonEnum._6,
  RobotError: CancelRoundReasonEnum._7,
  CouldntStartTimeout: CancelRoundReasonEnum._8,
  CouldntPay: CancelRoundReasonEnum._9,
  WatchCamQueueUserCancel: CancelRoundReasonEnum._10,
  AutoCancelFirstHoleQueue: CancelRoundReasonEnum._11,
  AutoCancelMidRound: CancelRoundReasonEnum._12,
  OpponentResigned: CancelRoundReasonEnum._13,
  AdminCancelled: CancelRoundReasonEnum._14,
});
export type CancelRoundReasonEnumLocal = CodeOf<typeof CancelRoundReasonEnumLocal>;

export const ExtendRoundContinueDTOExtensionReasonLocal = named({
  Unknown: ExtendRoundContinueDTOExtensionReason._0,
  TokenPurchase: ExtendRoundContinueDTOExtensionReason._1,
  UsernameSelect: ExtendRoundContinueDTOExtensionReason._2,
});
export type ExtendRoundContinueDTOExtensionReasonLocal = CodeOf<
  typeof ExtendRoundContinueDTOExtensionReasonLocal
>;

/**
 * Queue movement has two codes. Code that reacts to either kind of queue has to test for both _2
 * and _3.
 */
export const PlayingStatusChangeReasonLocal = named({
  Unknown: PlayingStatusChangeReason._0,
  RobotStatusChange: PlayingStatusChangeReason._1,
  GenericQueueChange: PlayingStatusChangeReason._2,
  PriorityQueueChange: PlayingStatusChangeReason._3,
});
export type PlayingStatusChangeReasonLocal = CodeOf<typeof PlayingStatusChangeReasonLocal>;

/**
 * None has a code of its own beside Unknown. A check against Unknown alone lets None through as if
 * it were Linear or Parametric.
 */
export const TimeBonusTypeLocal = named({
  Unknown: TimeBonusType._0,
  None: TimeBonusType._1,
  Linear: TimeBonusType._2,
  Parametric: TimeBonusType._3,
});
export type TimeBonusTypeLocal = CodeOf<typeof TimeBonusTypeLocal>;

/**
 * TimedOut (_4) and RobotTimedOut (_5) are separate results, and a check for one doesn't cover the
 * other. Miss is _1 here but _3 in PredictionOutcomeTypeLocal, so codes of the two tables must not
 * be compared directly.
 */
export const PuttResultTypeLocal = named({
  Unknown: PuttResultResultType._0,
  Miss: PuttResultResultType._1,
  OutOfBounds: PuttResultResultType._2,
  SwitchTriggered: PuttResultResultType._3,
  TimedOut: PuttResultResultType._4,
  RobotTimedOut: PuttResultResultType._5,
});
export type PuttResultTypeLocal = CodeOf<typeof PuttResultTypeLocal>;

/**
 * There is no Unknown here: _0 is Ready, so falling back to _0 for a missing status would report a
 * robot as ready. The numbers are no scale either, since Offline (_7) and FatalError (_8) lie
 * between Rebooting and Calibrating. Compare by name, not with less-than or greater-than.
 */
export const PuttRobotStatusEnum = named({
  Ready: PuttRobotStatus._0,
  InUse: PuttRobotStatus._1,
  SetNewBall: PuttRobotStatus._2,
  Reset: PuttRobotStatus._3,
  ReturnToHome: PuttRobotStatus._4,
  AwaitingHeartbeat: PuttRobotStatus._5,
  Rebooting: PuttRobotStatus._6,
  Offline: PuttRobotStatus._7,
  FatalError: PuttRobotStatus._8,
  Calibrating: PuttRobotStatus._9,
  Online: PuttRobotStatus._10,
});
export type PuttRobotStatusEnum = CodeOf<typeof PuttRobotStatusEnum>;

export const RobotTypeLocal = named({
  Unknown: HoleMetadataDTORobotType._0,
  Putter: HoleMetadataDTORobotType._1,
  Cannon: HoleMetadataDTORobotType._2,
  BalloonPopper: HoleMetadataDTORobotType._3,
});
export type RobotTypeLocal = CodeOf<typeof RobotTypeLocal>;

export const RobotViewerTypeLocal = named({
  Unknown: RobotViewerType._0,
  Hidden: RobotViewerType._1,
  Spectating: RobotViewerType._2,
  PlayView: RobotViewerType._3,
});
export type RobotViewerTypeLocal = CodeOf<typeof RobotViewerTypeLocal>;

/**
 * PowerMeterCrescentDownDisabled (_9) is a control type of its own and not a flag on
 * PowerMeterCrescent (_4), so code meant for both crescents has to name both.
 */
export const ControlsTypeLocal = named({
  Unknown: ControlsConfigControlsType._0,
  Circle: ControlsConfigControlsType._1,
  Crosshairs: ControlsConfigControlsType._2,
  AimLine: ControlsConfigControlsType._3,
  PowerMeterCrescent: ControlsConfigControlsType._4,
  DirectionPad: ControlsConfigControlsType._5,
  Dot: ControlsConfigControlsType._6,
  LeftRightArrows: ControlsConfigControlsType._7,
  PushButton: ControlsConfigControlsType._8,
  PowerMeterCrescentDownDisabled: ControlsConfigControlsType._9,
});
export type ControlsTypeLocal = CodeOf<typeof ControlsTypeLocal>;

/**
 * The unknown mode sits at _99, because _0 already stands for VideoOnly. A default of _0 would
 * select a real mode.
 */
export const MediaProviderMediaModeLocal = named({
  VideoOnly: MediaProviderClientChannelMediaMode._0,
  AudioOnly: MediaProviderClientChannelMediaMode._1,
  Mixed: MediaProviderClientChannelMediaMode._2,
  Unknown: MediaProviderClientChannelMediaMode._99,
});
export type MediaProviderMediaModeLocal = CodeOf<typeof MediaProviderMediaModeLocal>;

export const MediaProviderConnectionStateLocal = named({
  Unknown: MediaProviderClientChannelConnectionState._0,
  Connect: MediaProviderClientChannelConnectionState._1,
  Preconnect: MediaProviderClientChannelConnectionState._2,
});
export type MediaProviderConnectionStateLocal = CodeOf<typeof MediaProviderConnectionStateLocal>;

export const WatchCamProviderTypeLocal = named({
  WebRTC: AppConfigWatchCamProviderType._0,
  RTMP: AppConfigWatchCamProviderType._1,
});
export type WatchCamProviderTypeLocal = CodeOf<typeof WatchCamProviderTypeLocal>;

/**
 * A test for "not Closed" also lets through a code that has no name here, whereas a test for Open
 * doesn't.
 */
export const CourseStatusEnum = named({ Closed: CourseStatus._0, Open: CourseStatus._1 });
export type CourseStatusEnum = CodeOf<typeof CourseStatusEnum>;

/**
 * ResultScreenParams carries these as a list, so a course can have several at once and a check
 * looks for membership, not equality. Multiplayer (_15) and MultiplayerOnly (_16) are separate
 * entries; nothing here makes one imply the other.
 */
export const CourseAttributesLocal = named({
  Unknown: CourseAttributes._0,
  Beginner: CourseAttributes._1,
  Champions: CourseAttributes._2,
  Updated: CourseAttributes._3,
  InstantWin: CourseAttributes._4,
  Survival: CourseAttributes._5,
  Showdown: CourseAttributes._6,
  ProAm: CourseAttributes._7,
  PrizeDraw: CourseAttributes._8,
  Tournament: CourseAttributes._9,
  LiveEvent: CourseAttributes._10,
  BoostedPrize: CourseAttributes._11,
  BallBonusEvent: CourseAttributes._12,
  LimitedTime: CourseAttributes._13,
  Practice: CourseAttributes._14,
  Multiplayer: CourseAttributes._15,
  MultiplayerOnly: CourseAttributes._16,
  Cash: CourseAttributes._17,
  Promo: CourseAttributes._18,
});
export type CourseAttributesLocal = CodeOf<typeof CourseAttributesLocal>;

export const CourseTicketTypeLocal = named({
  Unknown: CourseTicketTicketType._0,
  Course: CourseTicketTicketType._1,
  FreePlay: CourseTicketTicketType._2,
  Access: CourseTicketTicketType._3,
  Multiplayer: CourseTicketTicketType._4,
});
export type CourseTicketTypeLocal = CodeOf<typeof CourseTicketTypeLocal>;

export const UserTutorialEnumLocal = named({
  Unknown: UserTutorialEnum._0,
  PrizeDraw: UserTutorialEnum._1,
  Gameplay: UserTutorialEnum._2,
});
export type UserTutorialEnumLocal = CodeOf<typeof UserTutorialEnumLocal>;

/**
 * Client-side values, not backend codes. The signs make opposite directions negations of each
 * other: minus Left (-1) is Right (1), and None adds nothing to a sum.
 */
export const AimingDirection = named({ Left: -1, None: 0, Right: 1 });
export type AimingDirection = CodeOf<typeof AimingDirection>;

/**
 * Shares its three numbers with AimingDirection, so at run time More and Right are both 1. A bare
 * number doesn't tell which of the two it belongs to.
 */
export const ForceDirection = named({ More: 1, None: 0, Less: -1 });
export type ForceDirection = CodeOf<typeof ForceDirection>;

/**
 * The kinds run from _0 to _14, then Placeholder stands far off at _404, so a loop over a range of
 * codes would miss it. CourseTicket (_5) and DynamicCourseTicket (_8) are two kinds, each to be
 * tested by name.
 */
export const PrizeTypeLocal = named({
  Unknown: PrizeType._0,
  Physical: PrizeType._1,
  GiftCard: PrizeType._2,
  Points: PrizeType._3,
  Currency: PrizeType._4,
  CourseTicket: PrizeType._5,
  PrizeDrawTicket: PrizeType._6,
  PrizeBox: PrizeType._7,
  DynamicCourseTicket: PrizeType._8,
  Badge: PrizeType._9,
  Boost: PrizeType._10,
  FreePlay: PrizeType._11,
  Trophies: PrizeType._12,
  LeagueSkip: PrizeType._13,
  Cosmetic: PrizeType._14,
  Placeholder: PrizeType._404,
});
export type PrizeTypeLocal = CodeOf<typeof PrizeTypeLocal>;

/**
 * The numbers jump from _9 to _11 and from _15 to _17. Don't close the gaps by renumbering:
 * LeaderboardPrize has to stay tied to _11, or prizes would appear under the wrong source.
 */
export const UserPrizeSourceLocal = named({
  Unknown: UserPrizeSource._0,
  TournamentPrize: UserPrizeSource._1,
  InstantWinPrize: UserPrizeSource._2,
  Redemption: UserPrizeSource._3,
  PrizeDrawPrize: UserPrizeSource._4,
  PrizeBoxPrize: UserPrizeSource._5,
  DailyPlayStreak: UserPrizeSource._6,
  UserTutorial: UserPrizeSource._7,
  ManualAward: UserPrizeSource._8,
  PrizeDrawParticipationPrize: UserPrizeSource._9,
  LeaderboardPrize: UserPrizeSource._11,
  ProductTransaction: UserPrizeSource._12,
  LevelProgression: UserPrizeSource._13,
  Achievement: UserPrizeSource._14,
  LeaguePrize: UserPrizeSource._15,
  MultiplayerMatchPrize: UserPrizeSource._17,
  InAppAd: UserPrizeSource._18,
});
export type UserPrizeSourceLocal = CodeOf<typeof UserPrizeSourceLocal>;

/**
 * Starts at _1 with no Unknown, so a value outside these four matches no name and needs a default
 * branch in a switch.
 */
export const PrizeFulfillmentTypeLocal = named({
  Email: PrizeFulfillmentType._1,
  Mail: PrizeFulfillmentType._2,
  InApp: PrizeFulfillmentType._3,
  Automatic: PrizeFulfillmentType._4,
});
export type PrizeFulfillmentTypeLocal = CodeOf<typeof PrizeFulfillmentTypeLocal>;

export const PrizeDrawBannerTypeLocal = named({
  NoBanner: PrizeDrawDisplayDTOBannerType._0,
  New: PrizeDrawDisplayDTOBannerType._1,
  EndsSoon: PrizeDrawDisplayDTOBannerType._2,
  BigPrize: PrizeDrawDisplayDTOBannerType._3,
  Special: PrizeDrawDisplayDTOBannerType._4,
});
export type PrizeDrawBannerTypeLocal = CodeOf<typeof PrizeDrawBannerTypeLocal>;

export const GeneralRewardTypeEnum = named({
  Unknown: GeneralRewardType._0,
  RegisterUsername: GeneralRewardType._1,
  RegisterEmail: GeneralRewardType._2,
  CompletedFirstRound: GeneralRewardType._3,
  SharedReplay: GeneralRewardType._4,
});
export type GeneralRewardTypeEnum = CodeOf<typeof GeneralRewardTypeEnum>;

/**
 * NoAward comes last, at _2, while _0 stands for FreePlays. Reading the lowest code as "nothing
 * won" would drop a free-play reward.
 */
export const ConsecutiveDayRewardRewardTypeEnum = named({
  FreePlays: ExpandedConsecutiveDayRewardRewardType._0,
  Tokens: ExpandedConsecutiveDayRewardRewardType._1,
  NoAward: ExpandedConsecutiveDayRewardRewardType._2,
});
export type ConsecutiveDayRewardRewardTypeEnum = CodeOf<typeof ConsecutiveDayRewardRewardTypeEnum>;

export const IAARewardTypeLocal = named({
  Unknown: IAARewardType._0,
  RoundContinue: IAARewardType._1,
  DailyReward: IAARewardType._2,
  GetFreePlays: IAARewardType._3,
  GetTokens: IAARewardType._4,
});
export type IAARewardTypeLocal = CodeOf<typeof IAARewardTypeLocal>;

export const CosmeticTypeLocal = named({
  Unknown: CosmeticType._0,
  AvatarImage: CosmeticType._1,
  TextEffect: CosmeticType._2,
});
export type CosmeticTypeLocal = CodeOf<typeof CosmeticTypeLocal>;

/**
 * Hybrid is a code of its own, so a check for Timespan or LimitedUses doesn't match it.
 */
export const BoostUsageTypeLocal = named({
  Unknown: BoostUsageType._0,
  Timespan: BoostUsageType._1,
  LimitedUses: BoostUsageType._2,
  Hybrid: BoostUsageType._3,
});
export type BoostUsageTypeLocal = CodeOf<typeof BoostUsageTypeLocal>;

/**
 * Hole-in-ones appear twice, overall as _3 and per course as _5, so choose the ranking by its full
 * name.
 */
export const LeaderboardTypeLocal = named({
  ConsecutiveDays: LeaderboardType._1,
  UserPoints: LeaderboardType._2,
  HoleInOnes: LeaderboardType._3,
  CourseInstantWins: LeaderboardType._4,
  CourseHoleInOnes: LeaderboardType._5,
});
export type LeaderboardTypeLocal = CodeOf<typeof LeaderboardTypeLocal>;

export const TimeFrameEnumLocal = named({
  Weekly: TimeFrame._1,
  Monthly: TimeFrame._2,
  AllTime: TimeFrame._3,
});
export type TimeFrameEnumLocal = CodeOf<typeof TimeFrameEnumLocal>;

export const LeaderboardFilterTypeEnumLocal = named({
  Global: LeaderboardFilterTypeEnum._1,
  Friends: LeaderboardFilterTypeEnum._2,
});
export type LeaderboardFilterTypeEnumLocal = CodeOf<typeof LeaderboardFilterTypeEnumLocal>;

/**
 * From _1 to _3 the outcomes go from best to worst, but Unknown comes before Promoted, so a check
 * that relies on the order has to exclude it first.
 */
export const LeagueLeaderboardResetTypeLocal = named({
  Unknown: LeagueLeaderboardResetType._0,
  Promoted: LeagueLeaderboardResetType._1,
  StayedTheSame: LeagueLeaderboardResetType._2,
  Demoted: LeagueLeaderboardResetType._3,
});
export type LeagueLeaderboardResetTypeLocal = CodeOf<typeof LeagueLeaderboardResetTypeLocal>;

/**
 * Literals in an order of their own: GiftCard is 0 here and PrizeType._2 in PrizeTypeLocal, Points
 * is 1 against _3, and Unknown closes the table at 6. A code read through the wrong table would
 * name another prize.
 */
export const OBSOLETE_TournamentPrizeTypeEnumLocal = named({
  GiftCard: 0,
  Points: 1,
  Prize: 2,
  CourseTicket: 3,
  Currency: 4,
  PrizeDrawTicket: 5,
  Unknown: 6,
});
export type OBSOLETE_TournamentPrizeTypeEnumLocal = CodeOf<typeof OBSOLETE_TournamentPrizeTypeEnumLocal>;

/**
 * Unknown stands in the middle, at _2, between Tokens and CourseTickets. Neither the first nor the
 * last code can serve as a fallback, and _0 would mean free plays.
 */
export const UserCurrencyTypeLocal = named({
  FreePlays: UserCurrencyType._0,
  Tokens: UserCurrencyType._1,
  Unknown: UserCurrencyType._2,
  CourseTickets: UserCurrencyType._3,
});
export type UserCurrencyTypeLocal = CodeOf<typeof UserCurrencyTypeLocal>;

export const ProductTypeLocal = named({ Currency: ProductType._0, Prize: ProductType._1 });
export type ProductTypeLocal = CodeOf<typeof ProductTypeLocal>;

export const ProductTransactionTypeLocal = named({
  InAppPurchase: ProductTransactionType._0,
  Free: ProductTransactionType._1,
});
export type ProductTransactionTypeLocal = CodeOf<typeof ProductTransactionTypeLocal>;
/**
 * The same table and type under a second name: an export specifier carries both meanings, so
 * importers of either name compare identical values.
 */
export { ProductTransactionTypeLocal as ProductTransactionTypeEnum };

/**
 * VerifiedSuccess (_2) and VerifiedButFailedToFinalize (_6) are distinct, so an equality test for
 * success leaves out a purchase that was verified but not finalized. CouldNotVerify (_5) is
 * likewise kept apart from VerifiedFailed (_3).
 */
export const PendingProductTransactionStatusLocal = named({
  Pending: PendingProductTransactionTransactionStatus._0,
  Verifying: PendingProductTransactionTransactionStatus._1,
  VerifiedSuccess: PendingProductTransactionTransactionStatus._2,
  VerifiedFailed: PendingProductTransactionTransactionStatus._3,
  VerifiedFraud: PendingProductTransactionTransactionStatus._4,
  CouldNotVerify: PendingProductTransactionTransactionStatus._5,
  VerifiedButFailedToFinalize: PendingProductTransactionTransactionStatus._6,
});
export type PendingProductTransactionStatusLocal = CodeOf<typeof PendingProductTransactionStatusLocal>;

export const GetProductsDTOSuggestionTypeLocal = named({
  Unknown: GetProductsDTOSuggestionType._0,
  ClosestForRequestedTokens: GetProductsDTOSuggestionType._1,
});
export type GetProductsDTOSuggestionTypeLocal = CodeOf<typeof GetProductsDTOSuggestionTypeLocal>;

export const MultiplayerTypeLocal = named({
  Unknown: MultiplayerConfigMultiplayerType._0,
  PvP: MultiplayerConfigMultiplayerType._1,
  Friend: MultiplayerConfigMultiplayerType._2,
  Special: MultiplayerConfigMultiplayerType._3,
});
export type MultiplayerTypeLocal = CodeOf<typeof MultiplayerTypeLocal>;

/**
 * The numbers follow the count of holes, Two at _2 and Four at _4, so _1 and _3 have no name here.
 * A new length takes the backend member for its count, not the next number in line.
 */
export const HoleCountEnumLocal = named({
  Unknown: MultiplayerConfigHoleCount._0,
  Two: MultiplayerConfigHoleCount._2,
  Four: MultiplayerConfigHoleCount._4,
});
export type HoleCountEnumLocal = CodeOf<typeof HoleCountEnumLocal>;

export const MultiplayerConfigUserCountLocal = named({
  Unkown: MultiplayerConfigUserCount._0,
  TwoPlayers: MultiplayerConfigUserCount._2,
});
export type MultiplayerConfigUserCountLocal = CodeOf<typeof MultiplayerConfigUserCountLocal>;

/**
 * MatchedOnly (_6) and PlayedOnly (_7) come after Completed (_5), so a greater-or-equal comparison
 * with Completed would take them in as well.
 */
export const MultiplayerMatchStatusLocal = named({
  Unknown: MultiplayerMatchStatus._0,
  FindingOpponents: MultiplayerMatchStatus._1,
  WaitingForHoles: MultiplayerMatchStatus._2,
  Queued: MultiplayerMatchStatus._3,
  Playing: MultiplayerMatchStatus._4,
  Completed: MultiplayerMatchStatus._5,
  MatchedOnly: MultiplayerMatchStatus._6,
  PlayedOnly: MultiplayerMatchStatus._7,
});
export type MultiplayerMatchStatusLocal = CodeOf<typeof MultiplayerMatchStatusLocal>;

export const ChatMessageTypeLocal = named({
  Unknown: ChatMessageType._0,
  RawMsg: ChatMessageType._1,
  PredefinedMsg: ChatMessageType._2,
  GiftMsg: ChatMessageType._3,
  AutomatedMsg: ChatMessageType._4,
});
export type ChatMessageTypeLocal = CodeOf<typeof ChatMessageTypeLocal>;

/**
 * Other is a code the backend sends, _6, and not a catch-all: a code without a name here doesn't
 * equal it and needs its own default.
 */
export const PredefinedChatMessageTypeLocal = named({
  Text: PredefinedChatMessageType._1,
  Image: PredefinedChatMessageType._2,
  Lottie: PredefinedChatMessageType._3,
  Svg: PredefinedChatMessageType._4,
  Gif: PredefinedChatMessageType._5,
  Other: PredefinedChatMessageType._6,
});
export type PredefinedChatMessageTypeLocal = CodeOf<typeof PredefinedChatMessageTypeLocal>;

/**
 * The generic animations are four codes, so a test for "generic" has to cover _2 to _5.
 */
export const ChatGiftAnimationTypeLocal = named({
  Unknown: ChatGiftAnimationType._0,
  Specific: ChatGiftAnimationType._1,
  GenericA: ChatGiftAnimationType._2,
  GenericB: ChatGiftAnimationType._3,
  GenericC: ChatGiftAnimationType._4,
  GenericD: ChatGiftAnimationType._5,
});
export type ChatGiftAnimationTypeLocal = CodeOf<typeof ChatGiftAnimationTypeLocal>;

/**
 * Random names no fixed place, so layout code needs a branch that picks one.
 */
export const ChatGiftAnimationPositionLocal = named({
  Left: ChatGiftAnimationPosition._0,
  Middle: ChatGiftAnimationPosition._1,
  Right: ChatGiftAnimationPosition._2,
  CenterLarge: ChatGiftAnimationPosition._3,
  Random: ChatGiftAnimationPosition._4,
});
export type ChatGiftAnimationPositionLocal = CodeOf<typeof ChatGiftAnimationPositionLocal>;

export const UserChatBanDtoReasonLocal = named({
  AutoBan: UserChatBanDtoReason._0,
  ManualBan: UserChatBanDtoReason._1,
});
export type UserChatBanDtoReasonLocal = CodeOf<typeof UserChatBanDtoReasonLocal>;

/**
 * Make is _1 here but _2 in PredictionOutcomeTypeLocal, where Cancel takes _1. Translate by name
 * when going from one to the other.
 */
export const PredictionTypeLocal = named({ Unknown: PredictionType._0, Make: PredictionType._1 });
export type PredictionTypeLocal = CodeOf<typeof PredictionTypeLocal>;

export const PredictionOutcomeTypeLocal = named({
  Unknown: PredictionOutcomeInfoPredictedOutcome._0,
  Cancel: PredictionOutcomeInfoPredictedOutcome._1,
  Make: PredictionOutcomeInfoPredictedOutcome._2,
  Miss: PredictionOutcomeInfoPredictedOutcome._3,
});
export type PredictionOutcomeTypeLocal = CodeOf<typeof PredictionOutcomeTypeLocal>;

/**
 * WinnerNotification (_2), PointsWinnerNotification (_3) and InstantWin (_6) are three codes, so a
 * handler for winnings has to list the ones it means.
 */
export const NotificationTypeLocal = named({
  Unknown: NotificationType._0,
  InAppMessage: NotificationType._1,
  WinnerNotification: NotificationType._2,
  PointsWinnerNotification: NotificationType._3,
  CourseAvailableNotification: NotificationType._4,
  ConsecutiveDays: NotificationType._5,
  InstantWin: NotificationType._6,
  InAppPurchase: NotificationType._7,
  UserReferralNotification: NotificationType._8,
  DailyPlayStreakIncreased: NotificationType._9,
  DailyPlayStreakReminder: NotificationType._10,
  TournamentLeaderboardChanged: NotificationType._11,
  NewBadge: NotificationType._12,
  Achievement: NotificationType._13,
  LeagueEnd: NotificationType._14,
  NewCosmetic: NotificationType._15,
});
export type NotificationTypeLocal = CodeOf<typeof NotificationTypeLocal>;

export const AppPlatformLocal = named({
  Unknown: AppPlatform._0,
  iOS: AppPlatform._1,
  Android: AppPlatform._2,
});
export type AppPlatformLocal = CodeOf<typeof AppPlatformLocal>;

/** The apps that share the backend; their names travel as text. */
export const AppName = { VurezoVozo: 'VurezoVozo', Quorvi: 'Quorvi', QMX: 'QMX' } as const;
/**
 * Taken from the keys, which also fits the values because each key is spelled like its text. An
 * entry whose text differed from its key would need the type built from the values, as PagerRoutes
 * does it.
 */
export type AppName = keyof typeof AppName;
