import type { CourseTournamentView, Tournament, TournamentSearchDTO } from '@/domain/records/tournament';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const TournamentsAPI = {
  getTournamentById: (tournamentId: string) =>
    rest.get<Tournament | null>(`/tournaments/v2/${encodeURIString(tournamentId)}`),
  getActiveByCourseId: (courseId: string) =>
    rest.get<CourseTournamentView | null>(`/tournaments/v2/courses/active/${encodeURIString(courseId)}`),
  search: (body: TournamentSearchDTO) =>
    rest.repeatable.post<Tournament[] | null>('/tournaments/v2/search', body, { isList: true }),
};
