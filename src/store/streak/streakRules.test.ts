/*
 * Checks the streak rules by writing the grid as one line of text and comparing it whole, along
 * with the bar's target day. A second test covers the summary of credited prizes. onDay builds the
 * streaks on one shared week, so those cases differ only in day and milestone.
 */
import { CourseTicketTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { ConsecutiveDayRewardDTO, StreakDayReward } from '@/domain/records/reward';
import { cellLabel, cellState, creditedToday, readStreak } from './streakRules';

const week: StreakDayReward[] = [1, 2, 3, 4, 5, 6, 7].map((day) => ({ consecutiveDaysRequired: day }));
/**
 * Without a milestone day the spread adds nothing, so both milestone fields are absent.
 */
const onDay = (day: number, milestoneDay?: number): ConsecutiveDayRewardDTO => ({
  streakCount: day,
  sevenDayRewards: week,
  todaysReward: { consecutiveDaysRequired: day },
  ...(milestoneDay && {
    nextMilestoneRewardDay: milestoneDay,
    nextMilestoneReward: { consecutiveDaysRequired: milestoneDay, isMilestone: true },
  }),
});

/** The grid as a line: * is today, x is done. */
function gridOf(streak: ConsecutiveDayRewardDTO) {
  const { cells, day, milestoneDay } = readStreak(streak);
  return cells
    .map((reward) => {
      const { isToday, isDone } = cellState(reward, day, milestoneDay);
      return cellLabel(reward, milestoneDay, 'Day') + (isToday ? '*' : '') + (isDone ? 'x' : '');
    })
    .join(', ');
}

// With a milestone of 14 the grid starts at Day 4, and the bar aims at 7 on day 5 but at 14 on day
// 9.
test.each([
  ['the first week', onDay(3), 'Day 1x, Day 2x, Day 3*, Day 4, Day 5, Day 6, Day 7+', 7],
  ['a milestone ahead', onDay(5, 14), 'Day 4x, Day 5*, Day 6, Day 7+, Day 14', 7],
  ['on the way to it', onDay(9, 14), 'Day 4x, Day 5x, Day 6x, Day 7+*, Day 14', 14],
  ['the milestone reached', onDay(14, 14), 'Day 4x, Day 5x, Day 6x, Day 7+x, Day 14*', 14],
  ['no milestone', onDay(9), 'Day 1x, Day 2x, Day 3x, Day 4x, Day 5x, Day 6x, Day 7+', 7],
  ['nothing known', {}, '', 7],
])('%s', (_case, streak, grid, barTarget) => {
  expect(gridOf(streak)).toBe(grid);
  expect(readStreak(streak).barTarget).toBe(barTarget);
});

test('the opener learns what was credited, free rounds apart', () => {
  // The free ticket sets its own flag and stays out of prizeTypes; the box without awardedPrizes
  // adds nothing.
  const { Badge, CourseTicket } = PrizeTypeLocal;
  const play = { courseTicketData: { courseTicketType: CourseTicketTypeLocal.FreePlay } };
  expect(
    creditedToday({
      prizeBoxes: [{ awardedPrizes: [{ prizeType: Badge }] }, {}],
      prizes: [{ prizeType: CourseTicket, ...play }],
    }),
  ).toEqual({ prizeTypes: new Set([Badge]), hasFreePlay: true, hasOtherPrizes: true });
  expect(creditedToday(undefined)).toEqual({
    prizeTypes: new Set(),
    hasFreePlay: false,
    hasOtherPrizes: false,
  });
});
