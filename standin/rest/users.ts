/*
 * Lets users read and change their accounts: name, country, language, tutorials and free plays.
 * Changes are written into the stored user in place, after the sent values have been checked, so a
 * refused call leaves the user as before. Marks on the user, usernameSetCount and
 * completedTutorials, keep a reward from being paid twice.
 */
import { USERNAME_LENGTH_MAX, USERNAME_LENGTH_MIN } from '@/domain/account';
import { GeneralRewardTypeEnum, UserPrizeSourceLocal, UserTutorialEnumLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { HOUR } from '../server/Clock';
import { record, text } from '../server/input';
import { found, Problem, question, type Routes } from '../server/router';
import { looksOf, userOf } from '../world/people';
import { tokens } from '../world/prizes';
import type { World } from '../world/World';
import { award } from '../world/wallet';
import { payReward } from './account';
import { profileOf } from './profileOf';
import { publicUser } from './session';

const nameOwner = (world: World, username: string) =>
  Object.values(world.users).find((user) => user.username?.toLowerCase() === username.toLowerCase());

const REFILL_MS = 4 * HOUR;

/** A refill that has come due is added when somebody looks. */
function refill({ world, clock }: Backend, userId: string) {
  world.freePlays[userId] ??= { currentFreePlaysCount: 0, freeplayCapacity: 5 };
  const status = world.freePlays[userId];
  const capacity = status.freeplayCapacity ?? 0;
  // Catches up on several refills at once: with 1 of 5 plays, a refill due at 08:00 and the time
  // now 17:00, those of 08:00, 12:00 and 16:00 are added, which leaves 4 plays and the next due at
  // 20:00. A full count ends the loop early, and so does a missing date, as NaN compares false.
  while (status.isEligibleForNextBonus && Date.parse(status.nextAwardDate ?? '') <= clock.now()) {
    status.currentFreePlaysCount = (status.currentFreePlaysCount ?? 0) + 1;
    // Counted from the due time, not from now, so looking late costs the player no waiting time.
    status.nextAwardDate = new Date(Date.parse(status.nextAwardDate ?? '') + REFILL_MS).toISOString();
    status.isEligibleForNextBonus = status.currentFreePlaysCount < capacity;
  }
  return status;
}

export const usersRoutes: Routes = {
  'GET /users/:userId': ({ backend, params }) => publicUser(userOf(backend.world, params.userId)),
  'DELETE /users/:userId': ({ backend, userId }) => {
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
    if (username.length < USERNAME_LENGTH_MIN || username.length > USERNAME_LENGTH_MAX)
      throw new Problem(400, 'This name does not fit.');
    const owner = nameOwner(world, username);
    // Names are compared without regard to case, so this lets users change the capitals in their
    // own name.
    if (owner && owner !== user) {
      // Cutting to 17 characters leaves room for the number: a name of 20 becomes 17 + 2 = 19
      // characters with 42.
      const usernames = [1, 7, 42].map((number) => `${username.slice(0, 17)}${number}`);
      throw new Problem(400, 'This name is already taken.', '', { usernames });
    }
    // Must stand before the count goes up below, or the first naming would never be paid.
    if (claimReward === true && !user.usernameSetCount) {
      payReward(world, userId, GeneralRewardTypeEnum.RegisterUsername);
    }
    user.username = username;
    user.usernameSetCount = (user.usernameSetCount ?? 0) + 1;
    user.hasSelectedUsername = true;
    // The display holds the name a second time, so both must change together.
    looksOf(world, userId).display.username = username;
    return publicUser(user);
  },
  'PUT /users/:userId/countrycode': ({ backend, query, userId }) => {
    const countryCode = query.get('countryCode') ?? '';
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
    // A tutorial already on the list ends here, before the award, so repeating the call pays
    // nothing.
    if (user.completedTutorials?.includes(tutorial)) return;
    user.completedTutorials = [...(user.completedTutorials ?? []), tutorial];
    if (tutorial === PrizeDraw) user.isPrizeDrawTutorialComplete = true;
    return award(world, clock, userId, tokens(10, picture), UserPrizeSourceLocal.UserTutorial);
  },
  'PUT /users/:userId/freeplay-replenish/status': question(({ backend, userId }) => refill(backend, userId)),
};
