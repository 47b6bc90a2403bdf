import { useCallback, useRef, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import type { UserVideoReplay } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { answerOrder } from '@/services/answerOrder';
import { inTime } from '@/services/inTime';
import { HttpError, type RestResponse } from '@/services/rest';
import { UserVideoReplaysAPI } from '@/services/UserVideoReplaysAPI';

const BAD_WORD = 'UserVideoReplayService-SaveUserVideoReplay-3';

const textOf = (key: ServerTextKey) => appStore.get(serverTextDictAtom)[key];

/** The player's replays. Failures are told in `error` and never thrown; when not `enabled` it does nothing. */
export function useUserVideoReplays(enabled: boolean) {
  const [userVideoReplays, setReplays] = useState<UserVideoReplay[] | null>(null);
  const [isLoading, setIsLoading] = useState(false);
  const [isUpdating, setIsUpdating] = useState(false);
  const [error, setError] = useState('');
  const [begin] = useState(answerOrder);
  const newest = useRef<() => boolean>(undefined);

  const load = useCallback(
    async (fetch: () => Promise<RestResponse<UserVideoReplay[] | null>>, silent: boolean) => {
      if (!enabled) return;
      const isNews = begin();
      newest.current = isNews;
      if (!silent) setIsLoading(true);
      const failure = textOf(ServerTextKey.ERROR_GETTING_REPLAY);
      try {
        const { data } = await inTime(fetch());
        // An older answer would bring back what was deleted since.
        if (!isNews()) return;
        setReplays(data ?? []);
        setError((shown) => (shown === failure ? '' : shown));
      } catch {
        if (newest.current !== isNews) return;
        setError(failure);
      }
      setIsLoading(false);
    },
    [enabled, begin],
  );
  const getByUserId = useCallback(
    (userId: string) => load(() => UserVideoReplaysAPI.getByUserId(userId), false),
    [load],
  );
  const getByUserIdAndRoundId = useCallback(
    (userId: string, roundId: string, silent = false) =>
      load(() => UserVideoReplaysAPI.getByUserIdAndRoundId(userId, roundId), silent),
    [load],
  );

  const update = async <T>(request: () => Promise<T>, failure: (error: unknown) => ServerTextKey) => {
    if (!enabled) return undefined;
    setIsUpdating(true);
    try {
      return await inTime(request());
    } catch (reason) {
      setError(textOf(failure(reason)));
      return undefined;
    } finally {
      setIsUpdating(false);
    }
  };

  return {
    userVideoReplays,
    isLoading,
    isUpdating,
    error,
    setError,
    getByUserId,
    getByUserIdAndRoundId,
    /** Answers with nothing when the replay was not saved. */
    async saveUserVideoReplay(replayId: string, body: { userId: string; name: string }) {
      setError('');
      return update(
        async () => {
          const reply = await UserVideoReplaysAPI.save(replayId, body);
          if (!reply.data) throw new Error('The replay was not saved');
          return reply;
        },
        (reason) =>
          reason instanceof HttpError && reason.body.errorCode === BAD_WORD
            ? ServerTextKey.ERROR_REPLAY_BAD_WORD
            : ServerTextKey.ERROR_SAVING_REPLAY,
      );
    },
    /** Answers with nothing when the replay is still there. */
    removeUserVideoReplay: (replayId: string) =>
      update(
        () => UserVideoReplaysAPI.remove(replayId),
        () => ServerTextKey.ERROR_REMOVING_REPLAY,
      ),
    async awardPointsForSharing(replayId: string) {
      if (!enabled) return;
      try {
        await inTime(UserVideoReplaysAPI.awardPointsForSharing(replayId));
      } catch {
        setError(textOf(ServerTextKey.ERROR_SHARING_REPLAY));
      }
    },
  };
}
