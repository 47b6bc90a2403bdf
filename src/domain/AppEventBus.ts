/*
 * Connects publishers and handlers throughout the app by topic, with the payload type derived from
 * the topic. The tables give every hub event a topic string, and `AppEvents` joins them with the
 * hubs' payload types. `on` appends to the topic's list and returns the way out; `publish` walks
 * that list synchronously, in order of subscription. Lists are replaced and never altered, so a
 * delivery under way keeps the list it began with.
 */
import type {
  ConnectionHubEvents,
  HoleHubEvents,
  MultiplayerHubEvents,
  WebRtcSignallingHubEvents,
} from './records/hubs';
import { ZbqLogger } from './ZbqLogger';

/**
 * `satisfies` makes the compiler reject a table that lacks an event of the hub or has an extra
 * one, while `as const` keeps each topic a literal type. Adding a hub event therefore means
 * changing both its record and this table.
 */
export const ConnectionHubEventType = {
  broadcastCallerHubConnected: 'ConnectionHub_broadcastCallerHubConnected',
  handleResumeRound: 'ConnectionHub_handleResumeRound',
  handlePlayerQueuedForFirstHole: 'ConnectionHub_handlePlayerQueuedForFirstHole',
  broadcastOnCourseUpdated: 'ConnectionHub_broadcastOnCourseUpdated',
  broadcastPing: 'ConnectionHub_broadcastPing',
  broadcastNumberOfPlayersWatching: 'ConnectionHub_broadcastNumberOfPlayersWatching',
  broadcastPuttRobotStatusToWatchCameraGroup: 'ConnectionHub_broadcastPuttRobotStatusToWatchCameraGroup',
  broadcastRobotStatus: 'ConnectionHub_broadcastRobotStatus',
  broadcastHoleQueueCount: 'ConnectionHub_broadcastHoleQueueCount',
  broadcastCoursesLivePlayersCountForCourseTabGroups:
    'ConnectionHub_broadcastCoursesLivePlayersCountForCourseTabGroups',
  broadcastAddNotification: 'ConnectionHub_broadcastAddNotification',
  broadcastConnectedCourse: 'ConnectionHub_broadcastConnectedCourse',
  broadcastConnectedCourseChanged: 'ConnectionHub_broadcastConnectedCourseChanged',
  broadcastChatMessages: 'ConnectionHub_broadcastChatMessages',
  broadcastRemoveChatMessages: 'ConnectionHub_broadcastRemoveChatMessages',
  broadcastAddPrediction: 'ConnectionHub_broadcastAddPrediction',
  broadcastClosePrediction: 'ConnectionHub_broadcastClosePrediction',
  broadcastCompletePrediction: 'ConnectionHub_broadcastCompletePrediction',
  broadcastWinPrediction: 'ConnectionHub_broadcastWinPrediction',
  broadcastUserPredictionSuccess: 'ConnectionHub_broadcastUserPredictionSuccess',
  broadcastUserPredictionError: 'ConnectionHub_broadcastUserPredictionError',
  broadcastPredictionSummary: 'ConnectionHub_broadcastPredictionSummary',
  broadcastPredictionsEnabled: 'ConnectionHub_broadcastPredictionsEnabled',
  broadcastSuccessfulGetProducts: 'ConnectionHub_broadcastSuccessfulGetProducts',
  broadcastFailedGetProducts: 'ConnectionHub_broadcastFailedGetProducts',
  broadcastSuccessfulTransaction: 'ConnectionHub_broadcastSuccessfulTransaction',
  broadcastFailedTransaction: 'ConnectionHub_broadcastFailedTransaction',
} as const satisfies Record<keyof ConnectionHubEvents, string>;

/**
 * The prefix keeps hubs apart, as all topics share one map: `broadcastPing` also exists on the
 * connection and multiplayer hubs. With equal strings, handlers of one hub would hear the events
 * of another.
 */
