import type { PuttRobotStatusEnum } from '@/domain/LocalEnums';
import type { CourseAggregateView } from '@/domain/records/course';
import type { PlayingStatus } from '@/domain/records/hubs';
import type { RoundAggregate } from '@/domain/records/round';
import type { UserDisplay } from '@/domain/records/user';
import { HOLE_PREVIEW_DURATION_MS } from '@/game/constants';
import type { RoundEnd } from '@/game/roundEnds';
import { judgeRound } from '@/shell/roundNews';
import {
  type CrowdAction,
  CrowdDispatchTypes,
  type CrowdState,
  crowdReducer,
  initialCrowdState,
} from '../crowd/crowdReducer';

/** `message` stands in for the picture while it is not connected. */
export type FeedState = { initialized: boolean; connected: boolean; message: string };

export type WatchLiveState = CrowdState & {
  courseAggregateView?: CourseAggregateView | null;
  /** Missing until the robot has said how it is. */
  currentPuttRobotStatus?: PuttRobotStatusEnum;
  currentInControlUser?: { id?: string; userDisplay?: UserDisplay | null };
  viewingProfileUserId?: string;
  numberOfUsersWatching: number;
  /** A number, or "max" when the course is full. */
  numberOfUsersQueuedForFirstHole: number | string;
  watchCamConnected: FeedState;

  /** The player's own round waits on this course. */
  isInGame: boolean;
  /** The player's round. On another course it goes on there when its turn comes. */
  roundAggregate?: RoundAggregate | null;
  playingStatus?: PlayingStatus;
  waitTimeSeconds: number;
  gameMenuVisible: boolean;
  multiplayerLeaveModalVisible: boolean;
  /** The round or the match is being given up. */
  isCancelling: boolean;
  /** The round has ended, and the player reads why. */
  ending?: RoundEnd;
  /** The round could not be given up, and goes on. */
  hasLeaveFailed: boolean;
};

export const initialWatchLiveState: WatchLiveState = {
  ...initialCrowdState,
  numberOfUsersWatching: 0,
  numberOfUsersQueuedForFirstHole: '0',
  watchCamConnected: { initialized: false, connected: false, message: '' },
  isInGame: false,
  waitTimeSeconds: HOLE_PREVIEW_DURATION_MS / 1000,
  gameMenuVisible: false,
  multiplayerLeaveModalVisible: false,
  isCancelling: false,
  hasLeaveFailed: false,
};

type Settable =
  | 'courseAggregateView'
  | 'currentPuttRobotStatus'
  | 'viewingProfileUserId'
  | 'numberOfUsersWatching'
  | 'numberOfUsersQueuedForFirstHole'
  | 'watchCamConnected'
  | 'roundAggregate'
  | 'gameMenuVisible'
  | 'multiplayerLeaveModalVisible'
  | 'isCancelling'
  | 'ending'
  | 'hasLeaveFailed';
type Payloads = { [Field in Settable as `SET_${Field}`]: WatchLiveState[Field] } & {
  EVENT_broadcastPuttRobotStatusToWatchCameraGroup: Pick<
    WatchLiveState,
    'currentPuttRobotStatus' | 'currentInControlUser'
  >;
  EVENT_broadcastRoundAggregateSync: { roundAggregate: RoundAggregate };
  EVENT_updatePlayingStatus: PlayingStatus;
};
export type WatchLiveAction =
  { [Type in keyof Payloads]: { type: Type; payload: Payloads[Type] } }[keyof Payloads] | CrowdAction;

export const WatchLiveDispatchTypes = {
  SET_courseAggregateView: 'SET_courseAggregateView',
  SET_currentPuttRobotStatus: 'SET_currentPuttRobotStatus',
  SET_viewingProfileUserId: 'SET_viewingProfileUserId',
  SET_numberOfUsersWatching: 'SET_numberOfUsersWatching',
  SET_numberOfUsersQueuedForFirstHole: 'SET_numberOfUsersQueuedForFirstHole',
  SET_watchCamConnected: 'SET_watchCamConnected',
  SET_roundAggregate: 'SET_roundAggregate',
  SET_gameMenuVisible: 'SET_gameMenuVisible',
  SET_multiplayerLeaveModalVisible: 'SET_multiplayerLeaveModalVisible',
  SET_isCancelling: 'SET_isCancelling',
  SET_ending: 'SET_ending',
  SET_hasLeaveFailed: 'SET_hasLeaveFailed',
  EVENT_broadcastPuttRobotStatusToWatchCameraGroup: 'EVENT_broadcastPuttRobotStatusToWatchCameraGroup',
  EVENT_broadcastRoundAggregateSync: 'EVENT_broadcastRoundAggregateSync',
  EVENT_updatePlayingStatus: 'EVENT_updatePlayingStatus',
  ...CrowdDispatchTypes,
} as const satisfies { [Type in WatchLiveAction['type']]: Type };

const isOfCrowd = (action: WatchLiveAction): action is CrowdAction => action.type in CrowdDispatchTypes;

export const isOnCourse = (
  { courseAggregateView }: Pick<WatchLiveState, 'courseAggregateView'>,
  { round }: RoundAggregate,
) => !round?.courseId || round.courseId === courseAggregateView?.course.id;

/** The player waits here, or is called to the robot on another course. */
export const needsHole = ({ isInGame, roundAggregate }: WatchLiveState) =>
  isInGame || !!roundAggregate?.robotPlayer?.isReady;

export function watchLiveReducer(state: WatchLiveState, action: WatchLiveAction): WatchLiveState {
  if (isOfCrowd(action)) return { ...state, ...crowdReducer(state, action) };
  switch (action.type) {
    case 'EVENT_broadcastPuttRobotStatusToWatchCameraGroup':
      return { ...state, ...action.payload };
    case 'EVENT_broadcastRoundAggregateSync': {
      const { roundAggregate } = action.payload;
      if (judgeRound(state.roundAggregate, roundAggregate) === 'old') return state;
      const isInGame = isOnCourse(state, roundAggregate) && (state.isInGame || !!roundAggregate.holeQueue);
      return { ...state, isInGame, roundAggregate };
    }
    case 'EVENT_updatePlayingStatus':
      return {
        ...state,
        playingStatus: action.payload,
        waitTimeSeconds: action.payload.callerWaitTimeEstimateSeconds,
      };
    default:
      return action.type in WatchLiveDispatchTypes
        ? { ...state, [action.type.slice('SET_'.length)]: action.payload }
        : state;
  }
}
