import type { CourseAggregateView } from '@/domain/records/course';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { roundStart } from '@/play/RoundStart';
import { withCourseNews } from '@/play/withCourseNews';
import { answerOrder } from '@/services/answerOrder';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { inTime } from '@/services/inTime';
import { logRefusal } from '@/services/logRefusal';
import { needHoles } from '@/services/useGetRoundMetaData';
import { loadChatGifts } from '../crowd/gifts/giftActions';
import { callConnectionHub, predictionGroupOf } from './groups';
import type { Watch } from './Watch';

const log = new ZbqLogger('WatchLiveScreenV2');
const PATIENCE_MS = 6500;
const beginCourse = answerOrder();

/** Asks for the course anew, unless another one is watched by now. */
export async function refetchCourse(watch: Watch, courseId: string) {
  if (watch.course?.id !== courseId) return;
  const isNews = beginCourse();
  try {
    const { data } = await inTime(CourseAggregateAPI.getByCourseId(courseId), PATIENCE_MS);
    const held = watch.state.courseAggregateView;
    if (!data?.course || !held || held.course.id !== courseId || !isNews()) return;
    watch.dispatch({ type: 'SET_courseAggregateView', payload: withCourseNews(held, data) });
  } catch (error) {
    logRefusal(log, error);
  }
}

async function moveTo(watch: Watch, view: CourseAggregateView) {
  void needHoles(view.course.id);
  const former = predictionGroupOf(watch);
  // Before any wait: a price that the player is told while the hub answers must be that of the course to play.
  watch.dispatch({ type: 'SET_courseAggregateView', payload: view });
  watch.dispatch({ type: 'EVENT_leaveCourse' });
  await callConnectionHub((hub) => hub.clientLeavePredictionGroup(former));
  // What its group told until then goes, too.
  watch.dispatch({ type: 'EVENT_leaveCourse' });
  if (watch.state.visibleChatContainer === 'gifts') void loadChatGifts(watch);
  await Promise.all([
    callConnectionHub((hub) => hub.clientJoinPredictionGroup(predictionGroupOf(watch))),
    callConnectionHub((hub) => hub.clientGetHoleQueueCountByCourseIdAndHoleNumber(view.course.id, 1)),
  ]);
}

/** Whoever has a round here, or is about to pay for one, stays with its course. */
const staysHere = ({ state, isPaying }: Watch) => state.isInGame || isPaying || roundStart.isBusy;

/** Shows the course that the global camera has moved to: one after another, and of several only the newest. */
export async function followCamera(watch: Watch) {
  if (watch.isFollowing) return;
  watch.isFollowing = true;
  while (watch.nextView && !watch.isGone && !staysHere(watch)) {
    const { nextView } = watch;
    watch.nextView = undefined;
    if (nextView.course.id !== watch.course?.id) await moveTo(watch, nextView);
  }
  watch.isFollowing = false;
}

export function hearCamera(watch: Watch, view: CourseAggregateView) {
  if (!watch.globalCamera) return;
  watch.nextView = view;
  void followCamera(watch);
}

/** The group is that of a course: its watchers join the next one's, which tells them that course. */
export async function rejoinCourseGroup(watch: Watch, courseId: string) {
  const cameraId = watch.globalCamera?.watchCameraId;
  const { course } = watch;
  if (!cameraId || !course || courseId === course.id || watch.state.isInGame) return;
  await callConnectionHub((hub) => hub.clientLeaveCourseGroupV2(course.id, cameraId));
  await callConnectionHub((hub) => hub.clientJoinCourseGroupByWatchCameraId(cameraId));
}
