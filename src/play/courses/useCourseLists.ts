/*
 * Keeps a list of courses for each tab and fills it page by page. A new load cancels the running
 * one, and an answer that comes after its cancel is dropped. Lists are held twice, in state for
 * drawing and in a ref for the callbacks, and both are written through change. Further pages are
 * fetched only after allowPaging, or after a reload of a long list, has permitted them.
 */
import dayjs from 'dayjs';
import { useCallback, useMemo, useRef, useState } from 'react';
import type { CourseAggregateView } from '@/domain/records/course';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { coursesSelector } from './coursesSelector';

const log = new ZbqLogger('CourseSelectScreen');

const FIRST_PAGE_LENGTH = 40;
const NEXT_PAGE_LENGTH = 20;
/**
 * Whole minutes are counted and must exceed this, so a list turns stale after 31.
 */
const FRESH_MINUTES = 30;

type CourseTabList = {
  /** Missing until a first page has come, or failed to. */
  courses?: CourseAggregateView[];
  /** The first page could not be loaded. */
  hasFailed?: boolean;
  /** Where the server's next page starts. */
  newIndex: number;
  /** Further pages may be asked for. */
  shouldRequest: boolean;
};
/**
 * Shared by all tabs that have no entry yet. change copies it, so it must not be altered in place.
 */
const UNSEEN: CourseTabList = { newIndex: 0, shouldRequest: false };

type Lists = Record<string, CourseTabList>;
type OnFirstPage = (tabId: string) => void;

/** The courses of each tab, loaded page by page: one page at a time, of whichever tab was asked for last. */
export function useCourseLists(onFirstPage: OnFirstPage) {
  const [lists, setLists] = useState<Lists>({});
  const latest = useRef(lists);
  const [loadingTabId, setLoadingTabId] = useState<string>();
  const running = useRef<{ tabId: string; controller: AbortController }>(undefined);
  const lastLoadedAt = useRef<number>(undefined);

  const listOf = useCallback((tabId: string) => latest.current[tabId] ?? UNSEEN, []);
  const change = useCallback(
    (tabId: string, news: Partial<CourseTabList>) => {
      // The ref is written before the state, so a callback that runs before the next render
      // already reads the new list.
      latest.current = { ...latest.current, [tabId]: { ...listOf(tabId), ...news } };
      setLists(latest.current);
    },
    [listOf],
  );

  const loadTabCourses = useCallback(
    async (tabId: string, track = true, startIndex = 0, count = FIRST_PAGE_LENGTH) => {
      // If the player had reached index 60, a reload asks for 60 courses from 0 instead of 40, and
      // the list doesn't shrink under them.
      const { newIndex } = listOf(tabId);
      // From the start, all that the player had reached comes in one go.
      const isReload = startIndex === 0 && newIndex > FIRST_PAGE_LENGTH;
      if (isReload) change(tabId, { shouldRequest: true });

      running.current?.controller.abort();
      const load = { tabId, controller: new AbortController() };
      const { signal } = load.controller;
      running.current = load;
      setLoadingTabId(tabId);

      let hasArrived = false;
      try {
        const size = isReload ? newIndex : count;
        const { data } = await inTime(
          CourseAggregateAPI.getCourseAggregatesByTabId(tabId, startIndex, size, load.controller),
        );
        // The answer may still arrive after a cancel, and must not touch the list then.
        if (!signal.aborted) {
          const entries = data?.courses ?? [];
          const page = coursesSelector(entries);
          // Without an index from the server it counts what was asked for: 40 + 20 = 60.
          const nextIndex = data?.nextPageIndex ?? startIndex + size;
          if (startIndex === 0) change(tabId, { courses: page, hasFailed: false, newIndex: nextIndex });
          else {
            // Read again after the wait, since allowPaging may have changed the entry meanwhile.
            const { courses = [], shouldRequest } = listOf(tabId);
            // Paging ends at a short answer, such as 19 of 20. The raw entries are counted,
            // because the filter may shorten a page although the server has more. Each page is
            // sorted by itself and appended.
            change(tabId, {
              courses: page.length ? [...courses, ...page] : courses,
              newIndex: nextIndex,
              shouldRequest: shouldRequest && entries.length >= count,
            });
          }
          lastLoadedAt.current = Date.now();
          hasArrived = true;
        }
      } catch (error) {
        // Cancelled: the player went elsewhere, and finds here what was here.
        if (!signal.aborted) {
          log.error('loading courses failed', errorRecord(error));
          // A later page that fails leaves the list as it was, so it can be asked for again.
          if (startIndex === 0) change(tabId, { courses: [], hasFailed: true });
        }
      }
      // A cancelled load may finish after its successor has started, and must not clear the
      // successor's loading state.
      if (running.current === load) {
        running.current = undefined;
        setLoadingTabId(undefined);
      }
      if (track) onFirstPage(tabId);
      return hasArrived;
    },
    [listOf, change, onFirstPage],
  );

  // The actions keep their identity as long as onFirstPage does, so the caller should pass a
  // stable function.
  const actions = useMemo(
    () => ({
      loadTabCourses,
      loadNextPage(tabId: string) {
        const { courses, newIndex, shouldRequest } = listOf(tabId);
        // Asking again while this tab is loading would cancel that very load.
        if (!courses?.length || !shouldRequest || running.current?.tabId === tabId) return;
        void loadTabCourses(tabId, false, newIndex, NEXT_PAGE_LENGTH);
      },
      allowPaging: (tabId: string) => change(tabId, { shouldRequest: true }),
      cancelLoad: () => running.current?.controller.abort(),
      /** Whether a list that was loaded once should be loaded anew. */
      isStale(tabId: string) {
        const { courses } = listOf(tabId);
        const minutes = lastLoadedAt.current && dayjs().diff(lastLoadedAt.current, 'minute');
        // An empty list is always stale, also after a failure; one that was never loaded is not.
        return courses?.length === 0 || (!!courses && (minutes ?? 0) > FRESH_MINUTES);
      },
    }),
    [loadTabCourses, listOf, change],
  );
  return { lists, loadingTabId, ...actions };
}
