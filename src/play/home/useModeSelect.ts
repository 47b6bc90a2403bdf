/*
 * Loads what the home screen shows and reacts to links that lead to it. Focus and return to the
 * app run `initialize`, which adds the daily streak and the music to `load`; a manual refresh runs
 * `load` alone. `load` first waits a limited time for the player's state, promotions and the
 * watched course, and then fetches prizes, news and hosted courses. Streaks and linked promotions
 * are not opened here but handed to the reward queue, which shows them in turn.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useRef, useState } from 'react';
import { isAppNavigatorReadyAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { userIdAtom } from '@/domain/atoms/user';
import type { Course } from '@/domain/records/course';
import type { EventPromo } from '@/domain/records/reward';
import { useFocusedAppState } from '@/domain/useAppState';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { useMultiplayerHub } from '@/realtime/useSignalRHub';
import { answerOrder } from '@/services/answerOrder';
import { ConsecutiveDayLoginRewardsAPI } from '@/services/ConsecutiveDayLoginRewardsAPI';
import { CoursesAPI } from '@/services/CoursesAPI';
import { EventPromosAPI } from '@/services/EventPromosAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { HttpError } from '@/services/rest';
import { getFreePlayReplenishStatus } from '@/services/useGetFreePlayStatus';
import { resetRoundMetaData } from '@/services/useGetRoundMetaData';
import { getUnclaimedPrizes } from '@/services/useGetUnclaimedPrizes';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { getUserDataState } from '@/services/useGetUserDataState';
import { useRegisterPushToken } from '@/services/useRegisterPushToken';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import type { ScreenProps } from '@/shell/screens';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { useWinnerBadge } from '../parts/useWinnerBadge';
import { noteStreak, useRewardQueue } from './useRewardQueue';
import { useWatchCourse } from './useWatchCourse';

const log = new ZbqLogger('PlayTabScreen');

/**
 * The player is noted before the request, so an answer that comes after a change of player is
 * dropped. Failures end here in the log and do not cut short the wait in `load`.
 */
async function getStreak() {
  const userId = appStore.get(userIdAtom);
  try {
    const { data } = await ConsecutiveDayLoginRewardsAPI.getDailyPlayStreakRewards();
    if (isStillPlayer(userId)) noteStreak(data);
  } catch (error) {
    log.error('asking for the daily streak failed', errorRecord(error));
  }
}

/** What the home screen loads, and when. */
export function useModeSelect({ route: { params }, navigation }: ScreenProps<'ModeSelectScreen'>) {
  const { clearDeepLinkObj, setIsInGame } = useCommonRootContext();
  const { getPushTokenAndRegister } = useRegisterPushToken();
  const { playSound } = useSoundPlayer();
  useMultiplayerHub();

  const { showPromotion } = useRewardQueue();
  const { loadWatchCourse, ...watch } = useWatchCourse();
  const [eventPromos, setEventPromos] = useState<EventPromo[]>();
  const [hostedCourse, setHostedCourse] = useState<Course>();

  // React calls `answerOrder` once, for the first render, and the state keeps what it returned, so
  // all promotion requests of this screen share one order.
  const [beginPromos] = useState(answerOrder);
  // Kept apart from the route's parameter until the promotion is found. If a load fails or does
  // not list it, the next one looks again.
  const linkedPromoId = useRef(params?.eventPromoId);
  const getEventPromos = useCallback(async () => {
    // Has to come before the request, so that it marks when this one began; asked again after the
    // answer, it tells whether the answer still counts.
    const isNews = beginPromos();
    try {
      const promos = (await EventPromosAPI.getActive()).data ?? [];
      if (!isNews()) return;
      setEventPromos(promos);
      const linked = promos.find(({ id }) => id === linkedPromoId.current);
      if (!linked) return;
      // Forgotten before it is shown, so that the next refresh does not queue the same promotion
      // again.
      linkedPromoId.current = undefined;
      showPromotion({ eventPromo: linked, fromDeepLink: true });
      // A home that is built anew must not open it again.
      navigation.setParams({ eventPromoId: undefined });
      clearDeepLinkObj();
    } catch (error) {
      log.error('loading promotions failed', errorRecord(error));
    }
  }, [showPromotion, navigation, clearDeepLinkObj, beginPromos]);

  const getCourseWithHosts = useCallback(async () => {
    try {
      setHostedCourse((await CoursesAPI.getCourseWithHosts()).data?.[0]);
    } catch (error) {
      // A 404 is taken as the answer that no course has a host, and the card's course goes. Other
      // failures leave the last known one standing.
      if (error instanceof HttpError && error.status === 404) setHostedCourse(undefined);
      else log.error('loading hosted courses failed', errorRecord(error));
    }
  }, []);

  const load = useCallback(
    async (...more: Promise<unknown>[]) => {
      // The calls start at once and side by side. `more` holds promises that are already running,
      // so they share the time limit without being delayed by it.
      const now = [getFreePlayReplenishStatus(), getUserDataState(), getEventPromos(), loadWatchCourse()];
      // What fails or hangs must not keep prizes and news from the player.
      await inTime(Promise.all([...now, ...more])).catch((error) => log.error(errorRecord(error)));
      await Promise.all([getUnclaimedPrizes(), fetchUnreadNotifications(), getCourseWithHosts()]);
    },
    [getEventPromos, loadWatchCourse, getCourseWithHosts],
  );
  const initialize = useCallback(() => {
    return load(getStreak(), playSound(Sounds[SoundId.BrowsingMusic]));
  }, [load, playSound]);

  useFocusEffect(
    useCallback(() => {
      resetRoundMetaData();
      // Not every way out of a round leads over its results, which say so, too.
      setIsInGame(false);
      void initialize();
    }, [initialize, setIsInGame]),
  );
  // Registering for pushes waits until the loading is through.
  useFocusedAppState(() => initialize().then(() => getPushTokenAndRegister()));

  useWinnerBadge();

  const isNavigatorReady = useAtomValue(isAppNavigatorReadyAtom);
  const showIAP = !!params?.showIAP;
  useEffect(() => {
    if (!showIAP) return;
    clearDeepLinkObj();
    // The parameter stays set, so the effect runs again and opens the shop once the navigator is
    // ready.
    if (!isNavigatorReady) return;
    // The navigators still write their first state, and the shop would not be in it.
    const timer = setTimeout(() => {
      // Taken away before leaving, or coming back to the home would open the shop again.
      navigation.setParams({ showIAP: undefined });
      navigation.navigate('IAPScreen');
    }, 0);
    return () => clearTimeout(timer);
  }, [showIAP, isNavigatorReady, clearDeepLinkObj, navigation]);

  return { ...watch, eventPromos, hostedCourse, showPromotion, refresh: () => void load() };
}
