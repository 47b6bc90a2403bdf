/*
 * Decides what course selection fetches and in which order. Gaining the focus and coming back to
 * the app both lead through `enter` to `initialize`, which starts reloading a stale list, waits a
 * limited time for tabs, player data and free plays, and then fetches prizes and news. On a first
 * visit no tab is known yet, so the effect on `isMissing` loads the courses once the pager has
 * reported its page. `refresh` skips `enter` and reloads the shown list even if it is not stale.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { useFocusedAppState } from '@/domain/useAppState';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { HubConnectionManager, HubType } from '@/realtime/HubConnectionManager';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { getFreePlayReplenishStatus } from '@/services/useGetFreePlayStatus';
import { resetRoundMetaData } from '@/services/useGetRoundMetaData';
import { getUnclaimedPrizes } from '@/services/useGetUnclaimedPrizes';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { getUserDataState } from '@/services/useGetUserDataState';
import { useRegisterPushToken } from '@/services/useRegisterPushToken';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { usePurchaseSuccess } from '@/store/usePurchaseSuccess';
import type { ScreenChange } from '@/ui/TabRoute';
import { useScreenFocused } from '@/ui/useScreenFocused';
import { useWinnerBadge } from '../parts/useWinnerBadge';
import { useCourseLists } from './useCourseLists';
import { useCourseTabs } from './useCourseTabs';
import { useLiveCounts } from './useLiveCounts';

const log = new ZbqLogger('CourseSelectScreen');

/** What course selection loads, and when. `wantedTabId` is the tab that a link opens it on. */
export function useCourseSelect(wantedTabId: string | undefined) {
  const { getPushTokenAndRegister } = useRegisterPushToken();
  const isFocused = useScreenFocused();

  const { tabs, firstIndex, hasFailed, getActiveTabs } = useCourseTabs(wantedTabId);
  // Unset until the pager reports a screen. Until then `currentTabId` is undefined, so no list is
  // loaded and no live group is joined.
  const [page, setPage] = useState<ScreenChange>();
  // The backend may take the shown tab away; then the first one is shown.
  const currentTabId =
    page && tabs ? (tabs.find(({ id }) => id === page.routeName) ?? tabs[0])?.id : undefined;

  // Lets the callbacks read the latest tabs without depending on them. If `initialize` depended on
  // `tabs`, each answer of `getActiveTabs` would make a new `enter`, and the focus effect would
  // run and ask again without end.
  const now = useRef({ tabs, currentTabId });
  // Runs after each render and stands above the other effects here, so those of the same commit
  // already read the new values.
  useEffect(() => {
    now.current = { tabs, currentTabId };
  });

  const trackTab = useCallback((tabId: string) => {
    const displayName = now.current.tabs?.find(({ id }) => id === tabId)?.displayName || 'Not set';
    void trackEvent(AnalyticEventName.CourseSelect_TabSelected, { tabId, displayName });
  }, []);
  const { lists, loadingTabId, loadTabCourses, loadNextPage, allowPaging, cancelLoad, isStale } =
    useCourseLists(trackTab);

  const initialize = useCallback(
    async (force: boolean) => {
      const tabId = now.current.currentTabId;
      // Not awaited: the list loads beside the rest and does not count towards the time limit
      // below.
      if (tabId && (force || isStale(tabId))) void loadTabCourses(tabId);
      // What fails or hangs must not keep prizes and news from the player.
      await inTime(Promise.all([getUserDataState(), getActiveTabs(), getFreePlayReplenishStatus()])).catch(
        (error) => log.error(errorRecord(error)),
      );
      await Promise.all([getUnclaimedPrizes(), fetchUnreadNotifications()]);
    },
    [isStale, loadTabCourses, getActiveTabs],
  );
  const refresh = useCallback(() => void initialize(true), [initialize]);

  const enter = useCallback(() => {
    // A live course that the player left may still hold its video.
    void HubConnectionManager.getInstance().stopAllConnectionsOfType(HubType.WebrtcSignallingHub);
    return initialize(false);
  }, [initialize]);

  useFocusEffect(
    useCallback(() => {
      resetRoundMetaData();
      void enter();
      // Stops a running list load when the focus goes; `isMissing` picks the tab up again on
      // return if it still has no list.
      return cancelLoad;
    }, [enter, cancelLoad]),
  );
  useFocusedAppState(() => enter().then(() => getPushTokenAndRegister()));

  // Also what a swipe or a departure cut short: such a tab has no list yet.
  const isMissing =
    isFocused && !!currentTabId && loadingTabId !== currentTabId && !lists[currentTabId]?.courses;
  useEffect(() => {
    // A swipe from tab A to B while A still loads makes B missing, and its load starts here. Once
    // `loadingTabId` is B, `isMissing` turns false, so B is not asked for twice.
    if (isMissing && currentTabId) void loadTabCourses(currentTabId);
  }, [isMissing, currentTabId, loadTabCourses]);

  usePurchaseSuccess(async (purchase) => {
    if (currentTabId) await loadTabCourses(currentTabId, false);
    // Another purchase may have come in during the reload above; it stays, because just the one
    // handled here is cleared.
    appStore.set(successfulPurchaseAtom, (held) => (held === purchase ? undefined : held));
  });

  useWinnerBadge();

  useLiveCounts(currentTabId);

  return {
    tabs,
    firstIndex,
    hasFailed,
    retry: getActiveTabs,
    page,
    onChangeScreen: setPage,
    currentTabId,
    lists,
    isLoading: !!loadingTabId,
    loadTabCourses,
    loadNextPage,
    allowPaging,
    refresh,
  };
}
