import { useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import { notificationPromptOf, prizeBandOf } from './placePrompt';
import type { SoloResults } from './SoloRound';

/** Whoever holds a prize place may want to hear when it is lost. Asked on the leaderboard's page only. */
export function usePlacePrompt({ tournamentLeaders, tournament }: SoloResults, isOnLeaderboard: boolean) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  return useMemo(() => {
    if (!isOnLeaderboard) return undefined;
    const place = 1 + (tournamentLeaders ?? []).findIndex((leader) => leader.userId === userId);
    const band = prizeBandOf(place, tournament?.prizes ?? []);
    return place && band ? notificationPromptOf(place, band, texts) : undefined;
  }, [isOnLeaderboard, tournamentLeaders, tournament, texts, userId]);
}
