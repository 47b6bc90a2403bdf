import { ZbqLogger } from '@/domain/ZbqLogger';
import type { ConnectionHub } from '@/realtime/ConnectionHub';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import type { Watch } from './Watch';

const log = new ZbqLogger('WatchLiveScreenV2');
const LONGEST_ANSWER_MS = 5000;

/** Answers whether it was done. Holds nothing up: the groups are joined anew with every connection. */
export async function callConnectionHub(call: (hub: ConnectionHub) => Promise<unknown>) {
  const hub = HubConnectionManager.getInstance().connections.ConnectionHub;
  try {
    if (!hub) return false;
    await inTime(call(hub), LONGEST_ANSWER_MS);
    return true;
  } catch (error) {
    log.warn('the connection hub did not do as asked', errorRecord(error));
    return false;
  }
}

const groupOf = (cameraId: string) => `WatchCam:${cameraId}`;

/** The camera whose watchers chat with each other: the global one keeps them while it moves. */
const chatCameraIdOf = (watch: Watch) => watch.globalCamera?.watchCameraId ?? watch.camera?.id;
export const chatGroupOf = (watch: Watch) => groupOf(chatCameraIdOf(watch) ?? '');
/** Predictions are about the putts of one course. */
export const predictionGroupOf = ({ camera }: Watch) => groupOf(camera?.id ?? '');

const viewerOf = (watch: Watch) => ({
  watchCameraId: chatCameraIdOf(watch) ?? '',
  courseId: watch.camera?.courseId ?? '',
  isGlobalWatchCamera: watch.isGlobalWatchCam,
});

export function joinAllGroupsAndStream(watch: Watch) {
  const { camera } = watch;
  const cameraId = chatCameraIdOf(watch);
  if (!camera || !cameraId) return;
  // The voting may have closed meanwhile, and nobody need say so again.
  watch.dispatch({ type: 'SET_isAnnounced', payload: false });
  for (const call of [
    (hub: ConnectionHub) => hub.clientJoinChatGroup(chatGroupOf(watch)),
    (hub: ConnectionHub) => hub.clientJoinPredictionGroup(predictionGroupOf(watch)),
    (hub: ConnectionHub) => hub.clientAddWatchCameraStreamViewerV2(viewerOf(watch)),
    (hub: ConnectionHub) => hub.clientJoinCourseGroupByWatchCameraId(cameraId),
    (hub: ConnectionHub) => hub.clientGetHoleQueueCountByCourseIdAndHoleNumber(camera.courseId ?? '', 1),
    (hub: ConnectionHub) => hub.clientGetCurrentPuttRobotStatus(camera.robotId ?? ''),
  ])
    void callConnectionHub(call);
}

/** The course's profile, where it lies beneath, has joined the course's group by now and stays in it. */
export function leaveAllGroupsAndStream(watch: Watch, isProfileBeneath: boolean) {
  const { camera, course, globalCamera } = watch;
  if (!camera) return;
  void callConnectionHub((hub) => hub.clientLeaveChatGroup(chatGroupOf(watch)));
  void callConnectionHub((hub) => hub.clientLeavePredictionGroup(predictionGroupOf(watch)));
  void callConnectionHub((hub) => hub.clientRemoveWatchCameraStreamViewerV2(viewerOf(watch)));
  if (isProfileBeneath) return;
  void callConnectionHub((hub) =>
    hub.clientLeaveCourseGroupV2(course?.id ?? '', globalCamera?.watchCameraId ?? null),
  );
}
