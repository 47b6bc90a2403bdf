import { NavigationService } from '@/domain/NavigationService';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { errorRecord } from '@/services/errorRecord';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { useIsShown } from '@/ui/useIsShown';
import { useOneAtATime } from '@/ui/useOneAtATime';

const log = new ZbqLogger('UserStandingsModal');

/** From a standing to where it can be improved. */
export function useStandingJumps(setErrorKey: (key?: ServerTextKey) => void) {
  const { setNavState } = useCommonRootContext();
  const { run } = useOneAtATime();
  const isShown = useIsShown();

  const goToLeagues = () => NavigationService.resetToTab({ screen: 'LeadersTab' });

  const goToCourseProfile = (courseId: string | null | undefined) =>
    run(async () => {
      if (!courseId) return;
      setErrorKey(undefined);
      try {
        const { data: courseAggregateView } = await CourseAggregateAPI.getByCourseId(courseId);
        if (!courseAggregateView) throw new Error('The answer holds no course');
        if (!isShown()) return;
        // The next press on the Play tab then leads to its first screen.
        setNavState({ hasAuthDone: true, isFromResultScreen: true });
        const params = { isFromResultScreen: true, courseAggregateView };
        NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'CourseDetail', params } });
      } catch (error) {
        log.error('a course could not be opened', errorRecord(error));
        setErrorKey(ServerTextKey.COURSE_VIEW_ERROR);
      }
    });

  return { goToLeagues, goToCourseProfile };
}
