import type {
  ControlsConfigControlsType,
  CourseAttributes,
  CourseStatus,
  HoleMetadataDTORobotType,
  TimeBonusType,
  UserCurrencyType,
} from '../BackendEnums';
import type { Prize } from './prize';
import type { CourseTournamentView } from './tournament';
import type { Wire } from './wire';

type CourseFields = {
  id: string;
  displayName: string;
  profileImageUrl: string;
  courseAttributes: CourseAttributes[];
  hasLiveHost: boolean;
  hostDisplayName: string;
  topGradientValue: string;
  bottomGradientValue: string;
};

export type Course = Wire<CourseFields, 'id'>;

export type CoursePricingDTO = Wire<{
  currencyTypeToBeConsumed: UserCurrencyType;
  currencyAmountToBeConsumed: number;
  coursePricingDisplayText: string;
  nonSalePricingDisplayText: string;
  playCostDisplayText: string;
  totalUserCurrencyDisplayText: string;
  /** When the player's course ticket or paid play runs out. */
  expiryDate: string;
}>;

export type WatchCamera = Wire<
  {
    id: string;
    courseId: string;
    /** The putting robot that the camera films. */
    robotId: string;
    /** Last segment of the stream's address. */
    mediaProviderId: string;
  },
  'id'
>;

/** A course with all that the course screens show of it. */
export type CourseAggregate = Wire<
  CourseFields & {
    description: string;
    courseStatus: CourseStatus;
    isMaintenanceMode: boolean;
    isLocked: boolean;
    lockedUntilDate: string;
    recentlyUnlocked: boolean;
    /** Between these dates the course counts as updated. */
    freshChangeStartDate: string;
    freshChangeEndDate: string;
    minimumLevelRequired: number;
    coursePricingDTO: CoursePricingDTO;
    isCourseTicketRequired: boolean;
    hasLiveStream: boolean;
    liveStreamUrl: string;
    hostId: string;
    isPrimaryCam: boolean;
    watchCameras: WatchCamera[];
    priorityQueueFee: number;
    maxPriorityQueueLength: number;
    /** Queue position from which the fast lane is offered. */
    minQueueLengthToJoinPriority: number;
    displaySortOrder: number;
    promoActionText: string;
    promoActionValue: string;
    ballColorBonusMultiplier: number;
  },
  'id'
>;

export type CourseAggregateView = { course: CourseAggregate; tournament?: CourseTournamentView | null };

export type CourseAggregatePage = Wire<{
  courses: CourseAggregateView[];
  /** Start index of the next page. */
  nextPageIndex: number;
}>;

export type CourseTab = Wire<{ id: string; displayName: string; displayOrder: number }, 'id'>;

/** One control layer of a hole. Positions are fractions of the video picture. */
export type ControlsConfig = Wire<{
  controlsType: ControlsConfigControlsType;
  xPositionPercent: number;
  yPositionPercent: number;
  scalingFactor: number;
  textDict: Record<string, string>;
}>;

type HoleFields = {
  id: string;
  holeNumber: number;
  displayName: string;
  courseId: string;
  previewAssetUrls: string[];
  informationText: string;
  maxPoints: number;
  maxTimeBonusPoints: number;
  robotType: HoleMetadataDTORobotType;
  timeBonusType: TimeBonusType;
  timeoutSeconds: number;
  isRefundableBeforePutt: boolean;
  /** Width over height of the hole's video picture. */
  imageRatioXY: number;
  aimControlConfig: ControlsConfig;
  forceControlConfig: ControlsConfig;
  actionControlConfig: ControlsConfig;
  targetingGuideConfig: ControlsConfig;
};

export type HoleMetadataDTO = Wire<HoleFields, 'id'>;

export type UserInstantWinViewModel = Wire<{
  id: string;
  holeNumber: number;
  /** The prize can be won now. */
  isAvailable: boolean;
  nextAvailabilityDate: string;
  awardCount: number;
  userAwardLimit: number;
  prizeToAward: Prize;
}>;

export type RoundMetaData = Wire<{
  holes: HoleMetadataDTO[];
  /** By hole id. */
  userInstantWins: Record<string, UserInstantWinViewModel[]>;
  /** Availability dates are compared with this clock, not with the device's. */
  currentServerTime: string;
  userTournamentPlayCount: number;
  /** 0 or less, and 99999, mean no limit. */
  tournamentPlayLimit: number;
}>;

/** A hole with the player's instant wins on it. */
export type HoleViewModel = HoleMetadataDTO & {
  userInstantWins: UserInstantWinViewModel[];
  /** When the soonest instant win opens again; null while one can be won, or none is to come. */
  nextAvailableAbsUtc: string | null;
};
