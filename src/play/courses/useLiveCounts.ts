import { useCallback, useEffect, useState } from 'react';
import { ConnectionHubEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { coursesLiveStatusAtom } from '@/domain/atoms/courses';
import type { CourseTabLiveStatus } from '@/domain/records/hubs';
import { ZbqLogger } from '@/domain/ZbqLogger';
import type { ConnectionHub } from '@/realtime/ConnectionHub';
import { useConnectionHubGroups } from '@/realtime/useConnectionHubGroups';
import { useConnectionHub } from '@/realtime/useSignalRHub';

const log = new ZbqLogger('CourseSelectScreen');

/** A player who swipes on joins only where the swiping ends. */
const SETTLED_MS = 1000;

const subscriptions = {
  [ConnectionHubEventType.broadcastCoursesLivePlayersCountForCourseTabGroups]: ({
    coursesLiveStatus,
  }: CourseTabLiveStatus) => {
    if (coursesLiveStatus) appStore.set(coursesLiveStatusAtom, { ...coursesLiveStatus });
  },
};

/** Keeps the player counts of the shown tab's courses current while the screen has the focus. */
export function useLiveCounts(tabId: string | undefined) {
  useConnectionHub({ subscriptionMethod: 'focus', subscriptions });

  const [settledTabId, setSettledTabId] = useState<string>();
  useEffect(() => {
    const timer = setTimeout(() => setSettledTabId(tabId), SETTLED_MS);
    return () => clearTimeout(timer);
  }, [tabId]);

  // Until the new tab has settled there is none: the former one is left at once.
  const groupTabId = settledTabId === tabId ? tabId : undefined;
  useConnectionHubGroups(
    useCallback(
      (hub: ConnectionHub) => {
        if (!groupTabId) return undefined;
        hub.clientJoinCourseTabIdGroup(groupTabId).catch(log.error);
        return () => void hub.clientLeaveCourseTabIdGroup(groupTabId).catch(log.error);
      },
      [groupTabId],
    ),
  );
}
