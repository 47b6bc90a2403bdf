/*
 * Gives the payload types for the four hubs that push events to the app: connection, hole,
 * multiplayer and WebRTC signalling. The first part holds the messages, the last part maps event
 * names to them, so that a handler's argument is typed by the event it listens to. A payload of
 * `undefined` means that the event itself is the whole news; `unknown` makes a handler check the
 * value before it can use it. Some names, such as `broadcastCallerHubConnected`, occur in several
 * maps, so a name alone does not tell the hub.
 */
import type { SessionDescription } from '@/platform/rtc';
import type { PuttRobotStatus } from '../BackendEnums';
import type {
  CancelRoundReasonEnumLocal,
  ChatGiftAnimationPositionLocal,
  ChatGiftAnimationTypeLocal,
  ChatMessageTypeLocal,
  PlayingStatusChangeReasonLocal,
  PredictionOutcomeTypeLocal,
  PredictionTypeLocal,
  PuttRobotStatusEnum,
} from '../LocalEnums';
import type { CourseAggregateView, HoleMetadataDTO } from './course';
import type { MatchRequest, MultiplayerMatchDTO } from './multiplayer';
import type { FailedTransaction, Product, VerifiedTransaction } from './product';
import type { HoleQueue, MultiplayerHoleResult, PuttResult, RoundAggregate, RoundDTO } from './round';
import type { Notification } from './social';
import type { UserDisplay } from './user';
import type { MediaProviderClientChannelListDTO } from './video';
import type { Wire } from './wire';

// Connection hub

export type ChatGiftMessageView = {
  id: string;
  giftName: string;
  imgUrl: string;
  animationType: ChatGiftAnimationTypeLocal;
  animationUrl: string;
  animationPosition: ChatGiftAnimationPositionLocal;
  stackCount: number;
};

/**
 * The three kinds of content are all optional here, so code that draws a message must cope with
 * any of them being null or absent.
 */
export type ChatMessageOutBoundView = {
  id: string;
  userId: string;
  username: string;
  userDisplay?: UserDisplay | null;
  messageType: ChatMessageTypeLocal;
  rawMessage?: string | null;
  predefinedChatMessageId?: string | null;
  chatGiftMessage?: ChatGiftMessageView | null;
};

export type ChatMessageInBoundDTO = {
  userId: string;
  username: string;
  /** `Guid.Empty` for a typed message. */
  predefinedChatMessageId: string;
  /**
   * Optional, whereas the predefined id above must be given even when the player typed the text.
   */
  rawMessage?: string;
  messageType: ChatMessageTypeLocal;
  userDisplay?: UserDisplay | null;
  courseId: string;
};

export type PredictionOutcomeInfo = {
  predictedOutcome: PredictionOutcomeTypeLocal;
  totalPredictions: number;
};

export type PredictionSummaryDTO = {
  id: string;
  /** The first outcome is offered on the left, the second on the right. */
  config: { possibleOutcomes: PredictionOutcomeTypeLocal[] };
  /**
   * Each total carries its own outcome, so match it by that value; nothing in the type ties its
   * place to the order of `possibleOutcomes`.
   */
  outcomes: PredictionOutcomeInfo[];
  /**
   * Zero, null and absent are three different inputs here, and a plain truth test would treat them
   * alike.
   */
  tokenStakeAmount?: number | null;
  predictionData?: {
    predictionType: PredictionTypeLocal;
    userDisplay?: UserDisplay | null;
    /** A fraction from 0 to 1. */
    userHitRateEma?: number | null;
  } | null;
};

export type PredictionResultDTO = { outcome: PredictionOutcomeTypeLocal };
export type PredictionWinnerDTO = { tokenPayout: number; totalWinners: number };
export type UserPredictionDTO = { predictedOutcome: PredictionOutcomeTypeLocal };
/**
 * Combines the prediction's id with the chosen outcome, since `UserPredictionDTO` names the
 * outcome alone.
 */
export type PredictionChoice = {
  predictionId: string;
  isStaked: boolean;
  predictedOutcome: PredictionOutcomeTypeLocal;
};

/** Live players by course id: a number as text, or "max" in any case. */
export type CoursesLiveStatus = Record<string, string>;
/**
 * Holds the counts of one tab only. A handler that keeps several tabs should look at the id before
 * it replaces anything.
 */
export type CourseTabLiveStatus = { courseTabId: string; coursesLiveStatus: CoursesLiveStatus };

/**
 * The status comes from the local enum, while `PuttRobot` below uses the backend's; the two types
 * are not interchangeable. Without a player in control both fields are null, not left out.
 */
