import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { useReducer } from 'react';
import type { CourseAggregate } from '@/domain/records/course';
import { serverNow } from '@/domain/serverClock';

dayjs.extend(utc);

/** From here on a countdown says too little; the course is announced instead. */
const FAR_HOURS = 100;

type Gate = Pick<CourseAggregate, 'lockedUntilDate' | 'minimumLevelRequired'>;

/** When the course opens, in ms since 1970; undefined once it has. */
export function opensAt({ lockedUntilDate }: Gate, now = serverNow()) {
  // Dates without a zone are UTC.
  const opening = lockedUntilDate ? dayjs.utc(lockedUntilDate).valueOf() : Number.NaN;
  return opening > now ? opening : undefined;
}

export const isFarOff = (moment: number, now = serverNow()) => dayjs(moment).diff(now, 'hour') >= FAR_HOURS;

export const isLevelMet = ({ minimumLevelRequired }: Gate, userLevel: number) =>
  typeof minimumLevelRequired !== 'number' || minimumLevelRequired <= userLevel;

/** `opensAt` for a widget that shows the countdown: `lookAgain` at its end opens the course, whatever the backend says. */
export function useOpening(course: Gate) {
  const [, lookAgain] = useReducer((looks: number) => looks + 1, 0);
  return { opensAt: opensAt(course), lookAgain };
}
