/*
 * Pays the daily streak reward and serves general, promotional and advertising rewards. The streak
 * length is worked out from the days played in the career record, while the stored streak only
 * remembers what was last paid and whether the client has been told. The same function describes
 * rewards for the preview and for the payout, so the two agree on the prizes.
 */
import { randomUUID } from 'node:crypto';
import { IAARewardTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import type { StreakDayReward } from '@/domain/records/reward';
import type { Backend } from '../Backend';
import { found, type Routes } from '../server/router';
import { careerOf, daysInARow } from '../world/careers';
import { fillBox, prizeBoxOf } from '../world/prizeBoxes';
import { type PrizeName, prizeId, tokens } from '../world/prizes';
import { credit } from '../world/wallet';

const GRID_DAYS = [1, 2, 3, 4, 5, 6, 7];

const MILESTONE_DAYS = 14;

/**
 * Day 3 gives 6 tokens and a free play, day 6 gives 12 with a free play and a box, day 7 gives 25
 * and a box, and day 14 gives 100 and a box.
 */
function streakReward(day: number, { world, picture }: Backend): StreakDayReward {
  const prize = (name: PrizeName) => world.prizes[prizeId(name)] ?? {};
  const isMilestone = day % MILESTONE_DAYS === 0;
  const prizes = [tokens(isMilestone ? 100 : day >= 7 ? 25 : day * 2, picture)];
  if (day % 3 === 0) prizes.push(prize('Free Play'));
  if (day >= 5) prizes.push(prize('Golden Prize Box'));
  return { id: `day-${day}`, consecutiveDaysRequired: day, isMilestone, prizes };
}

/** Hands out the day's prizes; a box among them arrives open. */
function creditStreak(day: number, userId: string, backend: Backend): StreakDayReward {
  const reward = streakReward(day, backend);
  const isBox = ({ prizeType }: Prize) => prizeType === PrizeTypeLocal.PrizeBox;
  // Boxes are kept out of the credited prizes because they are filled below and reported under
  // prizeBoxes.
  const prizes = reward.prizes?.filter((prize) => !isBox(prize)) ?? [];
  for (const prize of prizes) credit(backend.world, userId, prize);
  const prizeBoxes = reward.prizes
    ?.filter(isBox)
    .map((box) => fillBox({ id: randomUUID(), prizeBox: prizeBoxOf(box, backend) }, userId, backend));
  return { ...reward, prizes, prizeBoxes, hasBoostedPrizes: false, prizeMultiplier: 1 };
}

export const rewardsRoutes: Routes = {
  'POST /consecutive-day-login-rewards': ({ backend, userId }) => {
    const { world, clock } = backend;
    world.streaks[userId] ??= {};
    const streak = world.streaks[userId];
    const { daysPlayed } = careerOf(world, userId);
    const streakCount = daysInARow(clock, daysPlayed).current;
    // Pays only if the player has played today and has not been paid for today yet.
    if (daysPlayed.lastDay === clock.day() && streak.lastDay !== clock.day()) {
      streak.hasIncremented = true;
      streak.lastDay = clock.day();
      streak.todaysReward = creditStreak(streakCount, userId, backend);
    }
    // Rounds up to a multiple of 14: days 0 to 14 give 14, day 15 gives 28. Day 0 is treated as 1,
    // or the result would be 0.
    const nextMilestoneRewardDay = Math.ceil((streakCount || 1) / MILESTONE_DAYS) * MILESTONE_DAYS;
    // The fresh count comes after the stored streak so that it replaces any count kept there.
    const answer = {
      sevenDayRewards: GRID_DAYS.map((one) => streakReward(one, backend)),
      nextMilestoneRewardDay,
      nextMilestoneReward: streakReward(nextMilestoneRewardDay, backend),
      ...streak,
      streakCount,
    };
    // Cleared after the answer is copied, so only the call that paid reports the increment.
    streak.hasIncremented = false;
    return answer;
  },
  'GET /general-rewards/:type': ({ backend, params: { type = '' } }) =>
    found(backend.world.generalRewards[type], 'reward'),
  'GET /event-promos/active': ({ backend: { world, clock } }) =>
    Object.values(world.eventPromos).filter(({ endDate }) => !(Date.parse(endDate ?? '') < clock.now())),
  'GET /iaa-rewards/available': ({ backend, query }) =>
    query.get('type') === String(IAARewardTypeLocal.GetFreePlays)
      ? Object.values(backend.world.iaaRewards)
      : [],
  'POST /user-iaa-rewards/start/:rewardId': ({ backend, params: { rewardId = '' } }) => {
    found(backend.world.iaaRewards[rewardId], 'reward');
  },
  'POST /user-iaa-rewards/complete/:rewardId': ({
    backend: { world },
    params: { rewardId = '' },
    userId,
  }) => {
    for (const prize of found(world.iaaRewards[rewardId], 'reward').prizes ?? [])
      credit(world, userId, prize);
  },
};
