import type {
  CourseAttributes,
  ExtendRoundContinueDTOExtensionReason,
  PuttResultResultType,
  RobotViewerType,
  RoundType,
  UserCurrencyType,
} from '../BackendEnums';
import type { HoleMetadataDTO } from './course';
import type { Prize, UserPrizeBox } from './prize';
import type { Wire } from './wire';

export type CurrencyPrice = Wire<{ currencyType: UserCurrencyType; source: number; amount: number }>;

export type RoundDTO = Wire<
  {
    id: string;
    courseId: string;
    roundType: RoundType;
    /** The app that started the round. */
    appName: string;
    currencyTypePaidWith: UserCurrencyType;
    currencyAmountPaid: number;
    roundFees: CurrencyPrice[];
    courseAttributes: CourseAttributes[];
  },
  'id'
>;

export type HoleQueue = Wire<{ hole: HoleMetadataDTO; holeNumber: number; estimatedQueuePosition: number }>;

export type RobotPlayer = Wire<{
  robotId: string;
  playerId: string;
  roundId: string;
  hole: HoleMetadataDTO;
  isReady: boolean;
  /** Weaker putts are not sent. */
  minForce: number;
  timeoutSeconds: number;
}>;

export type RobotViewer = Wire<{ robotViewerType: RobotViewerType; holeId: string }>;

export type PuttResult = Wire<{
  roundId: string;
  holeId: string;
  holeNumber: number;
  resultType: PuttResultResultType;
  points: number;
  timeBonus: number;
  resultMessageArray: string[];
}>;

/** One player's result on one hole of a match. */
export type MultiplayerHoleResult = Wire<{
  userId: string;
  holeId: string;
  holeNumber: number;
  points: number;
  timeBonus: number;
  score: number;
  resultMessageArray: string[];
}>;

/** The live state of the player's round. Of two copies the one with the later `updatedDate` is current. */
export type RoundAggregate = Wire<
  {
    id: string;
    round: RoundDTO;
    /** Present while the player waits for a hole. */
    holeQueue: HoleQueue;
    /** Present while the player is on a robot. */
    robotPlayer: RobotPlayer;
    robotViewers: RobotViewer[];
    /** Who putts now. */
    currentPlayerDTO: Wire<{ id: string; username: string }>;
    results: PuttResult[];
    multiplayerHoleResults: MultiplayerHoleResult[];
    tournamentId: string;
    updatedDate: string;
  },
  'id'
>;

export type ProgressionLevel = Wire<{
  levelNumber: number;
  /** Experience at which the level is reached. */
  totalXPNeeded: number;
  prizes: Prize[];
}>;

export type UserProgression = Wire<{
  totalXP: number;
  currentLevel: ProgressionLevel;
  /** Missing at the last level. */
  nextLevel: ProgressionLevel;
}>;

export type ProgressionResult = Wire<{
  gainedXP: number;
  previousTotalXP: number;
  hasAdvancedLevel: boolean;
  currentLevel: ProgressionLevel;
  nextLevel: ProgressionLevel;
}>;

export type UserRoundHoleResult = Wire<{
  holeId: string;
  holeNumber: number;
  scoreValue: number;
  timeBonus: number;
  totalScore: number;
  ballColorBonus: number;
}>;

export type UserRoundResultDTO = Wire<{
  roundType: RoundType;
  points: number;
  hasAwardedFirstRoundBonus: boolean;
  /** The first-round bonus. */
  amountAwarded: number;
  timeToPlaySeconds: number;
  results: UserRoundHoleResult[];
  progressionResult: ProgressionResult;
  userProgressionAtStart: UserProgression;
  prizeBoxesEarned: UserPrizeBox[];
}>;

export type OfferPricingDTO = Wire<{
  currencyAmountToBeConsumed: number;
  currencyTypeToBeConsumed: UserCurrencyType;
  pricingDisplayText: string;
  nonSalePricingDisplayText: string;
}>;

/** An offer to play on after a round. */
export type RoundContinueOffer = Wire<{
  continueOffer: Wire<{
    expiryDate: string;
    isMegaOffer: boolean;
    includesPriorityQueue: boolean;
    extendsQueue: boolean;
    offerPricingDTO: OfferPricingDTO;
  }>;
  /** Seconds. */
  defaultDisplayTime: number;
}>;

export type ExtendRoundContinueDTO = {
  roundId: string;
  extensionReason: ExtendRoundContinueDTOExtensionReason;
};

export type StartRoundDTO = { courseId: string; tournamentId: string };

export type FeedbackDTO = {
  userId: string | null | undefined;
  comment: string;
  rating?: number;
  lastRoundId?: string;
};
