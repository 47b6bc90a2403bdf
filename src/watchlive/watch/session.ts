import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import type { Watch } from './Watch';

/** Tells once how long the player watched; the next session begins when asked. */
export function createSession(watch: Watch) {
  let startedAt: number | undefined;
  return {
    begin() {
      startedAt = Date.now();
    },
    logWatchLiveCompleteSession() {
      if (startedAt === undefined) return;
      const { course } = watch;
      void trackEvent(AnalyticEventName.WatchLive_CompleteSession, {
        sessionDurationSeconds: Math.trunc((Date.now() - startedAt) / 1000),
        courseId: course?.id,
        courseName: course?.displayName,
        hasLiveHost: Number(!!course?.hasLiveHost),
        hostDisplayName: course?.hostDisplayName,
        hostId: course?.hostId ?? '',
        inGame: 0,
        isGlobalWatchCam: Number(watch.isGlobalWatchCam),
      });
      startedAt = undefined;
    },
  };
}
