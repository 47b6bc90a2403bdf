import { useFocusEffect } from '@react-navigation/native';
import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useCallback, useRef, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { LeaderboardEntry } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { HttpError } from '@/services/rest';

const log = new ZbqLogger('TournamentDetailsView');

/** The tournament's leaderboard, fetched anew each time the player comes to the screen. */
export function useTournamentBoard(tournamentId: string | undefined) {
  const texts = useAtomValue(serverTextDictAtom);
  const [leaderboard, setLeaderboard] = useState<LeaderboardEntry[]>([]);
  const [isLoading, setIsLoading] = useState(true);
  const [error, setError] = useState<unknown>();
  const newest = useRef<object>(undefined);

  useFocusEffect(
    useCallback(() => {
      const fetch = {};
      newest.current = fetch;
      const settle = (act: () => void) => {
        if (newest.current !== fetch) return;
        act();
        setIsLoading(false);
      };
      setError(undefined);
      if (!tournamentId) return setIsLoading(false);
      inTime(LeaderboardsAPI.getByTournamentIdV2(tournamentId)).then(
        ({ data }) =>
          settle(() => {
            if (!data) return;
            setLeaderboard(data);
            const pictures = data.flatMap(({ pictureUrl }) => pictureUrl || []);
            if (pictures.length) Image.prefetch(pictures).catch(() => {});
          }),
        (reason) => {
          log.error('Error getting leaderboard', errorRecord(reason));
          settle(() => setError(reason));
        },
      );
    }, [tournamentId]),
  );

  const errorMessage = () => {
    if (!error) return '';
    const reason = error instanceof HttpError && error.status === 400 ? error.body.message : undefined;
    // A board that is known stays as it was, without a word; coming back to the screen tries again.
    const isQuiet = error instanceof HttpError && leaderboard.length > 0;
    return reason || (isQuiet ? '' : texts[ServerTextKey.LEADERBOARD_FETCH_SHORT_ERROR]);
  };
  return { leaderboard, isLoading, errorMessage: errorMessage() };
}
