/*
 * Fetches and holds the course of the first configured watch camera. The state serves the display,
 * while `held` also keeps the time of the answer, by which `freshWatchCourse` decides between the
 * held course and a new request. Calls that overlap share one request through `running`.
 */
import dayjs from 'dayjs';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useRef, useState } from 'react';
import { appConfigAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import type { CourseAggregateView } from '@/domain/records/course';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { errorRecord } from '@/services/errorRecord';
import { HttpError } from '@/services/rest';

const log = new ZbqLogger('PlayTabScreen');
const FRESH_MINUTES = 1;

/** The course that everybody can watch, as last fetched. */
export function useWatchCourse() {
  const [watchCourse, setWatchCourse] = useState<CourseAggregateView>();
  const held = useRef<{ course?: CourseAggregateView; at?: number }>({});

  const fetchWatchCourse = useCallback(async (cameraId: string) => {
    try {
      const course = (await CourseAggregateAPI.getByWatchCameraId(cameraId)).data ?? undefined;
      // An answer without a course is held as well, so while it is fresh `freshWatchCourse`
      // returns undefined without asking again.
      held.current = { course, at: Date.now() };
      setWatchCourse(course);
      return course;
    } catch (error) {
      log.error('loading the watched course failed', errorRecord(error));
      // Just a 404 takes the course away; after other failures the last one stays on display.
      if (error instanceof HttpError && error.status === 404) {
        held.current.course = undefined;
        setWatchCourse(undefined);
      }
      return undefined;
    }
  }, []);

  const running = useRef<Promise<CourseAggregateView | undefined>>(undefined);
  const loadWatchCourse = useCallback(async () => {
    const cameraId = appStore.get(appConfigAtom)?.globalWatchCameraConfigs?.[0]?.watchCameraId;
    if (!cameraId) return undefined;
    // Whoever calls while a request runs gets its promise. `fetchWatchCourse` catches its
    // failures, so the line that clears `running` is reached after those, too.
    running.current ??= fetchWatchCourse(cameraId);
    const course = await running.current;
    running.current = undefined;
    return course;
  }, [fetchWatchCourse]);

  // The configuration may come later than the screen.
  const cameras = useAtomValue(appConfigAtom)?.globalWatchCameraConfigs;
  // The effect asks once for each mounted screen, even if the configuration is replaced later.
  const wasAsked = useRef(false);
  useEffect(() => {
    if (!cameras?.length || wasAsked.current) return;
    wasAsked.current = true;
    void loadWatchCourse();
  }, [cameras, loadWatchCourse]);

  /** The held course while it is fresh, else what the backend says now. */
  const freshWatchCourse = useCallback(async () => {
    const { course, at } = held.current;
    // `diff` drops fractions, so 119 seconds count as 1 minute and are fresh, while 120 count as 2
    // and are not.
    const isFresh = at !== undefined && dayjs().diff(at, 'minute') <= FRESH_MINUTES;
    return isFresh ? course : loadWatchCourse();
  }, [loadWatchCourse]);

  return { watchCourse, hasCamera: !!cameras?.length, loadWatchCourse, freshWatchCourse };
}
