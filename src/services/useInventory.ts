import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { inventoryAtom } from '@/domain/atoms/prizes';
import { userIdAtom } from '@/domain/atoms/user';
import type { InventoryDTO } from '@/domain/records/prize';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from './answerOrder';
import { InventoryAPI } from './InventoryAPI';
import { inTime } from './inTime';
import { readFact, tellFact } from './justTold';
import { logRefusal } from './logRefusal';

const log = new ZbqLogger('useInventory');

/** Asks for these lists alone; without any options the whole inventory is fetched. */
type InventoryParts = {
  onlyPrizeDrawTickets?: boolean;
  onlyCourseTickets?: boolean;
  onlyPrizeBoxes?: boolean;
  onlyBadges?: boolean;
  onlyBoosts?: boolean;
};
type List = keyof InventoryDTO;

/** Bonus plays of matches come with the whole inventory only. */
const ALL: readonly List[] = [
  'userPrizeDrawTickets',
  'courseTickets',
  'multiplayerPlays',
  'prizeBoxes',
  'badges',
  'boosts',
];

function listsOf(parts: InventoryParts): List[] {
  const lists: [boolean | undefined, List][] = [
    [parts.onlyPrizeDrawTickets, 'userPrizeDrawTickets'],
    [parts.onlyCourseTickets, 'courseTickets'],
    [parts.onlyPrizeBoxes, 'prizeBoxes'],
    [parts.onlyBadges, 'badges'],
    [parts.onlyBoosts, 'boosts'],
  ];
  return lists.flatMap(([isWanted, list]) => (isWanted ? [list] : []));
}

/** Several screens ask at once, each for its own lists. */
const orders = new Map(ALL.map((list) => [list, answerOrder()]));

const ticketsOf = (kind: string | null | undefined) => `tickets ${kind}`;

/** How the tickets stand by what was told: an answer may still hold spent ones for some seconds. */
const countTickets = (tickets: InventoryDTO['userPrizeDrawTickets']) =>
  tickets
    ?.map((ticket) => ({
      ...ticket,
      quantity: readFact(ticketsOf(ticket.prizeDrawTicketId), ticket.quantity),
    }))
    .filter(({ quantity }) => (quantity ?? 0) > 0);

/** Takes over how many prize-draw tickets of a kind are left. */
export function tellTickets(kind: string, quantity: number) {
  tellFact(ticketsOf(kind), quantity);
  appStore.set(
    inventoryAtom,
    (inventory) =>
      inventory && { ...inventory, userPrizeDrawTickets: countTickets(inventory.userPrizeDrawTickets) },
  );
}

const openedBox = (userPrizeId: string | null | undefined) => `opened ${userPrizeId}`;

const closedBoxes = (boxes: InventoryDTO['prizeBoxes']) =>
  boxes?.filter(({ userPrizeId }) => !readFact(openedBox(userPrizeId), false));

/** Takes opened boxes out of the inventory. */
export function tellOpened(userPrizeIds: readonly string[]) {
  for (const id of userPrizeIds) tellFact(openedBox(id), true);
  appStore.set(
    inventoryAtom,
    (inventory) => inventory && { ...inventory, prizeBoxes: closedBoxes(inventory.prizeBoxes) },
  );
}

/** Never rejects: gives what was fetched, or the error, which leaves the stored inventory as it was. */
export async function getInventory(parts?: InventoryParts): Promise<InventoryDTO | Error> {
  const lists = parts ? listsOf(parts) : ALL;
  const asked = lists.map((list) => ({ list, isNews: orders.get(list)?.() }));
  const userId = appStore.get(userIdAtom);
  try {
    if (!userId) throw new Error('Nobody is signed in');
    const { data } = await inTime(
      InventoryAPI.get(userId, {
        excludeUserPrizeDrawTickets: !lists.includes('userPrizeDrawTickets'),
        excludeCourseTickets: !lists.includes('courseTickets'),
        excludePrizeBoxes: !lists.includes('prizeBoxes'),
        excludeBadges: !lists.includes('badges'),
        excludeBoosts: !lists.includes('boosts'),
      }),
    );
    if (!data) throw new Error('The answer holds no inventory');
    if (!isStillPlayer(userId)) throw new Error('Another player has signed in');
    const fetched: InventoryDTO = {
      ...data,
      userPrizeDrawTickets: countTickets(data.userPrizeDrawTickets),
      prizeBoxes: closedBoxes(data.prizeBoxes),
    };
    const news = asked.filter(({ isNews }) => isNews?.());
    if (news.length) {
      const changes = Object.fromEntries(news.map(({ list }) => [list, fetched[list]]));
      appStore.set(inventoryAtom, { ...appStore.get(inventoryAtom), ...changes });
    }
    return fetched;
  } catch (error) {
    logRefusal(log, error);
    return error instanceof Error ? error : new Error(String(error));
  }
}

/** What the player owns, as last fetched by any screen; `loading` tells of this screen's own fetches. */
export function useInventory() {
  const inventory = useAtomValue(inventoryAtom);
  const [running, setRunning] = useState(0);

  const getMine = useCallback(async (parts?: InventoryParts) => {
    setRunning((count) => count + 1);
    const answer = await getInventory(parts);
    setRunning((count) => count - 1);
    return answer;
  }, []);
  return { inventory, loading: running > 0, getInventory: getMine };
}
