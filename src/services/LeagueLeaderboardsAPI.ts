import type { LeagueLeadersDTO } from '@/domain/records/league';
import { encodeURIString } from '@/domain/utils/text';
import { final } from './final';
import { rest } from './rest';

export const LeagueLeaderboardsAPI = {
  getCurrentLeagueData: (userId: string, isResultScreen = false) =>
    rest.get<LeagueLeadersDTO | null>(
      `/league-leaderboards/league-leaders-DTO/user-id/${encodeURIString(userId)}?isResultScreen=${isResultScreen}`,
    ),
  earlyAdvance: () =>
    final.post<unknown>('/league-leaderboards/early-advance', undefined, { isRefusedOnceDone: true }),
};