export const HoleHubEventType = {
  broadcastCallerHubConnected: 'HoleHub_broadcastCallerHubConnected',
  broadcastPuttCompleted: 'HoleHub_broadcastPuttCompleted',
  broadcastRoundCompleted: 'HoleHub_broadcastRoundCompleted',
  broadcastRoundCancelled: 'HoleHub_broadcastRoundCancelled',
  broadcastNextHole: 'HoleHub_broadcastNextHole',
  broadcastReadyToPlay: 'HoleHub_broadcastReadyToPlay',
  broadcastXPosition: 'HoleHub_broadcastXPosition',
  broadcastHoleTimeLeftV2: 'HoleHub_broadcastHoleTimeLeftV2',
  broadcastResumeRoundWithCourse: 'HoleHub_broadcastResumeRoundWithCourse',
  broadcastResumeRoundOver: 'HoleHub_broadcastResumeRoundOver',
  broadcastResumeCancelledRoundOver: 'HoleHub_broadcastResumeCancelledRoundOver',
  broadcastPuttRobotStatusChange: 'HoleHub_broadcastPuttRobotStatusChange',
  broadcastMyPlayingStatusV2: 'HoleHub_broadcastMyPlayingStatusV2',
  broadcastRoundCompleteTournamentLeaderboard: 'HoleHub_broadcastRoundCompleteTournamentLeaderboard',
  broadcastRobotMessage: 'HoleHub_broadcastRobotMessage',
  broadcastCurrentPutterForce: 'HoleHub_broadcastCurrentPutterForce',
  broadcastHoleTimeoutPuttDecision: 'HoleHub_broadcastHoleTimeoutPuttDecision',
  broadcastRoundCancelledOnError: 'HoleHub_broadcastRoundCancelledOnError',
  broadcastHintWithinRange: 'HoleHub_broadcastHintWithinRange',
  broadcastPing: 'HoleHub_broadcastPing',
  broadcastAppHealthCheck: 'HoleHub_broadcastAppHealthCheck',
  broadcastFirstHoleQueueHealthCheck: 'HoleHub_broadcastFirstHoleQueueHealthCheck',
  broadcastNextHoleQueueCompleted: 'HoleHub_broadcastNextHoleQueueCompleted',
  broadcastNewPlayingStatusAvailable: 'HoleHub_broadcastNewPlayingStatusAvailable',
  broadcastCVBallColorBonus: 'HoleHub_broadcastCVBallColorBonus',
  broadcastMultiplayerHoleResults: 'HoleHub_broadcastMultiplayerHoleResults',
  broadcastCurrentWebRtcChannelsv2: 'HoleHub_broadcastCurrentWebRtcChannelsv2',
  broadcastRoundAggregateSync: 'HoleHub_broadcastRoundAggregateSync',
  broadcastNoActiveRound: 'HoleHub_broadcastNoActiveRound',
  broadcastRoundCancelledv2: 'HoleHub_broadcastRoundCancelledv2',
  broadcastPlayerPutted: 'HoleHub_broadcastPlayerPutted',
} as const satisfies Record<keyof HoleHubEvents, string>;

/**
 * Take topics from the table instead of building them from the member's name:
 * `broadcastMatchMakingStarted` has a topic that ends in `MatchMakingStart`.
 */
export const MultiplayerHubEventType = {
  broadcastCallerHubConnected: 'MultiplayerHub_broadcastCallerHubConnected',
  broadcastMatchMakingStarted: 'MultiplayerHub_broadcastMatchMakingStart',
  broadcastMatchUpdateV2: 'MultiplayerHub_broadcastMatchUpdateV2',
  broadcastNoActiveMatchRequest: 'MultiplayerHub_broadcastNoActiveMatchRequest',
  broadcastPing: 'MultiplayerHub_broadcastPing',
  broadcastMatchCancelled: 'MultiplayerHub_broadcastMatchCancelled',
  broadcastMatchCancelledv2: 'MultiplayerHub_broadcastMatchCancelledv2',
  broadcastMatchRequestDeclined: 'MultiplayerHub_broadcastMatchRequestDeclined',
  broadcastNewFriendMatchRequest: 'MultiplayerHub_broadcastNewFriendMatchRequest',
  broadcastFriendNotInMatchMaking: 'MultiplayerHub_broadcastFriendNotInMatchMaking',
} as const satisfies Record<keyof MultiplayerHubEvents, string>;

/**
 * The prefix is spelled `Webrtc` here, unlike the constant's name.
 */
