import { BoostUsageTypeLocal, CourseTicketTypeLocal } from '@/domain/LocalEnums';
import { mergeBoosts, readInventory } from './holdings';

test('grants of one power-up are one tile with all uses and the earlier end', () => {
  const boost = { id: 'b', usageType: BoostUsageTypeLocal.Hybrid };
  const [early, late] = ['2030-01-01T00:00:00Z', '2030-01-02T00:00:00Z'];
  expect(
    mergeBoosts([
      { boost, remainingUses: 2, endDate: late },
      { boost: { id: 'other' } },
      { boost, remainingUses: 3, endDate: early },
      { boost },
    ]),
  ).toEqual([{ boost, remainingUses: 5, endDate: early }, { boost: { id: 'other' } }]);
});

test('badges and tickets of other kinds do not fill the inventory', () => {
  const courseTickets = [{ ticketType: CourseTicketTypeLocal.Access }];
  expect(readInventory({ badges: ['b'], courseTickets }).isEmpty).toBe(true);
  expect(readInventory({ multiplayerPlays: [{}] }).isEmpty).toBe(false);
});
