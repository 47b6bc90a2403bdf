import { ChatMessageTypeLocal, PuttRobotStatusEnum } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import type { HubClient, HubDefinition } from '../server/Hub';
import { record, text } from '../server/input';
import { say } from './chat';

/** Chat and predictions of one camera bear the same name, and are left one by one. */
const predictionGroup = (name: unknown) => `Predictions:${text(name)}`;
const watchers = (courseId: string) => `Watching:${courseId}`;

export function connectionHub(backend: Backend): HubDefinition {
  const { rounds } = backend;
  const hub = () => backend.hubs.connection;

  const tellWatching = (courseId: string) => {
    const crowd = backend.world.courseCrowds[courseId]?.watching ?? 0;
    hub().toGroup(courseId, 'BroadcastNumberOfPlayersWatching', crowd + hub().groupSize(watchers(courseId)));
  };
  const courseOfCamera = (cameraId: unknown) =>
    Object.values(backend.world.courses).find((course) =>
      course.watchCameras?.some((camera) => camera.id === cameraId),
    )?.id ?? text(cameraId);
  const joinCourse = (client: HubClient, courseId: string) => {
    client.groups.add(courseId);
    tellWatching(courseId);
  };
  const watch = (client: HubClient, viewer: unknown, watching: boolean) => {
    const { courseId, watchCameraId } = record(viewer);
    const course = text(courseId) || courseOfCamera(watchCameraId);
    if (watching) client.groups.add(watchers(course));
    else client.groups.delete(watchers(course));
    tellWatching(course);
  };

  return {
    acknowledged: [
      'BroadcastResumeRound',
      'BroadcastPlayerQueuedForFirstHole',
      'BroadcastSuccessfulTransactionV2',
    ],
    connected: (client) => client.send('BroadcastCallerHubConnected', client.id),
    disconnected(client) {
      for (const group of client.groups) {
        if (group.startsWith(watchers(''))) tellWatching(group.slice(watchers('').length));
      }
    },
    methods: {
      ClientPing: (client) => client.send('BroadcastPing'),

      ClientJoinCourseTabIdGroup(client, tabId) {
        client.groups.add(text(tabId));
        const courseIds = backend.world.courseTabs[text(tabId)]?.courseIds ?? [];
        const coursesLiveStatus = Object.fromEntries(
          courseIds.map((id) => [id, String(rounds.queueLength(id))]),
        );
        client.send('BroadcastCoursesLivePlayersCountForCourseTabGroups', tabId, coursesLiveStatus);
      },
      ClientLeaveCourseTabIdGroup: (client, tabId) => void client.groups.delete(text(tabId)),
      ClientJoinCourseGroup: (client, courseId) => joinCourse(client, text(courseId)),
      ClientLeaveCourseGroupV2: (client, courseId) => void client.groups.delete(text(courseId)),
      ClientJoinCourseGroupByWatchCameraId(client, cameraId) {
        const courseId = courseOfCamera(cameraId);
        joinCourse(client, courseId);
        const course = backend.courseView(courseId);
        if (course) client.send('BroadcastConnectedCourse', course);
      },
      ClientLeaveCourseGroupByWatchCameraId: (client, cameraId) =>
        void client.groups.delete(courseOfCamera(cameraId)),
      ClientAddWatchCameraStreamViewerV2: (client, viewer) => watch(client, viewer, true),
      ClientRemoveWatchCameraStreamViewerV2: (client, viewer) => watch(client, viewer, false),

      ClientGetCurrentPuttRobotStatus(client, robotId) {
        const robot = backend.world.robots[text(robotId)];
        client.send('BroadcastRobotStatus', robot?.status ?? PuttRobotStatusEnum.Offline);
      },
      ClientGetHoleQueueCountByCourseIdAndHoleNumber: (client, courseId) =>
        client.send('BroadcastHoleQueueCount', rounds.queueLength(text(courseId))),

      ClientJoinChatGroup(client, group) {
        client.groups.add(text(group));
        const earlier = backend.world.chats[text(group)];
        if (earlier) client.send('BroadcastChatMessagesV2', earlier, true);
      },
      ClientLeaveChatGroup: (client, group) => void client.groups.delete(text(group)),
      ClientSendChatMessage(client, group, sent) {
        const { rawMessage, predefinedChatMessageId, messageType } = record(sent);
        say(backend, text(group), client.userId, {
          messageType:
            messageType === ChatMessageTypeLocal.PredefinedMsg ? messageType : ChatMessageTypeLocal.RawMsg,
          rawMessage: text(rawMessage),
          predefinedChatMessageId: text(predefinedChatMessageId),
        });
      },
      ClientReportChatMessage(_client, group, messageId) {
        const { chats } = backend.world;
        chats[text(group)] = (chats[text(group)] ?? []).filter((message) => message.id !== messageId);
        hub().toGroup(text(group), 'BroadcastRemoveChatMessages', [messageId]);
      },

      ClientJoinPredictionGroup: (client, group) => void client.groups.add(predictionGroup(group)),
      ClientLeavePredictionGroup: (client, group) => void client.groups.delete(predictionGroup(group)),
    },
  };
}
