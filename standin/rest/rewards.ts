import { IAARewardTypeLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { DAY } from '../server/Clock';
import { found, type Routes } from '../server/router';
import { tokens } from '../world/prizes';
import { credit } from '../world/wallet';

const GRID_DAYS = [1, 2, 3, 4, 5, 6, 7];

const streakReward = (day: number, { picture }: Backend) => ({
  id: `day-${day}`,
  consecutiveDaysRequired: day,
  isMilestone: false,
  prizes: [tokens(day === 7 ? 25 : day * 2, picture)],
  prizeBoxes: [],
  hasBoostedPrizes: false,
  prizeMultiplier: 1,
});

export const rewardsRoutes: Routes = {
  'POST /consecutive-day-login-rewards': ({ backend, userId }) => {
    const { world, clock } = backend;
    const day = (ms: number) => new Date(clock.now() + ms).toISOString().slice(0, 10);
    world.streaks[userId] ??= { streakCount: 0 };
    const streak = world.streaks[userId];
    const hasPlayed = Object.values(world.rounds).some(
      (round) => round.userId === userId && round.isOver && round.startedDate?.startsWith(day(0)),
    );
    if (hasPlayed && streak.lastDay !== day(0)) {
      const isKept = !streak.lastDay || streak.lastDay === day(-DAY);
      streak.streakCount = isKept ? (streak.streakCount ?? 0) + 1 : 1;
      streak.hasIncremented = true;
      streak.lastDay = day(0);
      streak.todaysReward = streakReward(Math.min(streak.streakCount, 7), backend);
      for (const prize of streak.todaysReward.prizes ?? []) credit(world, userId, prize);
    }
    const answer = { sevenDayRewards: GRID_DAYS.map((one) => streakReward(one, backend)), ...streak };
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
