/*
 * Names the app's screens, modals and result pages and fixes which parameters each screen takes.
 * RouteParams is the central map from screen name to parameters; TAB_SCREENS says which screens
 * lie in which tab, and the helper types combine the two, so that a jump into a tab is checked
 * down to the parameters of the screen inside it. A new screen needs its name in NavScreenKeys and
 * an entry in RouteParams, and also a place in TAB_SCREENS if it is to be reached through a tab.
 */
import type { CourseAttributes, ProductType, UserCurrencyType } from './BackendEnums';
import type { Course, CourseAggregateView, HoleMetadataDTO } from './records/course';
import type { MultiplayerMatchDTO } from './records/multiplayer';
import type { PurchasablePrize } from './records/prize';
import type { RoundAggregate, UserProgression } from './records/round';
import type { Tournament } from './records/tournament';
import type { Country, UserDisplay } from './records/user';

/**
 * Each key is spelled exactly like its value, and the type below relies on that: it is built from
 * the keys but also describes the values. Without "as const" the values would widen to string and
 * no longer fit as screen names.
 */
export const NavScreenKeys = {
  AuthLoading: 'AuthLoading',
  AppNavigator: 'AppNavigator',
  HomeTabScreen: 'HomeTabScreen',
  PlayTab: 'PlayTab',
  CourseSelect: 'CourseSelect',
  CourseDetail: 'CourseDetail',
  WatchLiveScreen: 'WatchLiveScreen',
  LeadersTab: 'LeadersTab',
  Leagues: 'Leagues',
  LegacyLeaderboards: 'LegacyLeaderboards',
  Points: 'Points',
  HoleInOnes: 'HoleInOnes',
  ConsecutiveDays: 'ConsecutiveDays',
  Tournaments: 'Tournaments',
  TournamentDetails: 'TournamentDetails',
  PrizesTab: 'PrizesTab',
  PrizeShop: 'PrizeShop',
  PrizeProfile: 'PrizeProfile',
  UnclaimedPrizes: 'UnclaimedPrizes',
  ProfileTab: 'ProfileTab',
  Profile: 'Profile',
  Friends: 'Friends',
  IAPScreen: 'IAPScreen',
  SettingsModal: 'SettingsModal',
  ResultScreen: 'ResultScreen',
  MultiplayerResultsScreen: 'MultiplayerResultsScreen',
  ManageAccountScreen: 'ManageAccountScreen',
  WinTab: 'WinTab',
  WinScreen: 'WinScreen',
  PlayTutorialScreen: 'PlayTutorialScreen',
  ContestRulesModal: 'ContestRulesModal',
  InventoryModal: 'InventoryModal',
  InviteModal: 'InviteModal',
  UserStandingsModal: 'UserStandingsModal',
  CustomizeModal: 'CustomizeModal',
  MatchmakingScreen: 'MatchmakingScreen',
  GameScreenV3: 'GameScreenV3',
  ModeSelectScreen: 'ModeSelectScreen',
  MultiplayerOptionsScreen: 'MultiplayerOptionsScreen',
} as const;
export type NavScreenKeys = keyof typeof NavScreenKeys;

/** The modals that stack above every screen. */
export const ModalKeys = {
  PrizeBoxModal: 'PrizeBoxModal',
  FreePlayModal: 'FreePlayModal',
  PromotionModal: 'PromotionModal',
  DailyPlayStreakModal: 'DailyPlayStreakModal',
  AchievementEarnedModal: 'AchievementEarnedModal',
  QuorviPromotionModal: 'QuorviPromotionModal',
} as const;
export type ModalKeys = keyof typeof ModalKeys;

/** The round results' pages, solo and multiplayer. */
export const PagerRoutes = {
  Feedback: 'Feedback',
  Round_Completion: 'Round Completion',
  Leaderboard: 'Leaderboard',
  League: 'League',
  Replays: 'Replays',
  Play_Streak: 'Play Streak',
  Instant_Win: 'Instant Win',
  Level: 'Level',
} as const;
/**
 * Built from the values, not the keys, since they differ here: the key is Round_Completion, the
 * route name "Round Completion".
 */
