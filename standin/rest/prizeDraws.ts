import { UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { number, record, text } from '../server/input';
import { found, Problem, type Routes } from '../server/router';
import { award } from '../world/wallet';
import { endedWithin } from './endedWithin';

/** Draws the winners of what has ended since somebody looked last. */
function settleDraws({ world, clock }: Backend) {
  for (const draw of Object.values(world.prizeDraws)) {
    if (draw.isCompleted || !(Date.parse(draw.endDate ?? '') <= clock.now())) continue;
    draw.isCompleted = true;
    const [winnerId] = Object.entries(draw.entries ?? {}).sort(([, a], [, b]) => b - a)[0] ?? [];
    const winner = world.users[winnerId ?? '']?.userDisplay;
    if (!winnerId || !winner) continue;
    draw.winningRanksAndUsersDict = { '1': winner };
    award(world, clock, winnerId, draw.prizes?.[0] ?? {}, UserPrizeSourceLocal.PrizeDrawPrize);
  }
  return Object.values(world.prizeDraws).map(({ entries: _entries, ...draw }) => draw);
}

export const prizeDrawsRoutes: Routes = {
  'GET /prize-draws/v2/active': ({ backend }) => settleDraws(backend).filter((draw) => !draw.isCompleted),
  'POST /prize-draws/v2/search': ({ backend, body }) =>
    settleDraws(backend).filter((draw) => draw.isCompleted && endedWithin(draw.endDate, record(body))),
  'GET /prize-draws/v2/aggregate/:drawId': ({ backend, params: { drawId = '' }, userId }) => {
    const draw = found(
      settleDraws(backend).find(({ id }) => id === drawId),
      'prize draw',
    );
    const numEntries = backend.world.prizeDraws[drawId]?.entries?.[userId];
    return numEntries === undefined ? draw : { ...draw, userEntry: { numEntries } };
  },
  'POST /user-prize-draw-entries/redeem-ticket': ({ backend, body, userId }) => {
    const { userPrizeDrawTicketId: kind, quantity: sent, prizeDrawId } = record(body);
    settleDraws(backend);
    const draw = found(backend.world.prizeDraws[text(prizeDrawId)], 'prize draw');
    const tickets = backend.world.inventories[userId]?.userPrizeDrawTickets;
    const ticket = tickets?.find((one) => one.prizeDrawTicketId === kind);
    const quantity = number(sent);
    const held = ticket?.quantity ?? 0;
    const entries = (draw.entries?.[userId] ?? 0) + quantity;
    if (draw.isCompleted) throw new Problem(400, 'This prize draw has ended.');
    if (!ticket || quantity < 1 || quantity > held) throw new Problem(400, 'You do not have enough tickets.');
    if (!draw.eligibleTickets?.includes(text(kind)))
      throw new Problem(400, 'This ticket is for other draws.');
    if (entries > (draw.maxEntriesPerUser ?? Infinity))
      throw new Problem(400, 'You cannot enter that often.');
    ticket.quantity = held - quantity;
    draw.entries = { ...draw.entries, [userId]: entries };
    return {};
  },
};
