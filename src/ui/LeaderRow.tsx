import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { userHasSelectedUsernameAtom } from '@/domain/atoms/user';
import type { LeaderboardEntry } from '@/domain/records/social';
import { looksOf } from './looksOf';
import { RankRow } from './RankRow';

type Props = {
  leader: LeaderboardEntry;
  isCurrentPlayer: boolean;
  singularRowSuffixSingular?: string;
  singularRowSuffixPlural?: string;
  onPress: (userId: string) => void;
};

export const LeaderRow = memo(function LeaderRow({ leader, ...row }: Props) {
  const hasSelectedUsername = useAtomValue(userHasSelectedUsernameAtom);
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