export type PagerRoutes = (typeof PagerRoutes)[keyof typeof PagerRoutes];

export type ModeSelectParams = { showIAP?: boolean; eventPromoId?: string };
export type CourseSelectParams = { courseTabId?: string };

export type CourseDetailParams = {
  courseAggregateView: CourseAggregateView;
  /** Reached by a reset from another screen, so the course may have changed since. */
  isFromResultScreen: boolean;
  isDeepLink?: boolean;
  showPlayModal?: boolean;
};

export type WatchLiveScreenParams = {
  courseAggregateView?: CourseAggregateView | null;
  /** The player's own round waits in the queue. */
  isInGame?: boolean;
  roundAggregate?: RoundAggregate | null;
  userProgressionStats?: UserProgression | null;
  isGlobalWatchCam?: boolean;
  /** Set by the token shop: go on with what the player lacked tokens for. */
  executeOnPurchaseSuccess?: boolean;
};

export type PlayerIconInfo = { userDisplay: UserDisplay; level: number };

export type GameScreenV3Params = {
  roundAggregate: RoundAggregate;
  /** The round's course, or the match's courses in hole order. */
  courses: Course[];
  isResumingRound: boolean;
  /**
   * Required even when there is nothing to list; the navigation test passes an empty array.
   */
  matchHoleMetaData: HoleMetadataDTO[];
  /** The opponent comes first; none in a solo round. */
  opponentPlayersIconInfo?: PlayerIconInfo[] | null;
  courseAggregateView?: CourseAggregateView | null;
  isGlobalWatchCam?: boolean;
};

/** A round's fees, summed by currency and source. */
export type AnalyticRoundFees = Record<string, number>;

export type ResultScreenParams = {
  roundId: string;
  courseId: string;
  tournamentId?: string | null;
  courseName: string;
  hasCancelled: boolean;
  hasRoundAggregateError?: boolean;
  isCancelledByServer?: boolean;
  analyticRoundFees: AnalyticRoundFees;
  courseAttributes?: CourseAttributes[] | null;
  profileImageUrl?: string | null;
  isFreePlayRound: boolean;
  isTokenRound: boolean;
  /**
   * Required whether or not isTokenRound is set, so a caller has to pass a number for rounds paid
   * in other ways too.
   */
  tokenAmountPaid: number;
  hasLiveHost: boolean;
  numberOfPutts: number;
  courseAggregateView?: CourseAggregateView | null;
  isGlobalWatchCam?: boolean;
};

export type MatchmakingScreenParams = { activeMultiplayerMatch?: MultiplayerMatchDTO | null };

/**
 * Unlike ResultScreenParams, this takes a list of course ids, since a match can run over several
 * courses, and a single opponent where GameScreenV3Params has an array.
 */
export type MultiplayerResultsScreenParams = {
  roundId: string;
  courseIds: string[];
  hasCancelled: boolean;
  isCancelledByServer?: boolean;
  hasRoundAggregateError?: boolean;
  opponentPlayerInfo?: PlayerIconInfo | null;
  currencyTypePaidWith?: UserCurrencyType | null;
  currencyAmountPaid?: number | null;
  numberOfPutts: number;
  analyticRoundFees: AnalyticRoundFees;
};

export type IAPScreenParams = {
  /** What the player wants to pay; the shop closes once a purchase covers it. */
  tokenFee?: number;
  extraText?: string;
  /** Given by watch-live, to which the shop then returns. */
  courseAggregateView?: CourseAggregateView | null;
  productTypeFilter?: ProductType[];
  hidePromoProducts?: boolean;
};

export type PrizeShopParams = { isDeepLink?: boolean };
export type PrizeProfileParams = { prize: PurchasablePrize; allCountries: Country[] };
export type WinScreenParams = {
  prizeDrawId?: string;
  /** A kind of ticket just won; starts the first-ticket tutorial. */
  firstPrizeDrawTicketId?: string | null;
};
export type TournamentDetailsParams = { tournament: Tournament };
/** 0 shows whom the player follows, 1 the followers. */
export type FriendsParams = { friendsScreenEnum?: 0 | 1 };

