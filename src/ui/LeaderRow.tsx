import { memo } from 'react';
import type { LeaderboardEntry } from '@/domain/records/social';
import { looksOf } from './looksOf';
import { RankRow } from './RankRow';

type Props = {
  leader: LeaderboardEntry;
  isCurrentPlayer: boolean;
  /** The player's own row bears this in place of their name. */
  username?: string;
  singularRowSuffixSingular?: string;
  singularRowSuffixPlural?: string;
  onPress: (userId: string) => void;
};

export const LeaderRow = memo(function LeaderRow({ leader, username, ...row }: Props) {
  const { userId, userName, rank, points, userDisplay } = leader;
  const { badgeImageUrl, textEffectType } = looksOf(userDisplay);
  return (
    <RankRow
      {...row}
      rank={rank ?? 0}
      userId={userId ?? ''}
      username={username ?? userName ?? ''}
      hasSelectedUsername
      points={points ?? 0}
      userBadgeImage={badgeImageUrl}
      userTextEffect={textEffectType}
    />
  );
});