export const WebRtcSignallingHubEventType = {
  broadcastCallerHubConnected: 'WebrtcSignallingHub_broadcastCallerHubConnected',
  broadcastICECandidate: 'WebrtcSignallingHub_broadcastICECandidate',
  broadcastRemovePeer: 'WebrtcSignallingHub_broadcastRemovePeer',
  broadcastNoPeer: 'WebrtcSignallingHub_broadcastNoPeer',
  broadcastAddPeer: 'WebrtcSignallingHub_broadcastAddPeer',
  broadcastSessionDescription: 'WebrtcSignallingHub_broadcastSessionDescription',
  broadcastPublicIpReport: 'WebrtcSignallingHub_broadcastPublicIpReport',
  broadcastChannelFull: 'WebrtcSignallingHub_broadcastChannelFull',
  broadcastOnReconnect: 'WebrtcSignallingHub_broadcastOnReconnect',
} as const satisfies Record<keyof WebRtcSignallingHubEvents, string>;

/** Rewarded advertisements. */
export const MasEventType = {
  rewardAdOpened: 'MAS_rewardAdOpened',
  rewardAdClosed: 'MAS_rewardAdClosed',
  adRewardEarned: 'MAS_adRewardEarned',
} as const;

/** The network came back, or its type changed while connected. */
export const NetworkChangeEventType = { onChange: 'onChange' } as const;

/**
 * Renames the members of a hub's events to their topics and keeps the payload types.
 * `broadcastXPosition` of `HoleHubEvents` becomes the key 'HoleHub_broadcastXPosition', so a topic
 * alone is enough to find its payload.
 */
type Payloads<Topics extends Record<keyof Events, string>, Events> = {
  [Member in keyof Events as Topics[Member]]: Events[Member];
};

/** Every topic with what it carries. */
export type AppEvents = Payloads<typeof ConnectionHubEventType, ConnectionHubEvents> &
  Payloads<typeof HoleHubEventType, HoleHubEvents> &
  Payloads<typeof MultiplayerHubEventType, MultiplayerHubEvents> &
  Payloads<typeof WebRtcSignallingHubEventType, WebRtcSignallingHubEvents> &
  Record<
    (typeof MasEventType)[keyof typeof MasEventType] | typeof NetworkChangeEventType.onChange,
    undefined
  >;

export type AppTopic = keyof AppEvents;

// A method, so that handlers of different payloads fit into one list.
type Subscription = { deliver(payload: unknown): void; active: boolean };

const log = new ZbqLogger('AppEventBus');
/**
 * A topic has no entry before its first subscription and keeps an empty list after its last one
 * ends, so readers have to cope with both.
 */
const subscriptions = new Map<string, readonly Subscription[]>();

export const AppEventBus = {
  /** Returns the operation that ends this subscription. */
  on<Topic extends AppTopic>(topic: Topic, handler: (payload: AppEvents[Topic]) => void) {
    // A new object for each call gives the subscription its own identity, even when the same
    // handler is passed twice.
    const subscription: Subscription = { deliver: handler, active: true };
    // Copying instead of pushing matters while the topic is being published: the running loop
    // holds the old list, so a handler added now hears only later events.
    subscriptions.set(topic, [...(subscriptions.get(topic) ?? []), subscription]);
    // Calling this again changes nothing, because the filter compares subscriptions and not
    // handlers and finds no match the second time.
    return () => {
      // Removal from the map does not reach a delivery under way. If A and B are subscribed and A
      // ends B, the loop still holds [A, B], and only this flag keeps B from being called.
      subscription.active = false;
      subscriptions.set(
        topic,
        (subscriptions.get(topic) ?? []).filter((other) => other !== subscription),
      );
    };
  },

  /** Runs the topic's handlers before it returns. */
  publish<Topic extends AppTopic>(topic: Topic, payload?: AppEvents[Topic]) {
    // With no subscribers the event is dropped; nothing is stored for those who come later. A
    // handler that publishes in turn has that inner delivery finished before the next handler here
    // runs.
    for (const subscription of subscriptions.get(topic) ?? []) {
      // An earlier handler may have ended this subscription.
      if (!subscription.active) continue;
      // Inside the loop, so that one failing handler costs neither the remaining handlers their
      // event nor the publisher its control flow. Only what is thrown synchronously is caught, as
      // a promise returned by a handler is not awaited.
      try {
        subscription.deliver(payload);
      } catch (error) {
        log.error(`a handler of ${topic} failed`, error);
      }
    }
  },
};
