import type { ResultScreenParams } from '@/domain/NavScreenKeys';
import type { CourseAggregateView } from '@/domain/records/course';
import type { LeaderboardEntry } from '@/domain/records/social';
import type { Tournament } from '@/domain/records/tournament';
import { createFinishedRound, type FinishedRound, type RoundResults } from '../round/FinishedRound';

type CourseResults = {
  tournamentLeaders?: readonly LeaderboardEntry[];
  tournament?: Tournament;
  instantWinLeaders?: readonly LeaderboardEntry[];
  courseAggregateView?: CourseAggregateView | null;
  /** The course that a won course ticket is for. */
  ticketCourse?: CourseAggregateView;
};
export type SoloResults = RoundResults & CourseResults;

export type SoloRound = FinishedRound<SoloResults> & { params: ResultScreenParams };

export function createSoloRound(params: ResultScreenParams): SoloRound {
  const own: CourseResults = { courseAggregateView: params.courseAggregateView };
  return Object.assign(createFinishedRound(params.roundId, own), { params });
}
