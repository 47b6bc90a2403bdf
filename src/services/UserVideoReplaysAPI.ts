import type { UserVideoReplay } from '@/domain/records/social';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const UserVideoReplaysAPI = {
  getByUserIdAndRoundId: (userId: string, roundId: string) =>
    rest.list<UserVideoReplay>(
      `/user-video-replays/user/${encodeURIString(userId)}/round/${encodeURIString(roundId)}`,
    ),
  getByUserId: (userId: string) =>
    rest.list<UserVideoReplay>(`/user-video-replays/user/${encodeURIString(userId)}`),
  save: (replayId: string, body: { name: string; userId: string }) =>
    rest.repeatable.put<unknown>(`/user-video-replays/${encodeURIString(replayId)}/save`, body),
  remove: (replayId: string) => rest.repeatable.put<unknown>(`/user-video-replays/${replayId}/remove`, {}),
  /** A share is paid once, however often it is told. */
  awardPointsForSharing: (replayId: string) =>
    rest.repeatable.put<unknown>(`/user-video-replays/${replayId}/share`, {}),
  /** Status 404 means that there are none. The backend expects every pair to end in "&". */
  latestByInstantWins: (instantWinIds: string[]) => {
    const query = instantWinIds.map((id) => `instantWinIds=${encodeURIString(id)}&`).join('');
    return rest.list<UserVideoReplay>(`/user-video-replays/latest-by-instant-wins?${query}`);
  },
};
