/*
 * Picks at most one ribbon for a course by trying the reasons in a fixed order and returning at
 * the first that holds. The order of the checks is therefore the order of importance, and moving
 * one changes what players see.
 */
import dayjs from 'dayjs';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { CourseAttributesLocal } from '@/domain/LocalEnums';
import type { CourseAggregateView } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { capitalizeEachWord } from '@/domain/utils/text';

const SOON_MINUTES = 60;

type Ribbon = { text: string; color: string; shines?: boolean };

/**
 * The difference is cut to whole minutes, so 60.9 minutes count as 60 and are soon, while 61 are
 * not. A tournament past its end gives a negative number and still counts until it is completed.
 */
function endsSoon({ course, tournament }: CourseAggregateView, now: number) {
  const endDate = tournament?.details?.endDate;
  return (
    !!endDate &&
    !!course.courseAttributes?.includes(CourseAttributesLocal.Tournament) &&
    dayjs(endDate).diff(now, 'minute') <= SOON_MINUTES &&
    !tournament?.isCompleted &&
    !course.isMaintenanceMode
  );
}

/**
 * Needs both dates, and the time must lie strictly between them. An unreadable date becomes NaN,
 * which fails either comparison.
 */
const isUpdated = (
  { freshChangeStartDate, freshChangeEndDate }: CourseAggregateView['course'],
  now: number,
) =>
  !!freshChangeStartDate &&
  !!freshChangeEndDate &&
  Date.parse(freshChangeStartDate) < now &&
  now < Date.parse(freshChangeEndDate);

/** The one thing about a course that its corner tells: the first that is true. */
export function courseRibbon(
  view: CourseAggregateView,
  texts: ServerTextDict,
  now = serverNow(),
): Ribbon | undefined {
  const { course } = view;
  if (course.courseAttributes?.includes(CourseAttributesLocal.BallBonusEvent))
    return { text: capitalizeEachWord(texts[ServerTextKey.BONUS_BALL]), color: '#E5AA22', shines: true };
  // The flag alone is not enough without an address to watch.
  if (course.hasLiveStream && course.liveStreamUrl)
    return { text: texts[ServerTextKey.BANNER_STREAMING], color: '#aa003a' };
  // A host with a name has a badge instead.
  if (course.hasLiveHost && !course.hostDisplayName)
    return { text: texts[ServerTextKey.BANNER_LIVE_HOST], color: '#e2703a' };
  if (course.recentlyUnlocked) return { text: texts[ServerTextKey.UNLOCKED], color: '#225de5' };
  if (endsSoon(view, now))
    return { text: capitalizeEachWord(texts[ServerTextKey.ENDS_SOON]), color: '#EA5455' };
  if (isUpdated(course, now)) return { text: texts[ServerTextKey.BANNER_UPDATED], color: '#0d8700' };
  // The tile then draws no banner.
  return undefined;
}
