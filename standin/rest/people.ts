/*
 * Handles what belongs to a single player: the account, looks, friends, referrals, notifications,
 * progress and replays. Each group has its own route table, and peopleRoutes merges them into one.
 * Handlers find a record in backend.world, check the request and then change the record in place.
 * The order of these steps matters: rewards that are paid once depend on a flag or count that is
 * read before it is changed.
 */
import { randomUUID } from 'node:crypto';
import {
  CosmeticTypeLocal,
  GeneralRewardTypeEnum,
  NotificationTypeLocal,
  UserPrizeSourceLocal,
  UserTutorialEnumLocal,
} from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { HOUR } from '../server/Clock';
import { record, text, texts } from '../server/input';
import { found, Problem, type Routes } from '../server/router';
import { friendshipId, wardrobeOf } from '../world/community';
import { tokens } from '../world/prizes';
import { progressionAt } from '../world/progression';
import type { World } from '../world/World';
import { addTokens, award, dataStateOf } from '../world/wallet';
import { profileOf } from './leaderboards';
import { LOGIN_CODE, publicUser } from './session';

const MAX_FRIENDS = 100;
const REFERRAL_REWARD = 25;
const REFILL_MS = 4 * HOUR;

const userOf = (world: World, userId: string | undefined) => found(world.users[userId ?? ''], 'user');

/**
 * Upper and lower case count as the same, so Anna and anna cannot belong to two players. Users
 * without a name never match.
 */
const nameOwner = (world: World, username: string) =>
  Object.values(world.users).find((user) => user.username?.toLowerCase() === username.toLowerCase());

function payReward(world: World, userId: string, type: GeneralRewardTypeEnum) {
  addTokens(world, userId, world.generalRewards[type]?.tokensToAward ?? 0);
}

/** What a player wears, made on demand. */
function looksOf(world: World, userId: string) {
  const user = userOf(world, userId);
  // These assignments write to the stored user, so a caller that changes display or cosmetics
  // changes the world and has nothing to save back.
  user.userDisplay ??= { id: userId, username: user.username };
  user.userDisplay.cosmeticTypeAndCosmeticDataDict ??= {};
  return { display: user.userDisplay, cosmetics: user.userDisplay.cosmeticTypeAndCosmeticDataDict };
}

/** One without an owner, as a test may patch in, is for everybody. */
const notificationsOf = (world: World, userId: string) =>
  Object.values(world.notifications).filter((one) => (one.userId ?? userId) === userId);

function unreadOf(world: World, userId: string, type?: number) {
  return notificationsOf(world, userId).filter(
    (one) => !one.isRead && (type === undefined || one.notificationType === type),
  );
}

/** A relation as one of its two players sees the other. */
const friendView = (world: World, relation: { id: string }, other: string) => ({
  id: relation.id,
  friendUserId: other,
  friendUsername: world.users[other]?.username,
  friendUserDisplay: world.users[other]?.userDisplay,
});

/** A refill that has come due is added when somebody looks. */
function refill({ world, clock }: Backend, userId: string) {
  // A new status has no isEligibleForNextBonus, so the loop below does nothing for it and the
  // count stays at 0.
  world.freePlays[userId] ??= { currentFreePlaysCount: 0, freeplayCapacity: 5 };
  const status = world.freePlays[userId];
  const capacity = status.freeplayCapacity ?? 0;
  // Catches up on all refills missed since the last look. If the next one was due nine hours ago
  // and there is room, three are added, for nine, five and one hours ago, and the next falls due
  // in three hours. A missing date parses to NaN and ends the loop.
  while (status.isEligibleForNextBonus && Date.parse(status.nextAwardDate ?? '') <= clock.now()) {
    status.currentFreePlaysCount = (status.currentFreePlaysCount ?? 0) + 1;
    // Counts on from the due date and not from now, so time already waited is not lost.
    status.nextAwardDate = new Date(Date.parse(status.nextAwardDate ?? '') + REFILL_MS).toISOString();
    // Reaching the capacity clears the flag, which ends the loop: from 3 plays with room for 5, at
    // most two are added.
    status.isEligibleForNextBonus = status.currentFreePlaysCount < capacity;
  }
  return status;
}

