/*
 * Describes the settings and texts that the backend sends to the app. `AppConfig` is the root and
 * holds the servers, network limits, promotions and switches. A configuration may arrive with
 * fields left out, so readers bring their own default, as `useMASAtom` does with false.
 */
import type {
  AppConfigWatchCamProviderType,
  MultiplayerConfigHoleCount,
  MultiplayerConfigMultiplayerType,
} from '../BackendEnums';
import type { Wire } from './wire';

export type VitalStats = Wire<{
  maintenanceMode: boolean;
  apiHealthy: boolean;
  dbHealthy: boolean;
  /** The banner's text; it shows between the two dates. */
  message: string;
  messageStartDate: string;
  messageEndDate: string;
  bannerBgColor: string;
  bannerIconName: string;
  bannerUrl: string;
}>;

/**
 * `urls` may be one address or a list, so code that reads it has to handle both forms.
 */
export type IceServer = Wire<{ url: string; urls: string | string[]; username: string; credential: string }>;

/**
 * Which number is larger depends on the measure: the built-in frame rates are 20 for low and 25
 * for good, while a round trip of 500 is low and 150 is good.
 */
type QualityBenchmarks = Wire<{ lowQuality: number; goodQuality: number }>;

/**
 * `useAppConfig` lays these over built-in values one by one, so a server may send a single
 * benchmark and leave its partner out.
 */
export type AppNetworkToolConfig = Wire<{
  jitterBenchmarks: QualityBenchmarks;
  packetLossBenchmarks: QualityBenchmarks;
  frameRateBenchmarks: QualityBenchmarks;
  rttBenchmarks: QualityBenchmarks;
  updateFrequencyMs: number;
  windowCollectionLength: number;
}>;

export type CoursePromo = Wire<{
  description: string;
  actionText: string;
  actionValue: string;
  topGradientValue: string;
  bottomGradientValue: string;
  imageUrl: string;
  /** "ios", "android" or both. */
  platforms: string[];
}>;

export type AppConfig = Wire<{
  iceServers: IceServer[];
  forceUpdateMinVersion: string;
  /** Pictures to fetch ahead. */
  imageURLs: string[];
  requestTrackingPermission: boolean;
  appNetworkToolConfig: AppNetworkToolConfig;
  disableApiAnalyticsEventTracking: boolean;
  /** Rewarded advertisements are on. */
  useMAS: boolean;
  watchCamProviderType: AppConfigWatchCamProviderType;
  prefixUrlForRTMPStream: string;
  globalWatchCameraConfigs: Wire<{ watchCameraId: string; mediaProviderId: string }>[];
  showTournamentRulesCourseSelect: boolean;
  showTournamentRulesCourseProfile: boolean;
  showTournamentRulesCourseInfo: boolean;
  userReplaysEnabled: boolean;
  allowUserLanguageChange: boolean;
  coursePromos: CoursePromo[];
  showMultiplayer: boolean;
  allowedMultiplayerHoleCounts: MultiplayerConfigHoleCount[];
  allowedMultiplayerTypes: MultiplayerConfigMultiplayerType[];
}>;

export type ServerText = Wire<{ key: string; value: string }>;
