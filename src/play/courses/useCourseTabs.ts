import { useCallback, useState } from 'react';
import type { CourseTab } from '@/domain/records/course';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { CourseTabsAPI } from '@/services/CourseTabsAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { StorageHelper } from '@/services/storage';

const log = new ZbqLogger('CourseSelectScreen');

type TabList = {
  /** In display order; missing until they first came. */
  tabs?: CourseTab[];
  /** The tab that the pager opens on. */
  firstIndex: number;
  hasFailed: boolean;
};

/** The tab that the player was sent to, else the one whose course was opened last; that memory serves once. */
function takeFirstTabId(wanted: string | undefined) {
  if (wanted) return wanted;
  const stored = StorageHelper.retrievePersistedCourseTabId();
  if (stored) StorageHelper.clearPersistedCourseTabId();
  return stored;
}

export function useCourseTabs(wantedTabId: string | undefined) {
  const [list, setList] = useState<TabList>({ firstIndex: 0, hasFailed: false });

  const getActiveTabs = useCallback(async () => {
    setList((last) => ({ ...last, hasFailed: false }));
    try {
      const { data } = await inTime(CourseTabsAPI.getActive());
      if (!Array.isArray(data)) return;
      const tabs = [...data].sort((a, b) => (a.displayOrder ?? 0) - (b.displayOrder ?? 0));
      const firstTabId = takeFirstTabId(wantedTabId);
      const index = tabs.findIndex(({ id }) => id === firstTabId);
      setList(({ firstIndex }) => ({ tabs, firstIndex: index < 0 ? firstIndex : index, hasFailed: false }));
    } catch (error) {
      log.error('loading tabs failed', errorRecord(error));
      setList((last) => ({ ...last, hasFailed: true }));
    }
  }, [wantedTabId]);

  return { ...list, getActiveTabs };
}
