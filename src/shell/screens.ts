import type { NavigationProp, RouteProp } from '@react-navigation/native';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { lazyComponent } from './frame/lazyComponent';

type Navigators = 'AuthLoading' | 'AppNavigator' | 'HomeTabScreen' | 'Tournaments' | `${string}Tab`;
type ScreenName = Exclude<keyof RouteParams, Navigators>;

export type ScreenProps<Name extends keyof RouteParams> = {
  route: RouteProp<RouteParams, Name>;
  navigation: NavigationProp<RouteParams, Name>;
};

type Lazy<Props extends object> = ReturnType<typeof lazyComponent<Props>>;

/** The component of every route, loaded when the player first goes there. */
export const screens: { [Name in ScreenName]: Lazy<ScreenProps<Name>> | Lazy<object> } = {
  ModeSelectScreen: lazyComponent(async () => (await import('@/play/ModeSelectScreen')).ModeSelectScreen),
  CourseSelect: lazyComponent(async () => (await import('@/play/CourseSelectScreen')).CourseSelectScreen),
  CourseDetail: lazyComponent(async () => (await import('@/play/CourseProfileScreen')).CourseProfileScreen),
  WatchLiveScreen: lazyComponent(async () => (await import('@/watchlive/WatchLiveScreen')).WatchLiveScreenV2),
  PlayTutorialScreen: lazyComponent(
    async () => (await import('@/game/PlayTutorialScreen')).PlayTutorialScreen,
  ),

  WinScreen: lazyComponent(async () => (await import('@/prizes/WinScreen')).WinScreen),
  TournamentDetails: lazyComponent(
    async () => (await import('@/prizes/TournamentDetailsScreen')).TournamentDetailsScreen,
  ),
  PrizeShop: lazyComponent(async () => (await import('@/prizes/PrizeShopScreen')).PrizeShopScreen),
  UnclaimedPrizes: lazyComponent(
    async () => (await import('@/prizes/UnclaimedPrizesScreen')).UnclaimedPrizesScreen,
  ),
  Leagues: lazyComponent(async () => (await import('@/multiplayer/LeaguesScreen')).LeaguesScreen),
  LegacyLeaderboards: lazyComponent(
    async () => (await import('@/profile/LeagcyLeaderboardsScreen')).LeagcyLeaderboardsScreen,
  ),
  Points: lazyComponent(async () => (await import('@/profile/PointsScreen')).PointsScreen),
  ConsecutiveDays: lazyComponent(
    async () => (await import('@/profile/ConsecutiveDaysScreen')).ConsecutiveDaysScreen,
  ),
  HoleInOnes: lazyComponent(async () => (await import('@/profile/HoleInOnesScreen')).HoleInOnesScreen),
  Profile: lazyComponent(async () => (await import('@/profile/ProfileScreen')).ProfileScreen),
  Friends: lazyComponent(async () => (await import('@/profile/FriendsScreen')).FriendsScreen),

  MultiplayerOptionsScreen: lazyComponent(
    async () => (await import('@/multiplayer/MultiplayerOptionsScreen')).MultiplayerOptionsScreen,
  ),
  MatchmakingScreen: lazyComponent(
    async () => (await import('@/multiplayer/MatchmakingScreen')).MatchmakingScreen,
  ),
  GameScreenV3: lazyComponent(async () => (await import('@/game/GameScreenV3')).GameScreenV3),
  ResultScreen: lazyComponent(async () => (await import('@/results/ResultScreen')).ResultScreen),
  MultiplayerResultsScreen: lazyComponent(
    async () => (await import('@/results/MultiplayerResultScreen')).MultiplayerResultScreen,
  ),
  IAPScreen: lazyComponent(async () => (await import('@/store/IAPScreen')).IAPScreen),
  SettingsModal: lazyComponent(async () => (await import('@/profile/SettingsModal')).SettingsModal),
  PrizeProfile: lazyComponent(async () => (await import('@/prizes/PrizeProfileScreen')).PrizeProfileScreen),
  ManageAccountScreen: lazyComponent(
    async () => (await import('@/profile/ManageAccountScreen')).ManageAccountScreen,
  ),
  ContestRulesModal: lazyComponent(
    async () => (await import('@/profile/ContestRulesModal')).ContestRulesModal,
  ),
  InventoryModal: lazyComponent(async () => (await import('@/prizes/InventoryModal')).InventoryModal),
  CustomizeModal: lazyComponent(async () => (await import('@/profile/CustomizeModal')).CustomizeModal),
  InviteModal: lazyComponent(async () => (await import('@/profile/InviteModal')).InviteModal),
  UserStandingsModal: lazyComponent(
    async () => (await import('@/profile/UserStandingsModal')).UserStandingsModal,
  ),
};
