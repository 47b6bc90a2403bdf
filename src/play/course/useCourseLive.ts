import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useState } from 'react';
import { coursesLiveStatusAtom } from '@/domain/atoms/courses';
import { ZbqLogger } from '@/domain/ZbqLogger';
import type { ConnectionHub } from '@/realtime/ConnectionHub';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { useConnectionHubGroups } from '@/realtime/useConnectionHubGroups';
import { useConnectionHub } from '@/realtime/useSignalRHub';

const log = new ZbqLogger('CourseProfileScreen');

/** How many wait for the course's first hole and how many watch, as the backend tells it. */
export function useCourseLive(courseId: string, onCourseUpdated: () => unknown) {
  const formerCount = useAtomValue(coursesLiveStatusAtom)[courseId] ?? '0';
  const [queueCount, setQueueCount] = useState<string>();
  const [watching, setWatching] = useState<number>();

  useConnectionHub({
    subscriptionMethod: 'focus',
    subscriptions: {
      ConnectionHub_broadcastOnCourseUpdated: (id) => id === courseId && onCourseUpdated(),
      ConnectionHub_broadcastNumberOfPlayersWatching: setWatching,
      ConnectionHub_broadcastHoleQueueCount: (count) => setQueueCount(String(count)),
    },
  });

  useConnectionHubGroups(
    useCallback(
      (hub: ConnectionHub) => {
        hub.clientJoinCourseGroup(courseId).catch(log.error);
        hub.clientGetHoleQueueCountByCourseIdAndHoleNumber(courseId, 1).catch(log.error);
        // The live view above this screen is in the same group, so only the end of this screen leaves it. What that
        // view left is joined again with the next focus.
        return () => {};
      },
      [courseId],
    ),
  );
  useEffect(
    () => () => {
      const hub = HubConnectionManager.getInstance().connections.ConnectionHub;
      hub?.clientLeaveCourseGroupV2(courseId).catch(log.error);
    },
    [courseId],
  );

  return { queueCount: queueCount ?? formerCount, watching };
}
