import type { ComponentProps } from 'react';
import type { UserDisplay } from '@/domain/records/user';
import { looksOf } from '@/ui/looksOf';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

type Props = Omit<ComponentProps<typeof UsernameDisplay>, 'username'> & { winner: UserDisplay };

export function WinnerName({ winner, ...look }: Props) {
  const { badgeImageUrl, textEffectType } = looksOf(winner);
  return (
    <UsernameDisplay
      {...look}
      username={winner.username ?? ''}
      badgeImageUrl={badgeImageUrl}
      textEffectType={textEffectType}
    />
  );
}
