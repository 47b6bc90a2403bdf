import { CourseTicketTypeLocal, PrizeFulfillmentTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import type { Tools } from './buildWorld';
import { guid } from './guid';
import type { World } from './World';

export const tokens = (amount: number, picture: Tools['picture']): Prize => ({
  id: guid(`prize:tokens-${amount}`),
  name: `${amount} Tokens`,
  displayName: `${amount} Tokens`,
  prizeType: PrizeTypeLocal.Currency,
  amount,
  pointValue: amount * 10,
  relatedName: 'Token',
  imageUrl: picture('prize', 'tokens'),
  fulfillmentType: PrizeFulfillmentTypeLocal.Automatic,
});

/** The kinds of prize-draw ticket; the name also finds the picture. */
export const TICKET = { id: guid('ticket:green'), name: 'Green Ticket', image: 'ticket' };
export const GOLD_TICKET = { id: guid('ticket:gold'), name: 'Gold Ticket', image: 'gold-ticket' };

export const ticketPrize = ({ id, name, image }: typeof TICKET, picture: Tools['picture']): Prize => ({
  id: guid(`prize:${name}`),
  name,
  displayName: name,
  prizeType: PrizeTypeLocal.PrizeDrawTicket,
  amount: 1,
  pointValue: 100,
  relatedId: id,
  relatedName: name,
  imageUrl: picture('prize', image),
  fulfillmentType: PrizeFulfillmentTypeLocal.Automatic,
});

// Name, picture, type, worth in points, how it reaches the winner.
const PRIZES = [
  ['$10 Gift Card', 'giftcard', PrizeTypeLocal.GiftCard, 10_000, PrizeFulfillmentTypeLocal.Email],
  ['$50 Gift Card', 'giftcard-gold', PrizeTypeLocal.GiftCard, 50_000, PrizeFulfillmentTypeLocal.Email],
  ['Wireless Headphones', 'headphones', PrizeTypeLocal.Physical, 80_000, PrizeFulfillmentTypeLocal.Mail],
  ['Classic Putter', 'putter', PrizeTypeLocal.Physical, 120_000, PrizeFulfillmentTypeLocal.Mail],
  ['Golf Cap', 'cap', PrizeTypeLocal.Physical, 25_000, PrizeFulfillmentTypeLocal.Mail],
  ['500 Points', 'points', PrizeTypeLocal.Points, 500, PrizeFulfillmentTypeLocal.Automatic],
  ['Golden Prize Box', 'box', PrizeTypeLocal.PrizeBox, 4_000, PrizeFulfillmentTypeLocal.Automatic],
  ['Free Play', 'freeplay', PrizeTypeLocal.FreePlay, 300, PrizeFulfillmentTypeLocal.Automatic],
] as const;

export type PrizeName = (typeof PRIZES)[number][0];
export const prizeId = (name: PrizeName) => guid(`prize:${name}`);

export function buildPrizes(world: World, { picture }: Tools) {
  for (const [name, image, prizeType, pointValue, fulfillmentType] of PRIZES) {
    const id = prizeId(name);
    world.prizes[id] = {
      id,
      name,
      displayName: name,
      prizeType,
      amount: prizeType === PrizeTypeLocal.Points ? pointValue : 1,
      pointValue,
      relatedId: id,
      relatedName: prizeType === PrizeTypeLocal.Points ? 'Point' : name,
      imageUrl: picture('prize', image),
      description: `${name}, won on a real green.`,
      fulfillmentType,
      availableCountries: Object.keys(world.countries),
      ...(prizeType === PrizeTypeLocal.FreePlay && {
        courseTicketData: { courseTicketType: CourseTicketTypeLocal.FreePlay },
      }),
    };
  }
}
