import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { appConfigAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserRoundResultDTO } from '@/domain/records/round';
import type { UserVideoReplay } from '@/domain/records/social';
import { shareReplay } from '@/profile/shareReplay';
import { useSharingReward } from '@/profile/useSharingReward';
import { useUserVideoReplays } from '@/profile/useUserVideoReplays';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { followBalance } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { bestHoleId, inHoleOrder } from './holes';

const POLL_MS = 2000;

/** The round's replays as the backend produces them, and what the player does with them. */
export function useRoundReplays(roundId: string, { results }: UserRoundResultDTO) {
  const isEnabled = useAtomValue(appConfigAtom)?.userReplaysEnabled ?? true;
  const { getByUserIdAndRoundId, ...replays } = useUserVideoReplays(isEnabled);
  const reward = useSharingReward(!!useAtomValue(userIdAtom) && !!roundId);
  const [pickedHoleId, pickHole] = useState<string>();
  const [savedHoleIds, setSavedHoleIds] = useState<readonly unknown[]>([]);
  const sharedIds = useRef(new Set<string>());
  const { run } = useOneAtATime();

  useEffect(() => {
    const userId = appStore.get(userIdAtom);
    if (userId && roundId) void getByUserIdAndRoundId(userId, roundId);
  }, [roundId, getByUserIdAndRoundId]);

  // A replay may be listed before its film exists.
  const filmed = replays.userVideoReplays?.filter(({ replayUrl }) => replayUrl).length ?? 0;
  const isIncomplete = filmed < (results?.length ?? 0);
  useEffect(() => {
    if (!isIncomplete) return;
    let isAsking = false;
    const timer = setInterval(async () => {
      const userId = appStore.get(userIdAtom);
      // Phones keep few connections to a server: unanswered polls would leave none for the next round.
      if (!userId || !roundId || isAsking) return;
      isAsking = true;
      await getByUserIdAndRoundId(userId, roundId, true);
      isAsking = false;
    }, POLL_MS);
    return () => clearInterval(timer);
  }, [isIncomplete, roundId, getByUserIdAndRoundId]);

  const holes = inHoleOrder(results ?? []);
  const list = replays.userVideoReplays ?? [];
  const holeId = pickedHoleId ?? bestHoleId(holes, list);

  return {
    holes,
    holeId,
    pickHole,
    selected: list.find((replay) => replay.holeId === holeId),
    reward,
    isLoading: replays.isLoading || reward === undefined,
    isUpdating: replays.isUpdating,
    error: replays.error,
    isSaved: (savedHoleId: unknown) => savedHoleIds.includes(savedHoleId),

    markSaved(replay: UserVideoReplay) {
      setSavedHoleIds((ids) => [...ids, replay.holeId]);
      void trackEvent(AnalyticEventName.Round_SaveReplay);
    },
    unsave: (replay: UserVideoReplay) =>
      run(async () => {
        setSavedHoleIds((ids) => ids.filter((id) => id !== replay.holeId));
        await replays.removeUserVideoReplay(replay.id);
      }),
    /** The first time on this page earns the reward. */
    async send(replay: UserVideoReplay) {
      // Whoever has closed the sheet may press again at once.
      if (!(await run(() => shareReplay(replay))) || sharedIds.current.has(replay.id)) return;
      sharedIds.current.add(replay.id);
      await replays.awardPointsForSharing(replay.id);
      followBalance();
      void trackEvent(AnalyticEventName.Round_ShareReplay);
    },
  };
}
