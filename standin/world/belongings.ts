import { BoostUsageTypeLocal, CourseTicketTypeLocal } from '@/domain/LocalEnums';
import type { CourseTicketDTO } from '@/domain/records/prize';
import { DAY, HOUR, MINUTE } from '../server/Clock';
import type { Tools } from './buildWorld';
import { courseId } from './courses';
import { guid } from './guid';
import { playerId, playerNames } from './players';
import type { World } from './World';
import { inventoryOf } from './wallet';

// Name, picture, kind, uses left, time left.
const BOOSTS = [
  ['Double Trophies', 'double-trophies', BoostUsageTypeLocal.LimitedUses, 2, undefined],
  ['Double Trophies', 'double-trophies', BoostUsageTypeLocal.LimitedUses, 1, undefined],
  ['Trophy Rush', 'fireworks', BoostUsageTypeLocal.Timespan, undefined, 15 * MINUTE],
  ['Golden Hour', 'golden-ball', BoostUsageTypeLocal.Hybrid, 3, 5 * DAY],
] as const;

/** What the players have collected: something of every kind, some of it about to expire. */
export function buildBelongings(world: World, { clock, picture }: Tools) {
  const ticket = (name: Parameters<typeof courseId>[0], endsInMs?: number): CourseTicketDTO => {
    const course = world.courses[courseId(name)];
    return {
      ticketType: CourseTicketTypeLocal.Course,
      courseId: course?.id,
      courseName: course?.displayName,
      courseImageUrl: course?.profileImageUrl,
      ...(endsInMs && { expiryDate: clock.iso(endsInMs) }),
    };
  };
  for (const name of playerNames) {
    const inventory = inventoryOf(world, playerId(name));
    inventory.courseTickets.push(ticket('Sunny Meadow', 20 * MINUTE), ticket('Lighthouse Cove'));
    inventory.multiplayerPlays.push({
      ticketType: CourseTicketTypeLocal.Multiplayer,
      courseName: 'Match Play',
      courseImageUrl: picture('prize', 'freeplay'),
      expiryDate: clock.iso(30 * HOUR),
    });
    for (const [displayName, image, usageType, remainingUses, endsInMs] of BOOSTS) {
      inventory.boosts.push({
        boost: {
          id: guid(`boost:${displayName}`),
          displayName,
          imageUrl: picture('boost', image),
          usageType,
          isManualUse: usageType === BoostUsageTypeLocal.LimitedUses,
        },
        ...(remainingUses && { remainingUses }),
        ...(endsInMs && { endDate: clock.iso(endsInMs) }),
      });
    }
  }
}
