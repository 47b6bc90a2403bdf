import { CosmeticTypeLocal } from '@/domain/LocalEnums';
import type { UserDisplay } from '@/domain/records/user';
import { getCosmeticData } from '@/domain/utils/records';

/** What a player wears, named as the widgets that draw it call it. */
export function looksOf(display: UserDisplay | null | undefined) {
  const cosmetics = display?.cosmeticTypeAndCosmeticDataDict;
  return {
    badgeImageUrl: display?.badge?.imageUrl,
    avatarImage: getCosmeticData(CosmeticTypeLocal.AvatarImage, cosmetics)?.imageUrl,
    textEffectType: getCosmeticData(CosmeticTypeLocal.TextEffect, cosmetics)?.textEffectType,
  };
}
