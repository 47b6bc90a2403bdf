import { PuttRobotStatusEnum } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import type { HubClient, HubDefinition } from '../server/Hub';
import { record, text } from '../server/input';
import { courseOfCamera } from '../world/World';
import { chatMethods } from './chat';
import { shopMethods } from './shop';

const watchers = (courseId: string) => `Watching:${courseId}`;

export function connectionHub(backend: Backend): HubDefinition {
  const { rounds, predictions } = backend;
  const hub = () => backend.hubs.connection;

  const tellWatching = (courseId: string) => {
    const crowd = backend.world.courseCrowds[courseId]?.watching ?? 0;
    hub().toGroup(courseId, 'BroadcastNumberOfPlayersWatching', crowd + hub().groupSize(watchers(courseId)));
  };
  const courseIdOf = (cameraId: unknown) => courseOfCamera(backend.world, cameraId)?.id ?? text(cameraId);
  const joinCourse = (client: HubClient, courseId: string) => {
    client.groups.add(courseId);
    tellWatching(courseId);
  };
  const watch = (client: HubClient, viewer: unknown, watching: boolean) => {
    const { courseId, watchCameraId } = record(viewer);
    const course = text(courseId) || courseIdOf(watchCameraId);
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
      // This one measures the line.
      ClientPing: (client) => client.send('BroadcastPing'),

      ClientJoinCourseTabIdGroup(client, tabId) {
        client.groups.add(text(tabId));
        const courseIds = backend.world.courseTabs[text(tabId)]?.courseIds ?? [];
        const coursesLiveStatus = Object.fromEntries(
          courseIds.map((id) => [id, String(rounds.queueLength(id))]),
        );
        client.answer('BroadcastCoursesLivePlayersCountForCourseTabGroups', tabId, coursesLiveStatus);
      },
      ClientLeaveCourseTabIdGroup: (client, tabId) => void client.groups.delete(text(tabId)),
      ClientJoinCourseGroup: (client, courseId) => joinCourse(client, text(courseId)),
      ClientLeaveCourseGroupV2: (client, courseId) => void client.groups.delete(text(courseId)),
      ClientJoinCourseGroupByWatchCameraId(client, cameraId) {
        const courseId = courseIdOf(cameraId);
        joinCourse(client, courseId);
        const course = backend.courseView(courseId);
        if (course) client.answer('BroadcastConnectedCourse', course);
      },
      ClientLeaveCourseGroupByWatchCameraId: (client, cameraId) =>
        void client.groups.delete(courseIdOf(cameraId)),
      ClientAddWatchCameraStreamViewerV2: (client, viewer) => watch(client, viewer, true),
      ClientRemoveWatchCameraStreamViewerV2: (client, viewer) => watch(client, viewer, false),

      ClientGetCurrentPuttRobotStatus(client, robotId) {
        const robot = backend.world.robots[text(robotId)];
        client.answer('BroadcastRobotStatus', robot?.status ?? PuttRobotStatusEnum.Offline);
        if (robot) rounds.desk(robot.id).robot.tellWatchers((...news) => client.answer(...news));
      },
      ClientGetHoleQueueCountByCourseIdAndHoleNumber: (client, courseId) =>
        client.answer('BroadcastHoleQueueCount', rounds.queueLength(text(courseId))),

      ClientJoinPredictionGroup: (client, name) => predictions.join(client, text(name)),
      ClientLeavePredictionGroup: (client, name) => predictions.leave(client, text(name)),
      ClientAddUserPrediction: (client, choice) => predictions.choose(client, choice),
      ...chatMethods(backend),
      ...shopMethods(backend),
    },
  };
}
