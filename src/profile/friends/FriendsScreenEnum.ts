import { named } from '@/domain/named';

/** Whom a list of friends shows: those the player follows, or the followers. */
export const FriendsScreenEnum = named({ following: 0, follower: 1 });
export type FriendsScreenEnum = 0 | 1;
