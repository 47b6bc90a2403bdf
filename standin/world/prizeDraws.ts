import { PrizeDrawBannerTypeLocal } from '@/domain/LocalEnums';
import type { PrizeDrawUserViewAggregate } from '@/domain/records/prize';
import { DAY, HOUR, MINUTE } from '../server/Clock';
import type { Tools } from './buildWorld';
import { courseId } from './courses';
import { guid } from './guid';
import { playerId, playerNames } from './players';
import { GOLD_TICKET, type PrizeName, prizeId, TICKET } from './prizes';
import type { World } from './World';
import { addTickets } from './wallet';

/** `entries` counts each player's, `places` how many of them win. */
export type StoredDraw = PrizeDrawUserViewAggregate & { entries?: Record<string, number>; places?: number };

type Plan = {
  name: string;
  prize: PrizeName;
  endsInMs: number;
  banner?: PrizeDrawBannerTypeLocal;
  most?: number;
  places?: number;
  tickets?: (typeof TICKET)[];
};

const { BigPrize, EndsSoon, New } = PrizeDrawBannerTypeLocal;
const PLANS: Plan[] = [
  { name: 'Weekend Draw', prize: 'Wireless Headphones', endsInMs: 2 * DAY, banner: BigPrize, most: 10 },
  { name: 'Cap Draw', prize: 'Golf Cap', endsInMs: 3 * HOUR, banner: EndsSoon, most: 10 },
  {
    name: 'Open Draw',
    prize: '$10 Gift Card',
    endsInMs: 6 * DAY,
    banner: New,
    places: 3,
    tickets: [GOLD_TICKET, TICKET],
  },
  { name: 'Coffee Break Draw', prize: 'Free Play', endsInMs: 12 * MINUTE, most: 2, places: 5 },
  { name: 'Gift Card Draw', prize: '$50 Gift Card', endsInMs: -DAY },
  { name: 'Team Draw', prize: 'Golden Prize Box', endsInMs: -3 * DAY, places: 3 },
];

export function buildPrizeDraws(world: World, { clock, picture }: Tools) {
  const course = world.courses[courseId('Ticket Trail')];
  const rivals = playerNames.slice(3, 8);
  for (const { name, prize, endsInMs, banner, most, places = 1, tickets = [TICKET] } of PLANS) {
    const id = guid(`draw:${name}`);
    const isCompleted = endsInMs < 0;
    const winners = rivals.slice(0, places).map((rival) => world.users[playerId(rival)]?.userDisplay ?? {});
    world.prizeDraws[id] = {
      id,
      name,
      bannerType: banner ?? PrizeDrawBannerTypeLocal.NoBanner,
      endDate: clock.iso(endsInMs),
      isCompleted,
      prizes: [world.prizes[prizeId(prize)] ?? {}],
      ticketDisplayString: `1 ${tickets.map((ticket) => ticket.name).join(' or ')}`,
      eligibleTickets: tickets.map((ticket) => ticket.id),
      winningRanksAndUsersDict: isCompleted
        ? Object.fromEntries(winners.map((winner, i) => [i + 1, winner]))
        : {},
      description: `${places === 1 ? 'One lucky player takes' : `${places} lucky players take`} home: ${prize}.`,
      maxEntriesPerUser: most,
      entriesPerTicket: Object.fromEntries(tickets.map((ticket, i) => [ticket.id, i + 1])),
      coursesForTickets: course ? [course] : [],
      entries: Object.fromEntries(rivals.map((rival) => [playerId(rival), 1])),
      places,
    };
  }
  for (const name of playerNames) {
    addTickets(world, playerId(name), { ...TICKET, imageUrl: picture('prize', TICKET.image) }, 3);
    addTickets(world, playerId(name), { ...GOLD_TICKET, imageUrl: picture('prize', GOLD_TICKET.image) }, 2);
  }
}
