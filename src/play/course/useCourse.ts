/*
 * Holds the course that a screen shows and merges into it what the backend answers later. Each
 * request goes through `ask`, or for the holes through `inTime`, so a failure is logged and the
 * former value stays. Answers are merged into the `latest` ref first and then copied to the state
 * that is drawn. Mounting, focus and the app state each set off their own share of the requests.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import { CourseAttributesLocal, LeaderboardTypeLocal, TimeFrameEnumLocal } from '@/domain/LocalEnums';
import type { CourseDetailParams } from '@/domain/NavScreenKeys';
import type { CourseAggregateView } from '@/domain/records/course';
import type { Prize } from '@/domain/records/prize';
import { useFocusedAppState } from '@/domain/useAppState';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from '@/services/answerOrder';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { inTime } from '@/services/inTime';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { logRefusal } from '@/services/logRefusal';
import { TournamentsAPI } from '@/services/TournamentsAPI';
import { fetchRoundMetaData, turnRoundMetaDataTo } from '@/services/useGetRoundMetaData';
import { getUserDataState } from '@/services/useGetUserDataState';
import { withCourseNews } from '../withCourseNews';

const log = new ZbqLogger('CourseProfileScreen');

/** Without an answer in time the former value stays. */
async function ask<T>(request: Promise<{ data: T }>) {
  // A late or refused request and an answer with null data all end as undefined, so callers have
  // one case to check and need no catch.
  try {
    return (await inTime(request)).data ?? undefined;
  } catch (error) {
    logRefusal(log, error);
    return undefined;
  }
}

/** The course shown, kept up to date while its screen lives. */
export function useCourse({ courseAggregateView, isFromResultScreen }: CourseDetailParams) {
  const courseId = courseAggregateView.course.id;
  const [view, setView] = useState(courseAggregateView);
  // Hub events and answers come between two drawings and must build on each other.
  const latest = useRef(view);
  // True from the start when the details came along with the course or the player comes from a
  // result, so there is no first answer to wait for.
  const [hasAskedForTournament, setHasAskedForTournament] = useState(
    isFromResultScreen || !!courseAggregateView.tournament?.details,
  );
  const [hasAskedForHoles, setHasAskedForHoles] = useState(false);
  const [topGolferPrize, setTopGolferPrize] = useState<Prize>();

  // The initialiser runs once for each mounted screen, so course and tournament answers are put in
  // order separately, and that order outlasts the drawings.
  const [beginCourse] = useState(answerOrder);
  const [beginTournament] = useState(answerOrder);

  // The ref is written before the state. If two answers come before the next drawing, the second
  // builds on the first; merging into `view` would drop the first one's news.
  const change = useCallback((news: Partial<CourseAggregateView>) => {
    latest.current = { ...latest.current, ...news };
    setView(latest.current);
  }, []);

  const refetchCourse = useCallback(async () => {
    // Begun before the request goes out and checked after the answer is in, so that an answer
    // `isNews` turns down can't overwrite the view.
    const isNews = beginCourse();
    const news = await ask(CourseAggregateAPI.getByCourseId(courseId));
    if (!news?.course || !isNews()) return;
    change(withCourseNews(latest.current, news));
  }, [courseId, change, beginCourse]);

  const refetchHoles = useCallback(async () => {
    // False again during each load. It turns true after a failed load as well, because the error
    // is caught before that line.
    setHasAskedForHoles(false);
    await inTime(fetchRoundMetaData(appStore.get(userIdAtom) ?? '', courseId)).catch(log.error);
    setHasAskedForHoles(true);
  }, [courseId]);

  const refetchTournament = useCallback(async () => {
    const isNews = beginTournament();
    const news = await ask(TournamentsAPI.getActiveByCourseId(courseId));
    // No answer keeps the former details, while an answer without details clears them. The
    // tournament's other fields stay.
    if (news && isNews()) change({ tournament: { ...latest.current.tournament, details: news.details } });
    setHasAskedForTournament(true);
  }, [courseId, change, beginTournament]);

  const refresh = useCallback(() => {
    void refetchHoles();
    void refetchTournament();
    void getUserDataState();
  }, [refetchHoles, refetchTournament]);

  // Before the first drawing, so that another course's holes are never seen here.
  useLayoutEffect(() => {
    turnRoundMetaDataTo(courseId);
  }, [courseId]);

  useEffect(() => {
    refresh();
    // Read from the ref, so the effect depends on the course id alone and doesn't ask again with
    // every change of the view. Tournament courses go without the top golfer prize.
    const { courseAttributes } = latest.current.course;
    if (courseAttributes?.includes(CourseAttributesLocal.Tournament)) return;
    const { CourseHoleInOnes } = LeaderboardTypeLocal;
    ask(
      LeaderboardsAPI.getCurrentPrizesLatestWinners(courseId, CourseHoleInOnes, TimeFrameEnumLocal.Weekly, 1),
    ).then((news) => setTopGolferPrize(news?.currentPrizes?.[0]?.prize ?? undefined));
  }, [courseId, refresh]);

  // The first focus skips the refetch, as the course has just been handed over. After a result it
  // is fetched at once, because the round may have changed it.
  const isFresh = useRef(!isFromResultScreen);
  useFocusEffect(
    useCallback(() => {
      if (!isFresh.current) void refetchCourse();
      isFresh.current = false;
      if (turnRoundMetaDataTo(courseId)) void refetchHoles();
    }, [courseId, refetchCourse, refetchHoles]),
  );
  // `refresh` covers holes, tournament and user data but not the course itself, which is therefore
  // asked for separately.
  useFocusedAppState(() => {
    refresh();
    void refetchCourse();
  });

  return {
    view,
    readView: useCallback(() => latest.current, []),
    hasAskedForTournament,
    hasAskedForHoles,
    topGolferPrize,
    refetchCourse,
    refetchHoles,
  };
}
