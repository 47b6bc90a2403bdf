/*
 * Keeps the one-way relation of one player following another, and lists it from both ends. Adding
 * writes a single record; the friends route finds it by its userId and the followers route by its
 * friendUserId, and friendView then shows the player at the other end.
 */
import { record, text } from '../server/input';
import { Problem, type Routes } from '../server/router';
import { friendshipId } from '../world/community';
import { userOf } from '../world/people';
import type { World } from '../world/World';

const MAX_FRIENDS = 100;

/** A relation as one of its two players sees the other. */
const friendView = (world: World, relation: { id: string }, other: string) => ({
  id: relation.id,
  friendUserId: other,
  friendUsername: world.users[other]?.username,
  friendUserDisplay: world.users[other]?.userDisplay,
});

export const friendsRoutes: Routes = {
  'POST /user-friends/add': ({ backend: { world, clock }, body, userId }) => {
    const friend = userOf(world, text(record(body).friendUserId));
    const friends = Object.values(world.friendships).filter((one) => one.userId === userId);
    // Counted before the write: with 99 relations one more is accepted, with 100 the request
    // fails.
    if (friends.length >= MAX_FRIENDS) {
      throw new Problem(400, 'You follow as many players as one can.', 'UserFriendsController-E409');
    }
    const befriendedDate = clock.iso();
    world.friendships[friendshipId(userId, friend.id)] = { userId, friendUserId: friend.id, befriendedDate };
    return {};
  },
  'POST /user-friends/remove': ({ backend, body, userId }) => {
    // The ids go in the same order as in add, asker first, so that both routes name the same
    // record.
    delete backend.world.friendships[friendshipId(userId, text(record(body).friendUserId))];
    return {};
  },
  'GET /user-friends/friends/:userId': ({ backend: { world }, params }) =>
    Object.entries(world.friendships)
      .filter(([, one]) => one.userId === params.userId)
      .map(([id, one]) => friendView(world, { id }, one.friendUserId)),
  'GET /user-friends/followers': ({ backend: { world }, query }) =>
    Object.entries(world.friendships)
      .filter(([, one]) => one.friendUserId === query.get('userId'))
      .map(([id, one]) => friendView(world, { id }, one.userId)),
};
