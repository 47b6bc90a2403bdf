/*
 * Feeds a tournament's leaderboard into the shared leaders tab, with the end time passed in as its
 * child.
 */
import { useCallback } from 'react';
import type { Tournament } from '@/domain/records/tournament';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { LeadersTab } from './LeadersTab';
import { TournamentEnd } from './TournamentEnd';
import { useLeaders } from './useLeaders';

type Props = { tournament: Tournament; isSelected: boolean; showPlayerModal: (playerId: string) => void };

export function TournamentLeaders({ tournament, isSelected, showPlayerModal }: Props) {
  const tournamentId = tournament.id;
  // Kept the same until the tournament changes, since `useLeaders` hands it on to `useLoad`. An
  // answer without data counts as an empty list.
  const load = useCallback(
    async () => (await LeaderboardsAPI.getByTournamentIdV2(tournamentId)).data ?? [],
    [tournamentId],
  );
  return (
    <LeadersTab leaders={useLeaders(load, isSelected)} showPlayerModal={showPlayerModal}>
      <TournamentEnd endDate={tournament.endDate} />
    </LeadersTab>
  );
}