const accountRoutes: Routes = {
  'GET /users/:userId': ({ backend, params }) => publicUser(userOf(backend.world, params.userId)),
  'DELETE /users/:userId': ({ backend, userId }) => {
    // Only a mark: the record stays in the world, and the route answers with an empty body.
    userOf(backend.world, userId).isDeleted = true;
  },
  'GET /users/profile/:userId': ({ backend, params }) =>
    profileOf(backend, userOf(backend.world, params.userId)),
  'GET /users/search': ({ backend, query }) => {
    const user = nameOwner(backend.world, query.get('username') ?? '');
    return user && { id: user.id, username: user.username };
  },
  'PUT /users/:userId/username': ({ backend: { world }, body, userId }) => {
    const user = userOf(world, userId);
    const { claimReward, ...sent } = record(body);
    const username = text(sent.newUsername).trim();
    if (username.length < 2 || username.length > 20) throw new Problem(400, 'This name does not fit.');
    const owner = nameOwner(world, username);
    // The owner may be the asker, who can then change the case of their own name.
    if (owner && owner !== user) {
      // Cutting to 17 characters leaves room for the number: the longest suggestion has 19, under
      // the limit of 20. For alexander they are alexander1, alexander7 and alexander42.
      const usernames = [1, 7, 42].map((number) => `${username.slice(0, 17)}${number}`);
      throw new Problem(400, 'This name is already taken.', '', { usernames });
    }
    // Read before the count goes up below, so the reward is paid for the first name only.
    if (claimReward === true && !user.usernameSetCount) {
      payReward(world, userId, GeneralRewardTypeEnum.RegisterUsername);
    }
    user.username = username;
    user.usernameSetCount = (user.usernameSetCount ?? 0) + 1;
    user.hasSelectedUsername = true;
    // The display holds a copy of the name, and looksOf fills it in only when it creates the
    // display, so it must be updated here too.
    looksOf(world, userId).display.username = username;
    return publicUser(user);
  },
  'PUT /users/:userId/countrycode': ({ backend, query, userId }) => {
    const countryCode = query.get('countryCode') ?? '';
    // Checked before the assignment, so an unknown code leaves the user as it was.
    found(backend.world.countries[countryCode], 'country');
    return publicUser(
      Object.assign(userOf(backend.world, userId), { countryCode, hasSelectedCountry: true }),
    );
  },
  'PUT /users/:userId/languagecode': ({ backend, query, userId }) => {
    const languageCode = query.get('languageCode') ?? '';
    found(backend.world.languages[languageCode], 'language');
    return publicUser(Object.assign(userOf(backend.world, userId), { languageCode }));
  },
  'POST /users/v2/:userId/complete-tutorial': ({ backend: { world, clock, picture }, query, userId }) => {
    const user = userOf(world, userId);
    const { Gameplay, PrizeDraw } = UserTutorialEnumLocal;
    const tutorial = [Gameplay, PrizeDraw].find((type) => String(type) === query.get('tutorialType'));
    if (!tutorial) throw new Problem(400, 'There is no such tutorial.');
    // A tutorial done before gives an empty answer and no second award.
    if (user.completedTutorials?.includes(tutorial)) return;
    user.completedTutorials = [...(user.completedTutorials ?? []), tutorial];
    if (tutorial === PrizeDraw) user.isPrizeDrawTutorialComplete = true;
    return award(world, clock, userId, tokens(10, picture), UserPrizeSourceLocal.UserTutorial);
  },
  'PUT /users/:userId/freeplay-replenish/status': ({ backend, userId }) => refill(backend, userId),

  'POST /email-verification/send-code': ({ backend, body, userId }) => {
    const address = text(record(body).emailAddress).toLowerCase();
    // Asks only for an @ with something on both sides and no white space; it is not a full check
    // of the address.
    if (!/^\S+@\S+$/.test(address)) throw new Problem(400, 'This is no e-mail address.');
    const owner = Object.values(backend.world.users).find((user) => user.email?.toLowerCase() === address);
    if (owner && owner.id !== userId) throw new Problem(400, 'This e-mail address is already in use.');
    return { isSent: true };
  },
  'POST /email-verification/verify-code': ({ backend: { world }, body, userId }) => {
    const { token, emailAddress, claimReward } = record(body);
    if (token !== LOGIN_CODE) throw new Problem(400, 'This code is not valid.');
    const user = userOf(world, userId);
    // verified is set only in the return below, so a second verification pays nothing.
    if (claimReward === true && !user.verified) {
      payReward(world, userId, GeneralRewardTypeEnum.RegisterEmail);
    }
    // The address is stored as typed, which is why send-code lowers the case on both sides when it
    // compares.
    return publicUser(Object.assign(user, { email: text(emailAddress), verified: true, guest: false }));
  },
  'GET /countries/enabled': ({ backend }) => Object.values(backend.world.countries),
  'GET /language-codes/supported': ({ backend }) => Object.values(backend.world.languages),
  'POST /pushtokens': () => {},
  'POST /feedback': () => {},
};