export type WatchCameraRobotStatus = {
  status: PuttRobotStatusEnum;
  inControlUserDisplay: UserDisplay | null;
  inControlUserId: string | null;
};

export type WatchCameraViewer = { watchCameraId: string; courseId: string; isGlobalWatchCamera: boolean };

// Hole hub

export type PuttRobot = { id: string; status: PuttRobotStatus; holes: string[] };

export type PlayingStatus = {
  /** Place in the hole's queue: 0 plays, 1 is next. */
  callerPosition: number;
  /**
   * In seconds, unlike the time left for a hole, which arrives in milliseconds.
   */
  callerWaitTimeEstimateSeconds: number;
  canAdvanceWithPriority: boolean;
  priorityQueueLength: number;
  currentPlayersName?: string | null;
  puttRobot?: PuttRobot | null;
};

/**
 * Hole and user are required; the match and the round may be left out.
 */
export type PlayingStatusRequest = {
  holeId: string;
  multiplayerMatchId?: string;
  roundId?: string;
  userId: string;
};

export type PuttRequest = Wire<{
  playerId: string;
  roundId: string;
  courseId: string;
  holeId: string;
  robotId: string;
  direction: number;
  force: number;
  holeNumber: number;
}>;

/**
 * The reason is always given, but the user may be missing, so do not rely on a name to blame for
 * the cancellation.
 */
export type CancelRoundDetails = {
  cancelRoundReason: CancelRoundReasonEnumLocal;
  cancelledByUserId?: string | null;
};

/** The range of force that the hole's goal asks for. */
export type GoalHint = { holeId: string; minPowerHint: number; maxPowerHint: number };

// WebRTC signalling hub

export type PeerAddress = { peerId: string; channel: string };
/**
 * The address is merged in rather than nested: `peerId` and `channel` lie beside the other fields.
 * The names with underscores are the keys of the message itself, so renaming one here would leave
 * its value undefined.
 */
export type AddedPeer = PeerAddress & {
  userdata?: { clientType: number } | null;
  /**
   * In WebRTC one side makes the offer and the other answers; two offers at once would collide.
   */
  should_create_offer: boolean;
};
export type RelayedSessionDescription = PeerAddress & {
  session_description: SessionDescription;
};
export type RelayedIceCandidate = PeerAddress & {
  /**
   * Index 0 is valid and means the first media section, so test for null or undefined, not for a
   * falsy value.
   */
  ice_candidate: { candidate: string; sdpMLineIndex?: number | null };
};

/** What the event bus carries for each hub, by the member names of its topic table. */
export type ConnectionHubEvents = {
  broadcastCallerHubConnected: unknown;
  handleResumeRound: RoundAggregate;
  handlePlayerQueuedForFirstHole: RoundAggregate;
  broadcastOnCourseUpdated: string;
  broadcastPing: undefined;
  broadcastNumberOfPlayersWatching: number;
  broadcastPuttRobotStatusToWatchCameraGroup: WatchCameraRobotStatus;
  /**
   * The bare status, without the player in control that the watch camera's event above brings
   * along.
   */
  broadcastRobotStatus: PuttRobotStatusEnum;
  broadcastHoleQueueCount: number;
  broadcastCoursesLivePlayersCountForCourseTabGroups: CourseTabLiveStatus;
  broadcastAddNotification: Notification;
  broadcastConnectedCourse: CourseAggregateView;
  /**
   * Only the id comes along, in contrast to the full course view of the event above, so a handler
   * has to get the changed content elsewhere.
   */
  broadcastConnectedCourseChanged: { id: string };
  /**
   * `isReplay` separates repeated messages from new ones, which matters to a handler that counts
   * or animates arrivals.
   */
  broadcastChatMessages: { chatMessages: ChatMessageOutBoundView[]; isReplay: boolean };
  broadcastRemoveChatMessages: string[];
  /**
   * Announces the id alone; outcomes, totals and stake are in the summary that
   * `broadcastPredictionSummary` carries.
   */
  broadcastAddPrediction: { id: string };
  broadcastClosePrediction: unknown;
  broadcastCompletePrediction: PredictionResultDTO;
  broadcastWinPrediction: PredictionWinnerDTO;
  broadcastUserPredictionSuccess: UserPredictionDTO;
  broadcastUserPredictionError: unknown;
  broadcastPredictionSummary: PredictionSummaryDTO;
  broadcastPredictionsEnabled: boolean;
  broadcastSuccessfulGetProducts: Product[];
  broadcastFailedGetProducts: unknown;
  broadcastSuccessfulTransaction: VerifiedTransaction;
  broadcastFailedTransaction: FailedTransaction;
};

