import type { ComponentProps } from 'react';
import { CosmeticTypeLocal } from '@/domain/LocalEnums';
import type { UserDisplay } from '@/domain/records/user';
import { getCosmeticData } from '@/domain/utils/records';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

type Props = Omit<ComponentProps<typeof UsernameDisplay>, 'username'> & { winner: UserDisplay };

export const WinnerName = ({ winner, ...look }: Props) => (
  <UsernameDisplay
    {...look}
    username={winner.username ?? ''}
    badgeImageUrl={winner.badge?.imageUrl}
    textEffectType={
      getCosmeticData(CosmeticTypeLocal.TextEffect, winner.cosmeticTypeAndCosmeticDataDict)?.textEffectType
    }
  />
);
