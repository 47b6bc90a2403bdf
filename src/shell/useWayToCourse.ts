import { NavigationService } from '@/domain/NavigationService';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { useIsLookedAt } from '@/ui/useIsLookedAt';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { useCommonRootContext } from './CommonRootContext';

const log = new ZbqLogger('useWayToCourse');

/**
 * From any screen to a course's profile, which then is the whole history. One way at a time; an answer that comes once
 * the player has left the screen, or opened another above it, leads nowhere.
 */
export function useWayToCourse(setErrorKey: (key?: ServerTextKey) => void) {
  const { setNavState } = useCommonRootContext();
  const { run, isRunning } = useOneAtATime();
  const isWanted = useIsLookedAt();

  const goToCourseProfile = (courseId: string | null | undefined) =>
    run(async () => {
      if (!courseId) return;
      setErrorKey(undefined);
      try {
        const { data: courseAggregateView } = await inTime(CourseAggregateAPI.getByCourseId(courseId));
        if (!courseAggregateView?.course?.id) throw new Error('The answer holds no course');
        if (!isWanted()) return;
        // The next press on the Play tab then leads to its first screen.
        setNavState({ hasAuthDone: true, isFromResultScreen: true });
        const params = { isFromResultScreen: true, courseAggregateView };
        NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'CourseDetail', params } });
      } catch (error) {
        log.error('a course could not be opened', errorRecord(error));
        if (isWanted()) setErrorKey(ServerTextKey.COURSE_VIEW_ERROR);
      }
    });

  return { goToCourseProfile, isRunning };
}
