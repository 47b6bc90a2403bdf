import { found } from '../server/router';
import type { World } from './World';

export const userOf = (world: World, userId: string | undefined) => found(world.users[userId ?? ''], 'user');

/** What a player wears, made on demand. */
export function looksOf(world: World, userId: string) {
  const user = userOf(world, userId);
  user.userDisplay ??= { id: userId, username: user.username };
  user.userDisplay.cosmeticTypeAndCosmeticDataDict ??= {};
  return { display: user.userDisplay, cosmetics: user.userDisplay.cosmeticTypeAndCosmeticDataDict };
}

/** One without an owner, as a test may patch in, is for everybody. */
export const notificationsOf = (world: World, userId: string) =>
  Object.values(world.notifications).filter((one) => (one.userId ?? userId) === userId);

export function unreadOf(world: World, userId: string, type?: number) {
  return notificationsOf(world, userId).filter(
    (one) => !one.isRead && (type === undefined || one.notificationType === type),
  );
}