const looksRoutes: Routes = {
  'GET /user-badges/user': ({ backend: { world }, userId }) =>
    wardrobeOf(world, userId).badgeIds.flatMap((id) => {
      const badgeAwarded = world.badges[id];
      return badgeAwarded ? [{ badgeAwarded }] : [];
    }),
  'GET /user-achievements/:userId': ({ backend, params }) =>
    Object.values(backend.world.achievements).filter((one) => one.userId === params.userId),
  'GET /user-cosmetics/user/:userId': ({ backend: { world }, params: { userId = '' }, query }) => {
    const types = query.getAll('types');
    return wardrobeOf(world, userId).cosmeticIds.flatMap((id) => {
      const cosmeticAwarded = world.cosmetics[id];
      // Without types in the query each cosmetic counts as asked for. The query values are text,
      // hence the String.
      const isAsked = types.length === 0 || types.includes(String(cosmeticAwarded?.cosmeticType));
      return cosmeticAwarded && isAsked ? [{ cosmeticAwarded }] : [];
    });
  },
  'PUT /users/badge/:userId/:badgeId': ({ backend: { world }, params: { badgeId = '' }, userId }) => {
    if (!wardrobeOf(world, userId).badgeIds.includes(badgeId)) {
      throw new Problem(400, 'You do not have this badge.');
    }
    const { id, imageUrl } = found(world.badges[badgeId], 'badge');
    const { display } = looksOf(world, userId);
    // display is the stored object, so this line is the change itself. Only the id and image are
    // copied from the badge.
    display.badge = { id, imageUrl };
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
    // The meaning of data follows the type: an image address for an avatar, an effect type for any
    // other cosmetic. Each has its own slot, so setting one leaves the other worn.
    if (cosmeticType === CosmeticTypeLocal.AvatarImage) cosmetics.avatarImage = { id, imageUrl: data };
    else cosmetics.textEffect = { id, textEffectType: data };
    return display;
  },
};

