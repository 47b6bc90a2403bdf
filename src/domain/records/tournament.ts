/*
 * Types tournaments and the searches for them. A `Tournament` joins a course to prize bands by
 * rank and to leaders by points.
 */
import type { Course } from './course';
import type { PrizeBand } from './prize';
import type { Wire } from './wire';

export type TournamentLeader = Wire<{ playerName: string; points: number }>;

export type Tournament = Wire<
  {
    id: string;
    startDate: string;
    endDate: string;
    isCompleted: boolean;
    course: Course;
    prizes: PrizeBand[];
    /** The leader first, when the search asked for leaders. */
    tournamentLeaderboards: TournamentLeader[];
  },
  'id'
>;

export type CourseTournamentView = Wire<{ details: Tournament; isCompleted: boolean }>;

/**
 * A search for completed tournaments must give both dates; the one for active tournaments declares
 * none.
 */
export type TournamentSearchDTO =
  | { activeOnly: true; includeLeader: true }
  | { completedOnly: true; includeLeader: true; startDate: string; endDate: string };
