import dayjs from 'dayjs';
import type { Tournament } from '@/domain/records/tournament';

/** `ended` is a moment of the day that the heading names. */
export type DayHeading = { ended: string };

/** Ended tournaments under their local days: the latest day first, and within a day the earliest end first. */
export function byDay(tournaments: readonly Tournament[]) {
  const days = new Map<string, { ended: string; tournaments: Tournament[] }>();
  const endOf = ({ endDate }: Tournament) => Date.parse(endDate ?? '') || 0;
  for (const tournament of [...tournaments].sort((a, b) => endOf(b) - endOf(a))) {
    const ended = tournament.endDate ?? '';
    const key = dayjs(ended).format('YYYY-MM-DD');
    const day = days.get(key) ?? { ended, tournaments: [] };
    day.tournaments.unshift(tournament);
    days.set(key, day);
  }
  return [...days.values()].flatMap(({ ended, tournaments: ofDay }): (DayHeading | Tournament)[] =>
    ended ? [{ ended }, ...ofDay] : ofDay,
  );
}