const friendRoutes: Routes = {
  'POST /user-friends/add': ({ backend: { world, clock }, body, userId }) => {
    const friend = userOf(world, text(record(body).friendUserId));
    const friends = Object.values(world.friendships).filter((one) => one.userId === userId);
    if (friends.length >= MAX_FRIENDS) {
      throw new Problem(400, 'You follow as many players as one can.', 'UserFriendsController-E409');
    }
    const befriendedDate = clock.iso();
    world.friendships[friendshipId(userId, friend.id)] = { userId, friendUserId: friend.id, befriendedDate };
    return {};
  },
  'POST /user-friends/remove': ({ backend, body, userId }) => {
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

  'GET /user-referrals/get-user-referral-dto': ({ backend, userId }) => ({
    rewardType: 1,
    shareRewardAmount: REFERRAL_REWARD,
    shareUrl: `${backend.baseUrl}/?referralCode=${userId}`,
  }),
  'POST /user-referrals/process-referral-code/:code': ({ backend: { world }, params: { code = '' } }) => {
    // The code is the inviter's user id, as the share link of the route above carries it.
    if (!world.users[code]) throw new Problem(400, 'This code is not valid.');
    const id = randomUUID();
    const notificationType = NotificationTypeLocal.UserReferralNotification;
    const content = JSON.stringify({ RewardTokens: REFERRAL_REWARD });
    // Goes to the inviter, not to the asker. No tokens move yet: the unread notification stands
    // for the bonus until it is claimed.
    world.notifications[id] = { id, userId: code, notificationType, isRead: false, content };
  },
  'GET /user-referrals/claim-invite-referral-bonus': ({ backend: { world }, userId }) => {
    const invitations = unreadOf(world, userId, NotificationTypeLocal.UserReferralNotification);
    if (invitations.length === 0) throw new Problem(400, 'There is no bonus to claim.');
    // Being read is also the sign of being claimed, so a second call finds nothing to pay. Three
    // open invitations give 3 times 25, or 75 tokens.
    for (const invitation of invitations) invitation.isRead = true;
    addTokens(world, userId, invitations.length * REFERRAL_REWARD);
    return {};
  },
};

const progressRoutes: Routes = {
  'GET /notifications/unread': ({ backend, userId }) => {
    const unread = unreadOf(backend.world, userId);
    if (unread.length === 0) throw new Problem(404, 'Nothing is unread.');
    return unread;
  },
  'GET /notifications/recent/:type': ({ backend, params, query, userId }) => {
    const isRead = query.get('isRead');
    const limit = Number(query.get('limit')) || Infinity;
    return notificationsOf(backend.world, userId)
      .filter((one) => String(one.notificationType) === params.type)
      .filter((one) => isRead === null || String(one.isRead ?? false) === isRead)
      .reverse()
      .slice(0, limit);
  },
  'POST /notifications/mark-read': ({ backend, body, userId }) => {
    const ids = texts(body);
    // Ids of other players' notifications are passed over. One without an owner is a single shared
    // record, so reading it marks it read for everybody.
    for (const one of notificationsOf(backend.world, userId)) if (ids.includes(one.id)) one.isRead = true;
    return {};
  },
  'GET /progression-levels/range': ({ backend, query }) => {
    // Both ends are included, so 2 to 4 gives levels 2, 3 and 4. A missing start or end counts as
    // 0, and text that is no number matches none.
    const [start, end] = [Number(query.get('start')), Number(query.get('end'))];
    return Object.values(backend.world.progressionLevels).filter(
      ({ levelNumber }) => levelNumber != null && levelNumber >= start && levelNumber <= end,
    );
  },
  'GET /user-progressions/:userId': ({ backend: { world }, params }) =>
    progressionAt(world, dataStateOf(world, userOf(world, params.userId).id).totalXP ?? 0),
};

/**
 * Treats another player's replay just like one that does not exist, so the asker cannot tell them
 * apart.
 */
const ownReplay = (world: World, id: string | undefined, userId: string) => {
  const replay = world.replays[id ?? ''];
  return found(replay?.userId === userId ? replay : undefined, 'replay');
};

const replayRoutes: Routes = {
  'GET /user-video-replays/user/:userId': ({ backend, params }) =>
    Object.values(backend.world.replays).filter(
      (replay) => replay.userId === params.userId && replay.isSaved !== false,
    ),
  'PUT /user-video-replays/:replayId/save': ({ backend, params, body, userId }) => {
    const name = text(record(body).name);
    // Whole words in any case: Crap is refused, scrap passes.
    if (/\b(damn|crap)\b/i.test(name)) {
      throw new Problem(400, 'Please choose a kinder name.', 'UserVideoReplayService-SaveUserVideoReplay-3');
    }
    return Object.assign(ownReplay(backend.world, params.replayId, userId), { name, isSaved: true });
  },
  'PUT /user-video-replays/:replayId/remove': ({ backend, params, userId }) => {
    // The replay is kept and can be saved again. The listing skips only false, so a replay without
    // the flag is shown.
    ownReplay(backend.world, params.replayId, userId).isSaved = false;
    return {};
  },
  'PUT /user-video-replays/:replayId/share': ({ backend: { world }, params, userId }) => {
    const replay = ownReplay(world, params.replayId, userId);
    // The flag is set only afterwards, so the first share pays and later ones do not.
    if (!replay.hasBeenShared) payReward(world, userId, GeneralRewardTypeEnum.SharedReplay);
    replay.hasBeenShared = true;
    return {};
  },
  'GET /user-video-replays/latest-by-instant-wins': ({ backend: { world }, query }) => {
    // An unknown win gives undefined, which matches no replay, because a replay without a hole is
    // compared as an empty string.
    const holeIds = query.getAll('instantWinIds').map((id) => world.instantWins[id]?.holeId);
    const replays = Object.values(world.replays).filter((replay) => holeIds.includes(replay.holeId ?? ''));
    if (replays.length === 0) throw new Problem(404, 'Nobody has won here lately.');
    // Takes the last match in the world's order. The filter made a new array, so reversing it
    // leaves the records alone.
    return replays.reverse().slice(0, 1);
  },
};

/**
 * The tables are spread in turn, so a route named in two of them would keep the later handler.
 */
export const peopleRoutes: Routes = {
  ...accountRoutes,
  ...looksRoutes,
  ...friendRoutes,
  ...progressRoutes,
  ...replayRoutes,
};
