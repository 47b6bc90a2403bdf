import { memo } from 'react';
import type { LeaderboardEntry } from '@/domain/records/social';
import { looksOf } from './looksOf';
import { RankRow } from './RankRow';

type Props = {
  leader: LeaderboardEntry;
  isCurrentPlayer: boolean;
  /** Without one the player's own row reads "Guest". */
  hasSelectedUsername?: boolean;
  singularRowSuffixSingular?: string;
  singularRowSuffixPlural?: string;
  onPress: (userId: string) => void;
};

export const LeaderRow = memo(function LeaderRow({ leader, hasSelectedUsername = true, ...row }: Props) {
  const { userId, userName, rank, points, userDisplay } = leader;
  const { badgeImageUrl, textEffectType } = looksOf(userDisplay);
  return (
    <RankRow
      {...row}
      rank={rank ?? 0}
      userId={userId ?? ''}
      username={userName ?? ''}
      hasSelectedUsername={hasSelectedUsername}
      points={points ?? 0}
      userBadgeImage={badgeImageUrl}
      userTextEffect={textEffectType}
    />
  );
});