/**
 * Follows a round from the queue to its end. Several events carry a whole `RoundAggregate`, others
 * only one changed value, such as a position or a force, which a handler has to fit into the state
 * it already holds.
 */
export type HoleHubEvents = {
  /** A new connection, of which the server knows no group yet. */
  broadcastCallerHubConnected: undefined;
  broadcastPuttCompleted: PuttResult;
  broadcastRoundCompleted: { round: RoundDTO; message: string };
  broadcastRoundCancelled: unknown;
  broadcastNextHole: HoleMetadataDTO;
  broadcastReadyToPlay: RoundAggregate;
  broadcastXPosition: number;
  /**
   * 12500 here means 12.5 seconds.
   */
  broadcastHoleTimeLeftV2: { remainingMilliseconds: number };
  broadcastResumeRoundWithCourse: {
    course?: CourseAggregateView | null;
    roundAggregate?: RoundAggregate | null;
  };
  /**
   * The refund flag is always present, the details may not be, so the flag must be read without
   * them.
   */
  broadcastResumeRoundOver: { cancelRoundDetails?: CancelRoundDetails | null; isRefunded: boolean };
  broadcastResumeCancelledRoundOver: undefined;
  broadcastPuttRobotStatusChange: PuttRobot;
  broadcastMyPlayingStatusV2: PlayingStatus;
  broadcastRoundCompleteTournamentLeaderboard: unknown;
  /** "P": the putt has started; "Y": the robot's Y move is complete. */
  broadcastRobotMessage: string;
  broadcastCurrentPutterForce: number;
  broadcastHoleTimeoutPuttDecision: undefined;
  broadcastRoundCancelledOnError: {
    message: string;
    cancelRoundReason: CancelRoundReasonEnumLocal;
    roundId: string;
  };
  /**
   * The hint names its hole, so a handler can tell whether it belongs to the one being played.
   */
  broadcastHintWithinRange: GoalHint;
  broadcastPing: undefined;
  broadcastAppHealthCheck: string;
  broadcastFirstHoleQueueHealthCheck: string;
  broadcastNextHoleQueueCompleted: HoleQueue;
  broadcastNewPlayingStatusAvailable: {
    puttRobot: PuttRobot;
    playingStatusChangeReason: PlayingStatusChangeReasonLocal;
  };
  broadcastCVBallColorBonus: { ballColor: string; multiplier: number };
  broadcastMultiplayerHoleResults: MultiplayerHoleResult;
  broadcastCurrentWebRtcChannelsv2: MediaProviderClientChannelListDTO;
  broadcastRoundAggregateSync: RoundAggregate;
  broadcastNoActiveRound: undefined;
  /**
   * Names the round and the reason, where `broadcastRoundCancelled` promises nothing about its
   * payload; the id lets a handler ignore a round that is not its own.
   */
  broadcastRoundCancelledv2: { roundId: string; details: CancelRoundDetails };
  broadcastPlayerPutted: { playerId: string };
};

/**
 * Reports the search for a match and its changes. The two cancellation events differ in content:
 * the first is empty, the second brings the match, so their handlers cannot be swapped.
 */
export type MultiplayerHubEvents = {
  broadcastCallerHubConnected: unknown;
  broadcastMatchMakingStarted: undefined;
  broadcastMatchUpdateV2: MultiplayerMatchDTO;
  broadcastNoActiveMatchRequest: undefined;
  broadcastPing: undefined;
  broadcastMatchCancelled: undefined;
  broadcastMatchCancelledv2: MultiplayerMatchDTO;
  broadcastMatchRequestDeclined: unknown;
  broadcastNewFriendMatchRequest: MatchRequest;
  /**
   * Narrowed to two fields, so that a handler cannot read the rest of the request by mistake.
   */
  broadcastFriendNotInMatchMaking: Pick<MatchRequest, 'id' | 'userId'>;
};

/**
 * Carries the steps by which two peers agree on a connection: a peer is added, descriptions and
 * candidates are relayed, and the peer is removed. Peer messages hold both peer id and channel,
 * because one peer may appear in more than one channel.
 */
export type WebRtcSignallingHubEvents = {
  broadcastCallerHubConnected: unknown;
  broadcastICECandidate: RelayedIceCandidate;
  broadcastRemovePeer: PeerAddress;
  broadcastNoPeer: unknown;
  broadcastAddPeer: AddedPeer;
  broadcastSessionDescription: RelayedSessionDescription;
  broadcastPublicIpReport: unknown;
  /** The channel's name. */
  broadcastChannelFull: string;
  broadcastOnReconnect: undefined;
};
