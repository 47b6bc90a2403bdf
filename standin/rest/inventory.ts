/*
 * Shows what a player owns and turns won prizes into possessions. A prize starts unclaimed in
 * world.userPrizes; claiming it credits its value or, for a prize box, puts a closed box into the
 * inventory. A box can also be opened straight from the unclaimed prize, because boxesOf lists
 * both kinds together. The isClaimed flag is what keeps a prize from being paid or listed twice.
 */
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { CourseTicketDTO, UserPrize, UserPrizeBox } from '@/domain/records/prize';
import type { Backend } from '../Backend';
import { texts } from '../server/input';
import { found, Problem, type Routes } from '../server/router';
import { fillBox, prizeBoxOf } from '../world/prizeBoxes';
import type { World } from '../world/World';
import { credit, inventoryOf } from '../world/wallet';

const unclaimedOf = (world: World, userId: string) =>
  Object.values(world.userPrizes).filter((prize) => prize.userId === userId && !prize.isClaimed);

/**
 * The box takes the id of its prize, which is how openBox later finds it, whether it was claimed
 * first or not.
 */
const closedBox = ({ id, prizeAwarded }: UserPrize, backend: Backend): UserPrizeBox => ({
  id,
  userPrizeId: id,
  opened: false,
  prizeBox: prizeBoxOf(prizeAwarded, backend),
});

/** The boxes that a player holds: won and still closed, or put into the inventory. */
function boxesOf(backend: Backend, userId: string) {
  const { world } = backend;
  const stored = inventoryOf(world, userId).prizeBoxes;
  const won = unclaimedOf(world, userId)
    .filter((prize) => prize.prizeAwarded?.prizeType === PrizeTypeLocal.PrizeBox)
    .map((prize) => closedBox(prize, backend));
  return [...stored, ...won];
}

function openBox(backend: Backend, userId: string, userPrizeId: string) {
  const box = boxesOf(backend, userId).find((one) => one.userPrizeId === userPrizeId && !one.opened);
  if (!box) return [];
  const won = backend.world.userPrizes[userPrizeId];
  // A box from an unclaimed prize is built anew on each call and is not in the inventory, so this
  // flag is what uses it up.
  if (won) won.isClaimed = true;
  const inventory = inventoryOf(backend.world, userId);
  // Removes a stored box by identity, relying on find having returned the very object in this
  // list. For a box that was never stored the filter changes nothing.
  inventory.prizeBoxes = inventory.prizeBoxes.filter((one) => one !== box);
  return [fillBox(box, userId, backend)];
}

export const inventoryRoutes: Routes = {
  'GET /user-prizes/v2/unclaimed/:userId': ({ backend, userId }) => unclaimedOf(backend.world, userId),
  'POST /user-prizes/claim-by-ids/:userId': ({ backend, body, userId }) => {
    const { world } = backend;
    const user = found(world.users[userId], 'user');
    if (!user.hasSelectedUsername || !user.verified || !user.hasSelectedCountry) {
      throw new Problem(400, 'Please complete your account first.');
    }
    const ids = texts(body);
    for (const prize of unclaimedOf(world, userId).filter(({ id }) => ids.includes(id))) {
      // Once this is set, a later request with the same id no longer finds the prize.
      prize.isClaimed = true;
      if (prize.prizeAwarded?.prizeType === PrizeTypeLocal.PrizeBox) {
        inventoryOf(world, userId).prizeBoxes.push(closedBox(prize, backend));
      } else if (prize.prizeAwarded) credit(world, userId, prize.prizeAwarded);
    }
    return {};
  },
  'POST /user-prize-boxes/open/user-prize-ids': ({ backend, body, userId }) =>
    texts(body).flatMap((id) => openBox(backend, userId, id)),
  'GET /inventory/:userId': ({ backend, query, userId }) => {
    const { userPrizeDrawTickets, courseTickets, multiplayerPlays, badges, boosts } = inventoryOf(
      backend.world,
      userId,
    );
    // A missing end parses to NaN, the comparison is false and the item counts as valid for good.
    // An end equal to now has passed.
    const isValid = (end: string | null | undefined) => !(Date.parse(end ?? '') <= backend.clock.now());
    const validPlays = (plays: CourseTicketDTO[]) => plays.filter(({ expiryDate }) => isValid(expiryDate));
    const unlessExcluded = <Item>(kind: string, items: Item[]) =>
      query.get(`exclude${kind}`) === 'true' ? [] : items;
    return {
      userPrizeDrawTickets: unlessExcluded('UserPrizeDrawTickets', userPrizeDrawTickets),
      courseTickets: unlessExcluded('CourseTickets', validPlays(courseTickets)),
      multiplayerPlays: unlessExcluded('CourseTickets', validPlays(multiplayerPlays)),
      prizeBoxes: unlessExcluded('PrizeBoxes', boxesOf(backend, userId)),
      badges: unlessExcluded('Badges', badges),
      boosts: unlessExcluded(
        'Boosts',
        boosts.filter(({ endDate }) => isValid(endDate)),
      ),
    };
  },
};
