/*
 * Loads the badges, achievements and other cosmetics of the signed-in player and hands them out
 * sorted for the tabs of a modal. The requests run one after another when the component mounts,
 * and each failure is logged and turned into undefined instead of an exception. That undefined
 * later decides which tabs get an error text, while an empty list counts as a success. The texts
 * are state of their own, so a tab can change its message without touching what was loaded.
 */
import { useEffect, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import { CosmeticTypeLocal } from '@/domain/LocalEnums';
import type { Badge, UserAchievement, UserCosmetic } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import type { RestResponse } from '@/services/rest';
import { UserAchievementsAPI } from '@/services/UserAchievementsAPI';
import { UserBadgesAPI } from '@/services/UserBadgesAPI';
import { UserCosmeticsAPI } from '@/services/UserCosmeticsAPI';

const log = new ZbqLogger('BadgesModal');

export const CustomizeModalTabRoutes = {
  Badges: 'Badges',
  Avatars: 'Avatars',
  TextEffects: 'TextEffects',
} as const;
export type CustomizeModalTabRoutes = keyof typeof CustomizeModalTabRoutes;

/** A badge with the way to its next milestone, if it has any. */
export type UserAchievementDto = { badge: Badge; userAchievement?: UserAchievement };

/** Undefined when it failed. */
async function listOf<T>(request: Promise<RestResponse<T[] | null>>, what: string) {
  // A null answer becomes an empty list, which is truthy. Callers can thus tell a player who owns
  // nothing from a failed request with a plain truth test.
  try {
    return (await inTime(request)).data ?? [];
  } catch (error) {
    log.error(`Error retrieving users ${what}`, errorRecord(error));
    return undefined;
  }
}

/**
 * The achievements are asked for only when the badges arrived, even if there are none. Neither
 * failure stops the cosmetics from loading.
 */
async function loadOwned() {
  const userId = appStore.get(userIdAtom) ?? '';
  const badges = await listOf(UserBadgesAPI.getUserBadges(), 'badges');
  // Without them the badges only lack their levels.
  const achievements =
    badges && (await listOf(UserAchievementsAPI.getUserAchievementsByUserId(userId), 'achievements'));
  const types = [CosmeticTypeLocal.AvatarImage, CosmeticTypeLocal.TextEffect];
  const cosmetics = await listOf(UserCosmeticsAPI.getUserCosmeticsByUserAndTypes(userId, types), 'cosmetics');
  // Entries without an awarded badge are dropped. A badge without a matching achievement stays,
  // with userAchievement undefined. If the badges failed, the result is undefined, not an empty
  // list.
  const userAchievementDtos = badges?.flatMap(({ badgeAwarded: badge }): UserAchievementDto[] =>
    badge
      ? [{ badge, userAchievement: achievements?.find((one) => one.achievement?.badgeId === badge.id) }]
      : [],
  );
  return { userAchievementDtos, cosmetics };
}

const noErrors = { Badges: '', Avatars: '', TextEffects: '' };

/** What the player owns, loaded once, and what each tab has to say about a failure. */
export function useCosmetics() {
  const [owned, setOwned] = useState<Awaited<ReturnType<typeof loadOwned>>>();
  const [errors, setErrors] = useState<Record<CustomizeModalTabRoutes, string>>(noErrors);

  useEffect(() => {
    // An answer that arrives after the unmount is dropped, because the cleanup clears this flag.
    let wanted = true;
    void loadOwned().then((loaded) => {
      if (!wanted) return;
      const failure = appStore.get(serverTextDictAtom)[ServerTextKey.GETTING_BADGES_ERROR];
      const ofCosmetics = loaded.cosmetics ? '' : failure;
      // Avatars and text effects come from the same request, so they fail together. If only that
      // one fails, Badges stays empty and the other two get the text.
      setErrors({
        Badges: loaded.userAchievementDtos ? '' : failure,
        Avatars: ofCosmetics,
        TextEffects: ofCosmetics,
      });
      setOwned(loaded);
    });
    return () => {
      wanted = false;
    };
  }, []);

  const ofType = (type: CosmeticTypeLocal): UserCosmetic[] =>
    owned?.cosmetics?.filter(({ cosmeticAwarded }) => cosmeticAwarded?.cosmeticType === type) ?? [];
  // Loading ends after a failure too, since the loaded object is set even when its lists are
  // undefined. The lists are then empty here, and only errors tells the difference.
  return {
    loading: !owned,
    userAchievementDtos: owned?.userAchievementDtos ?? [],
    avatarCosmetics: ofType(CosmeticTypeLocal.AvatarImage),
    textEffectCosmetics: ofType(CosmeticTypeLocal.TextEffect),
    errors,
    // Building on the current state keeps the messages of the other tabs when several updates come
    // in one render.
    updateErrorMessage: (route: CustomizeModalTabRoutes, text: string) =>
      setErrors((now) => ({ ...now, [route]: text })),
  };
}
