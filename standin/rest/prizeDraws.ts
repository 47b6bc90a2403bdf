/*
 * Lists prize draws and lets a player turn tickets into entries. Lists are built from copies
 * without the entry counts, while redeeming looks up the stored draw and changes it in place.
 * Redeeming runs its checks before the first write, so a refused request leaves tickets and
 * entries as they were.
 */
import { UserTutorialEnumLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { number, record, text } from '../server/input';
import { found, Problem, type Routes } from '../server/router';
import { endedWithin } from './endedWithin';

/**
 * The entries are counts kept under user ids, so they are taken out before a draw is sent to a
 * player.
 */
const drawsOf = ({ world }: Backend) =>
  Object.values(world.prizeDraws).map(({ entries: _entries, places: _places, ...draw }) => draw);

export const prizeDrawsRoutes: Routes = {
  'GET /prize-draws/v2/active': ({ backend }) => drawsOf(backend).filter((draw) => !draw.isCompleted),
  'POST /prize-draws/v2/search': ({ backend, body }) =>
    drawsOf(backend).filter((draw) => draw.isCompleted && endedWithin(draw.endDate, record(body))),
  'GET /prize-draws/v2/aggregate/:drawId': ({ backend, params: { drawId = '' }, userId }) => {
    const draw = found(
      drawsOf(backend).find(({ id }) => id === drawId),
      'prize draw',
    );
    // The copy above has lost its entries, so the player's own count has to come from the stored
    // draw.
    const numEntries = backend.world.prizeDraws[drawId]?.entries?.[userId];
    return numEntries === undefined ? draw : { ...draw, userEntry: { numEntries } };
  },
  'POST /user-prize-draw-entries/redeem-ticket': ({ backend, body, userId }) => {
    const { userPrizeDrawTicketId: kind, quantity: sent, prizeDrawId } = record(body);
    const draw = found(backend.world.prizeDraws[text(prizeDrawId)], 'prize draw');
    const tickets = backend.world.inventories[userId]?.userPrizeDrawTickets;
    const ticket = tickets?.find((one) => one.prizeDrawTicketId === kind);
    const quantity = number(sent);
    const held = ticket?.quantity ?? 0;
    const entries = (draw.entries?.[userId] ?? 0) + quantity;
    // The negated comparison also refuses a draw whose end date is missing or unreadable, since
    // NaN is never greater than the clock.
    if (!(Date.parse(draw.endDate ?? '') > backend.clock.now()))
      throw new Problem(400, 'This prize draw has ended.');
    if (!ticket || quantity < 1 || quantity > held) throw new Problem(400, 'You do not have enough tickets.');
    if (!draw.eligibleTickets?.includes(text(kind)))
      throw new Problem(400, 'This ticket is for other draws.');
    if (entries > (draw.maxEntriesPerUser ?? Infinity))
      throw new Problem(400, 'You cannot enter that often.');
    ticket.quantity = held - quantity;
    draw.entries = { ...draw.entries, [userId]: entries };
    const user = backend.world.users[userId];
    if (user && !user.isPrizeDrawTutorialComplete) {
      // The first one is a present, as the tutorial promises.
      ticket.quantity += 1;
      // Setting this keeps the present to one time: a player with 3 tickets who redeems 1 is back
      // at 3, but the next redemption of 1 leaves 2.
      user.isPrizeDrawTutorialComplete = true;
      user.completedTutorials = [...(user.completedTutorials ?? []), UserTutorialEnumLocal.PrizeDraw];
    }
    return {};
  },
};
