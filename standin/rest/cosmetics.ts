/*
 * Lists the badges and items a user owns and changes which are worn. Both PUT routes check the
 * wardrobe first, then the world's catalogue, and write into the record from looksOf. The routes
 * that change something act on the caller, not on the user named in the path.
 */
import { CosmeticTypeLocal } from '@/domain/LocalEnums';
import { found, Problem, type Routes } from '../server/router';
import { badgesOf } from '../world/badges';
import { wardrobeOf } from '../world/community';
import { looksOf } from '../world/people';

export const cosmeticsRoutes: Routes = {
  'GET /user-badges/user': ({ backend: { world }, userId }) =>
    badgesOf(world, userId).map((badgeAwarded) => ({ badgeAwarded })),
  'GET /user-cosmetics/user/:userId': ({ backend: { world }, params: { userId = '' }, query }) => {
    const types = query.getAll('types');
    // Ids without a cosmetic in the world are dropped. Query values are text, so the type is
    // compared as a string; without a types parameter the whole list comes back.
    return wardrobeOf(world, userId).cosmeticIds.flatMap((id) => {
      const cosmeticAwarded = world.cosmetics[id];
      const isAsked = types.length === 0 || types.includes(String(cosmeticAwarded?.cosmeticType));
      return cosmeticAwarded && isAsked ? [{ cosmeticAwarded }] : [];
    });
  },
  'PUT /users/badge/:userId/:badgeId': ({ backend: { world }, params: { badgeId = '' }, userId }) => {
    if (!wardrobeOf(world, userId).badgeIds.includes(badgeId)) {
      throw new Problem(400, 'You do not have this badge.');
    }
    const badge = found(world.badges[badgeId], 'badge');
    const { display } = looksOf(world, userId);
    // A copy, so that later changes to the worn badge's fields leave the world's own entry alone.
    display.badge = { ...badge };
    return display;
  },
  'DELETE /users/badge/:userId': ({ backend, userId }) => {
    looksOf(backend.world, userId).display.badge = null;
  },
  'PUT /users/:userId/user-display/cosmetic/:cosmeticId': ({ backend: { world }, params, userId }) => {
    const { cosmeticId = '' } = params;
    if (!wardrobeOf(world, userId).cosmeticIds.includes(cosmeticId)) {
      throw new Problem(400, 'You do not have this item.');
    }
    const { id, cosmeticType, data } = found(world.cosmetics[cosmeticId], 'item');
    const { display, cosmetics } = looksOf(world, userId);
    // Whatever is not an avatar image is stored as the text effect.
    if (cosmeticType === CosmeticTypeLocal.AvatarImage) cosmetics.avatarImage = { id, imageUrl: data };
    else cosmetics.textEffect = { id, textEffectType: data };
    return display;
  },
};
