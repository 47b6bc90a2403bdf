import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { LeagueLeaderboardsAPI } from '@/services/LeagueLeaderboardsAPI';

const log = new ZbqLogger('LeagueEarlyAdvanceModal');

/** Tells whether the player moved on. Without an answer, the league that they are in now tells. */
export async function advanceEarly(userId: string, leagueId: string | undefined) {
  const hasMoved = async () => {
    const { data } = await LeagueLeaderboardsAPI.getCurrentLeagueData(userId);
    const now = data?.leagueLeaderboard?.league?.id;
    return !!now && now !== leagueId;
  };
  try {
    await LeagueLeaderboardsAPI.earlyAdvance().settle(hasMoved);
    return true;
  } catch (error) {
    log.error('Error advancing to next league', errorRecord(error));
    return false;
  }
}
