/*
 * Turns the player's badges, avatars and text effects into the one item shape that CosmeticGrid
 * takes. Each tab adds its kind, columns, empty text and the id now worn, read from the display
 * atom; loading, errors and press handling pass straight through from the parent.
 */
import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userDisplayAtom } from '@/domain/atoms/user';
import type { UserCosmetic } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { CosmeticGrid, type PageProps } from './CosmeticGrid';
import type { UserAchievementDto } from './useCosmetics';

/**
 * Gives no soldAs, so the grid shows no shop strip for badges. The guide and achievement travel
 * along for the card's extra sections.
 */
export function BadgesTab({
  userAchievementDtos,
  ...page
}: PageProps & { userAchievementDtos: UserAchievementDto[] }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <CosmeticGrid
      {...page}
      kind="badges"
      columns={3}
      items={userAchievementDtos.map(({ badge, userAchievement }) => ({
        id: badge.id,
        name: badge.displayName,
        displayData: badge.imageUrl,
        obtainmentGuide: badge.obtainmentGuide,
        userAchievement,
      }))}
      selectedId={useAtomValue(userDisplayAtom)?.badge?.id}
      emptyText={texts[ServerTextKey.NO_BADGES_TXT]}
    />
  );
}

/**
 * Records without an awarded cosmetic are dropped, so the result can be shorter than the input. No
 * guide or achievement is set, so the card leaves those sections out.
 */
const itemsOf = (cosmetics: UserCosmetic[]) =>
  cosmetics.flatMap(({ cosmeticAwarded }) => {
    if (!cosmeticAwarded) return [];
    const { id, displayName: name, data: displayData } = cosmeticAwarded;
    return [{ id, name, displayData }];
  });

/**
 * A hook, so it must run on every render of the tab. With any link missing it gives undefined, and
 * no item is marked as worn.
 */
const useWorn = (kind: 'avatarImage' | 'textEffect') =>
  useAtomValue(userDisplayAtom)?.cosmeticTypeAndCosmeticDataDict?.[kind]?.id;

export function AvatarsTab({ avatarCosmetics, ...page }: PageProps & { avatarCosmetics: UserCosmetic[] }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <CosmeticGrid
      {...page}
      kind="avatar"
      columns={3}
      items={itemsOf(avatarCosmetics)}
      selectedId={useWorn('avatarImage')}
      emptyText={texts[ServerTextKey.NO_AVATARS_TXT]}
      soldAs={texts[ServerTextKey.AVATARS]}
    />
  );
}

export function TextEffectsTab({
  textEffectCosmetics,
  ...page
}: PageProps & { textEffectCosmetics: UserCosmetic[] }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <CosmeticGrid
      {...page}
      kind="textEffect"
      columns={2}
      items={itemsOf(textEffectCosmetics)}
      selectedId={useWorn('textEffect')}
      emptyText={texts[ServerTextKey.NO_TEXT_EFFECTS_TXT]}
      soldAs={texts[ServerTextKey.TEXT_EFFECTS]}
    />
  );
}