/** The tabs with the screens of their stacks, the first screen first. */
export const TAB_SCREENS = {
  PlayTab: ['ModeSelectScreen', 'CourseSelect', 'CourseDetail', 'WatchLiveScreen', 'PlayTutorialScreen'],
  WinTab: ['WinScreen', 'TournamentDetails'],
  PrizesTab: ['PrizeShop', 'UnclaimedPrizes'],
  LeadersTab: ['Leagues', 'LegacyLeaderboards', 'Points', 'ConsecutiveDays', 'HoleInOnes'],
  ProfileTab: ['Profile', 'Friends'],
} as const;
/**
 * Indexing a tuple with number gives the union of its elements, so WinTab becomes 'WinScreen' |
 * 'TournamentDetails'. This needs the "as const" above; with plain string arrays every tab would
 * accept any string.
 */
type TabScreens = { [Tab in keyof typeof TAB_SCREENS]: (typeof TAB_SCREENS)[Tab][number] };
/**
 * Builds one object type per name and then indexes the map with all names, which yields a union of
 * matching pairs. For 'Profile' | 'Friends' that is { screen: 'Profile'; params?: undefined } or {
 * screen: 'Friends'; params?: FriendsParams }. A single object with both unions inside would also
 * accept Profile with the parameters of Friends.
 */
type ScreenIn<Screen extends keyof RouteParams> = {
  [Name in Screen]: { screen: Name; params?: RouteParams[Name] };
}[Screen];

/** How any screen jumps into a tab's stack: `HomeTabScreen` with these parameters. */
export type HomeTabScreenParams = {
  /**
   * The nesting has one level per navigator. To open the win screen: screen 'Home', params {
   * screen: 'WinTab', params: { screen: 'WinScreen', params: { prizeDrawId } } }.
   */
  screen: 'Home';
  params: {
    [Tab in keyof TabScreens]: { screen: Tab; params?: ScreenIn<TabScreens[Tab]> };
  }[keyof TabScreens];
};

/**
 * The form of an entry tells what a caller owes. Plain undefined means the screen takes no
 * parameters, a type joined with undefined means they may be left out, and a bare type means they
 * must be given.
 */
export type RouteParams = {
  AuthLoading: undefined;
  AppNavigator: undefined;
  HomeTabScreen: HomeTabScreenParams | undefined;
  PlayTab: ScreenIn<TabScreens['PlayTab']> | undefined;
  CourseSelect: CourseSelectParams | undefined;
  CourseDetail: CourseDetailParams;
  /**
   * An object is required although all its fields are optional, so a caller with nothing to say
   * passes an empty one.
   */
  WatchLiveScreen: WatchLiveScreenParams;
  LeadersTab: ScreenIn<TabScreens['LeadersTab']> | undefined;
  Leagues: undefined;
  LegacyLeaderboards: undefined;
  Points: undefined;
  HoleInOnes: undefined;
  ConsecutiveDays: undefined;
  Tournaments: undefined;
  TournamentDetails: TournamentDetailsParams;
  PrizesTab: ScreenIn<TabScreens['PrizesTab']> | undefined;
  PrizeShop: PrizeShopParams | undefined;
  PrizeProfile: PrizeProfileParams;
  UnclaimedPrizes: undefined;
  ProfileTab: ScreenIn<TabScreens['ProfileTab']> | undefined;
  Profile: undefined;
  Friends: FriendsParams | undefined;
  IAPScreen: IAPScreenParams | undefined;
  SettingsModal: undefined;
  ResultScreen: ResultScreenParams;
  MultiplayerResultsScreen: MultiplayerResultsScreenParams;
  ManageAccountScreen: undefined;
  WinTab: ScreenIn<TabScreens['WinTab']> | undefined;
  WinScreen: WinScreenParams | undefined;
  PlayTutorialScreen: undefined;
  ContestRulesModal: undefined;
  InventoryModal: undefined;
  InviteModal: undefined;
  UserStandingsModal: undefined;
  CustomizeModal: undefined;
  MatchmakingScreen: MatchmakingScreenParams | undefined;
  GameScreenV3: GameScreenV3Params;
  ModeSelectScreen: ModeSelectParams | undefined;
  MultiplayerOptionsScreen: undefined;
};
