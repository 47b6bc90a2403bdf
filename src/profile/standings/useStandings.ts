import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useRef, useState } from 'react';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserStanding, UserStandings } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { getLeagueColors, greenLeagueColors, type LeagueColors } from '@/ui/getLeagueColors';

const log = new ZbqLogger('UserStandingsModal');

export type LeagueStanding = UserStanding & { leagueColors: LeagueColors };
export type Standings = {
  leagues: LeagueStanding[];
  tournaments: UserStanding[];
  courses: UserStanding[];
};

const getLeagueStandingColors = (standings: UserStanding[]) =>
  Promise.all(
    standings.map(async (standing) => ({
      ...standing,
      leagueColors: (await getLeagueColors(standing.courseImageUrl)) ?? greenLeagueColors,
    })),
  );

async function fetchStandings(userId: string): Promise<Standings> {
  const { data } = await inTime(LeaderboardsAPI.getUserStandings(userId));
  const { leagueStandings, tournamentStandings, courseStandings }: UserStandings = data ?? {};
  return {
    leagues: await getLeagueStandingColors(leagueStandings ?? []),
    tournaments: tournamentStandings ?? [],
    courses: courseStandings ?? [],
  };
}

/** The standings and what went wrong last; earlier standings outlive a failure. */
export function useStandings() {
  const userId = useAtomValue(userIdAtom);
  const [standings, setStandings] = useState<Standings>();
  const [isLoading, setIsLoading] = useState(true);
  const [errorKey, setErrorKey] = useState<ServerTextKey>();
  const newest = useRef(0);

  // Several boards may end at the same moment, and each asks anew.
  const getCurrentStandings = useCallback(async () => {
    if (!userId) return;
    newest.current += 1;
    const mine = newest.current;
    setIsLoading(true);
    setErrorKey(undefined);
    try {
      const current = await fetchStandings(userId);
      if (mine === newest.current) setStandings(current);
    } catch (error) {
      log.error('Error in getting standings', errorRecord(error));
      if (mine === newest.current) setErrorKey(ServerTextKey.YOUR_STANDINGS_ERROR);
    }
    if (mine === newest.current) setIsLoading(false);
  }, [userId]);
  useEffect(() => {
    void getCurrentStandings();
  }, [getCurrentStandings]);

  return { standings, isLoading, errorKey, setErrorKey, getCurrentStandings };
}
