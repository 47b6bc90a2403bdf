import { useAtomValue } from 'jotai';
import { useCallback, useRef, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { LeagueLeadersDTO } from '@/domain/records/league';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { useReadAtom } from '@/domain/useReadAtom';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { LeagueLeaderboardsAPI } from '@/services/LeagueLeaderboardsAPI';
import { isRefusal } from '@/services/rest';

const log = new ZbqLogger('useLeagues');

type State = {
  leagueData: LeagueLeadersDTO | null;
  error: string;
  isRefreshing: boolean;
  /** The player has left the league that is still shown: its offer is taken. */
  hasAdvanced: boolean;
};

const leagueOf = ({ leagueData }: State) => leagueData?.leagueLeaderboard?.league?.id;

/** The player's league as last loaded. Of several refreshes only the newest counts. */
export function useLeagues() {
  const userId = useAtomValue(userIdAtom) ?? '';
  const readTexts = useReadAtom(serverTextDictAtom);
  const newest = useRef(0);
  const [state, setState] = useState<State>({
    leagueData: null,
    error: '',
    isRefreshing: true,
    hasAdvanced: false,
  });

  const getCurrentLeagueData = useCallback(async () => {
    newest.current += 1;
    const turn = newest.current;
    const update = (news: Partial<State>) => {
      if (turn !== newest.current) return;
      setState((last) => {
        const next = { ...last, ...news };
        // The first answers after an advance may still name the league that was left.
        return { ...next, hasAdvanced: last.hasAdvanced && leagueOf(next) === leagueOf(last) };
      });
    };
    update({ error: '', isRefreshing: true });
    try {
      const { data } = await inTime(LeagueLeaderboardsAPI.getCurrentLeagueData(userId));
      update({ isRefreshing: false, ...(data && { leagueData: data }) });
    } catch (failure) {
      const texts = readTexts();
      log.error(texts[ServerTextKey.LEAGUE_DATA_ERROR], errorRecord(failure));
      const error =
        (isRefusal(failure) && failure.body.message) || texts[ServerTextKey.FAIL_RETRIEVE_LEAGUE_DATA];
      update({ isRefreshing: false, error });
    }
  }, [userId, readTexts]);

  const markAdvanced = useCallback(
    (from: string) => setState((last) => ({ ...last, hasAdvanced: leagueOf(last) === from })),
    [],
  );
  return { ...state, getCurrentLeagueData, markAdvanced };
}
