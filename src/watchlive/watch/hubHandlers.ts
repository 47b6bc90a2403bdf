import type { HubOptions } from '@/realtime/useSignalRHub';
import { joinHoleChannels } from '@/realtime/videoChannels';
import { crowdHandlers } from '../crowd/crowdHandlers';
import { hearCamera, refetchCourse, rejoinCourseGroup } from './course';
import { endHandlers } from './endOfRound';
import { getPlayingStatus, waitForHole } from './firstHole';
import { answerHealthCheck, askForRound, hearRound } from './ownRound';
import type { Watch } from './Watch';
import { needsHole } from './watchLiveReducer';

type Subscriptions = NonNullable<HubOptions['subscriptions']>;

export const connectionHubHandlers = (watch: Watch): Subscriptions => ({
  ConnectionHub_broadcastOnCourseUpdated: (courseId) => void refetchCourse(watch, courseId),
  ConnectionHub_broadcastPuttRobotStatusToWatchCameraGroup: ({
    status,
    inControlUserDisplay,
    inControlUserId,
  }) =>
    watch.dispatch({
      type: 'EVENT_broadcastPuttRobotStatusToWatchCameraGroup',
      payload: {
        currentPuttRobotStatus: status,
        currentInControlUser: { id: inControlUserId ?? undefined, userDisplay: inControlUserDisplay },
      },
    }),
  ConnectionHub_broadcastRobotStatus: (payload) =>
    watch.dispatch({ type: 'SET_currentPuttRobotStatus', payload }),
  ConnectionHub_broadcastNumberOfPlayersWatching: (payload) =>
    watch.dispatch({ type: 'SET_numberOfUsersWatching', payload }),
  ConnectionHub_broadcastHoleQueueCount: (payload) =>
    watch.dispatch({ type: 'SET_numberOfUsersQueuedForFirstHole', payload }),
  ConnectionHub_broadcastConnectedCourse: (view) => hearCamera(watch, view),
  ConnectionHub_broadcastConnectedCourseChanged: ({ id }) => void rejoinCourseGroup(watch, id),
  ...crowdHandlers(watch),
});

export const holeHubHandlers = (watch: Watch): Subscriptions => ({
  HoleHub_broadcastCallerHubConnected: () => {
    if (needsHole(watch.state) && !watch.hasLeft) void waitForHole(watch);
    void askForRound(watch);
  },
  HoleHub_broadcastCurrentWebRtcChannelsv2: ({ channels }) => {
    // The green is heard through the stream.
    watch.webRtc.toggleAllAudioTracks(false);
    joinHoleChannels(watch.webRtc, channels);
  },
  HoleHub_broadcastRoundAggregateSync: (roundAggregate) => hearRound(watch, roundAggregate),
  HoleHub_broadcastResumeRoundWithCourse: ({ roundAggregate }) => {
    if (roundAggregate) hearRound(watch, roundAggregate);
  },
  HoleHub_broadcastMyPlayingStatusV2: (payload) =>
    watch.dispatch({ type: 'EVENT_updatePlayingStatus', payload }),
  HoleHub_broadcastNewPlayingStatusAvailable: ({ puttRobot }) =>
    void getPlayingStatus(watch, puttRobot.holes[0]),
  HoleHub_broadcastFirstHoleQueueHealthCheck: (roundId) => void answerHealthCheck(watch, roundId),
  ...endHandlers(watch),
});
