import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { UserAchievement } from '@/domain/records/user';
import type { Tools } from './buildWorld';
import { careerOf, scoreOf } from './careers';
import { wardrobeOf } from './community';
import { guid } from './guid';
import { playerIds } from './players';
import type { World } from './World';
import { credit } from './wallet';

type Plan = {
  name: string;
  howToEarn: (count: number) => string;
  /** The first one earns the badge, the others raise its level. */
  milestones: number[];
  count: (world: World, userId: string) => number;
};

const PLANS: Plan[] = [
  {
    name: 'Early Bird',
    howToEarn: (count) => `Play ${count} rounds.`,
    milestones: [10, 50, 150],
    count: (world, userId) => careerOf(world, userId).rounds,
  },
  {
    name: 'Ace Maker',
    howToEarn: (count) => `Sink ${count} putts at the first try.`,
    milestones: [10, 50, 100],
    count: (world, userId) => scoreOf(world, userId).holesInOne,
  },
  {
    name: 'Crowd Favourite',
    howToEarn: (count) => `Win ${count} matches.`,
    milestones: [10, 25, 50],
    count: (world, userId) => careerOf(world, userId).matchesWon,
  },
  {
    name: 'Night Owl',
    howToEarn: (count) => `Play on ${count} days in a row.`,
    milestones: [7, 14, 28],
    count: (world, userId) => careerOf(world, userId).daysPlayed.longest,
  },
];

const badgeId = (index: number) => guid(`badge:${index}`);

export function buildBadges(world: World, { picture }: Tools) {
  PLANS.forEach(({ name, howToEarn, milestones: [first = 0] }, i) => {
    const id = badgeId(i);
    const imageUrl = picture('badge', `badge-${i}`);
    world.badges[id] = { id, displayName: name, obtainmentGuide: howToEarn(first), imageUrl };
  });
}

export const achievementsOf = (world: World, userId: string): UserAchievement[] =>
  PLANS.map(({ milestones, count }, i) => {
    const totalAmount = count(world, userId);
    return {
      achievement: { badgeId: badgeId(i), milestones },
      totalAmount,
      nextMilestone: milestones.find((milestone) => milestone > totalAmount) ?? -1,
      milestonesPassed: milestones.filter((milestone) => milestone <= totalAmount).length,
    };
  });

/** The player's badges; each tells the way to its next level. */
export const badgesOf = (world: World, userId: string) =>
  wardrobeOf(world, userId).badgeIds.flatMap((id) => {
    const badge = world.badges[id];
    const plan = PLANS.find((_plan, i) => badgeId(i) === id);
    const next = plan?.milestones.find((milestone) => milestone > plan.count(world, userId));
    return badge ? [next ? { ...badge, obtainmentGuide: plan?.howToEarn(next) } : badge] : [];
  });

const earnedBadges = (world: World, userId: string) =>
  achievementsOf(world, userId).flatMap(({ achievement, milestonesPassed }) =>
    milestonesPassed && achievement?.badgeId ? [achievement.badgeId] : [],
  );

/** Those that the player has already stay as they are. */
export function giveBadges(world: World, userId: string) {
  for (const relatedId of earnedBadges(world, userId)) {
    credit(world, userId, { prizeType: PrizeTypeLocal.Badge, relatedId });
  }
}

/** The invented players got theirs long ago. */
export function buildBadgeOwners(world: World) {
  for (const userId of playerIds) wardrobeOf(world, userId).badgeIds = earnedBadges(world, userId);
}
