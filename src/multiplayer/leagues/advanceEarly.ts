import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { LeagueLeaderboardsAPI } from '@/services/LeagueLeaderboardsAPI';
import { isPlainRefusal } from '@/services/rest';

const log = new ZbqLogger('LeagueEarlyAdvanceModal');

/** Tells whether the player moved on. Without an answer, the league that they are in now tells. */
export async function advanceEarly(userId: string, leagueId: string | undefined) {
  try {
    await inTime(LeagueLeaderboardsAPI.earlyAdvance());
    return true;
  } catch (error) {
    log.error('Error advancing to next league', errorRecord(error));
    if (isPlainRefusal(error)) return false;
  }
  try {
    const { data } = await inTime(LeagueLeaderboardsAPI.getCurrentLeagueData(userId));
    const now = data?.leagueLeaderboard?.league?.id;
    return !!now && now !== leagueId;
  } catch (error) {
    log.error('The league is unknown', errorRecord(error));
    return false;
  }
}
