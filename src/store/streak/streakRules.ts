import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import type { ConsecutiveDayRewardDTO, StreakDayReward } from '@/domain/records/reward';
import { isFreePlay } from '@/prizes/prizeRules';

/** The grid's last day of its own; its cell stands for all that follow. */
const WEEK = 7;

/** What the dialog shows of a streak. */
export function readStreak({
  streakCount,
  sevenDayRewards,
  todaysReward,
  nextMilestoneReward,
  nextMilestoneRewardDay,
}: ConsecutiveDayRewardDTO) {
  const milestoneDay = nextMilestoneRewardDay || WEEK;
  const isPastDayThree = (todaysReward?.consecutiveDaysRequired ?? 0) >= 4;
  const week = sevenDayRewards ?? [];
  return {
    day: streakCount ?? 1,
    milestoneDay,
    barTarget: (streakCount ?? 0) > WEEK ? milestoneDay : WEEK,
    hasMilestone: !!nextMilestoneReward,
    isPastDayThree,
    /** How many times the prizes count today. */
    boost: (todaysReward?.hasBoostedPrizes && todaysReward.prizeMultiplier) || undefined,
    isBoosted: !!todaysReward?.hasBoostedPrizes,
    cells: nextMilestoneReward && isPastDayThree ? [...week.slice(3), nextMilestoneReward] : week,
  };
}
export type StreakView = ReturnType<typeof readStreak>;

/** How a day's cell looks on day `day` of the streak. */
export function cellState({ consecutiveDaysRequired }: StreakDayReward, day: number, milestoneDay: number) {
  const required = consecutiveDaysRequired ?? 0;
  return {
    isToday: day === required || (required === WEEK && day > WEEK && day < milestoneDay),
    isDone: required === WEEK ? day === milestoneDay : required < day && required < WEEK,
    isWide: required >= WEEK,
  };
}

export function cellLabel(reward: StreakDayReward, milestoneDay: number, dayText: string) {
  const { displayName, isMilestone, consecutiveDaysRequired } = reward;
  if (displayName) return displayName;
  if (isMilestone) return `${dayText} ${milestoneDay}`;
  return `${dayText} ${consecutiveDaysRequired === WEEK ? '7+' : consecutiveDaysRequired}`;
}

/** What the opener must know to refresh balances. Free rounds are told apart by the flag. */
export function creditedToday(today: StreakDayReward | null | undefined) {
  const prizes: Prize[] = [
    ...(today?.prizeBoxes ?? []).flatMap((box) => box.awardedPrizes ?? []),
    ...(today?.prizes ?? []),
  ];
  const types = prizes.flatMap(({ prizeType }) => prizeType ?? []);
  return {
    prizeTypes: new Set(types.filter((type) => type !== PrizeTypeLocal.CourseTicket)),
    hasFreePlay: prizes.some(isFreePlay),
    hasOtherPrizes: prizes.some((prize) => !isFreePlay(prize)),
  };
}
