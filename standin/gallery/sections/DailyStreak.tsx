/*
 * Opens the daily streak modal with invented rewards, one button for each situation. A fixed week
 * of seven rewards is shared by the cases, and helpers derive today's reward and the milestone
 * from a day number. The modal is not rendered here: openModal hands it the data, and Gallery's
 * ModalStack sits beside the page.
 */
import { StyleSheet, View } from 'react-native';
import { CourseTicketTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import { ModalKeys } from '@/domain/NavScreenKeys';
import type { Prize } from '@/domain/records/prize';
import type { ConsecutiveDayRewardDTO, StreakDayReward } from '@/domain/records/reward';
import { openModal } from '@/shell/modalStack';
import { BlueButton } from '@/ui/Buttons';

/**
 * The amount is part of the id, so tokens(5) and tokens(10) can stand in one list without sharing
 * an id.
 */
const tokens = (amount: number): Prize => ({
  id: `tokens-${amount}`,
  name: `${amount} Tokens`,
  relatedName: 'Token',
  prizeType: PrizeTypeLocal.Currency,
  amount,
  imageUrl: '/pictures/prize/tokens',
});
const freePlay: Prize = {
  id: 'play',
  name: 'Free Play',
  prizeType: PrizeTypeLocal.CourseTicket,
  amount: 1,
  imageUrl: '/pictures/prize/freeplay',
  courseTicketData: { courseTicketType: CourseTicketTypeLocal.FreePlay },
};
const box: Prize = {
  id: 'box',
  name: 'Prize Box',
  prizeType: PrizeTypeLocal.PrizeBox,
  amount: 1,
  imageUrl: '/pictures/prize/box',
};

/**
 * The position gives the day: index 0 becomes 'day-1' with 1 day required, and index 6 becomes
 * 'day-7'. The order of the rows is therefore the order of the week.
 */
const week: StreakDayReward[] = [
  [tokens(2)],
  [tokens(4)],
  [freePlay, tokens(5)],
  [tokens(8)],
  [freePlay, tokens(10), box],
  [tokens(12), freePlay],
  [tokens(25), freePlay, box],
].map((prizes, at) => ({ id: `day-${at + 1}`, consecutiveDaysRequired: at + 1, prizes }));

/**
 * Days past the seventh reuse the last reward: for day 9, min(9, 7) - 1 is 6, so the prizes and
 * the id 'day-7' come from there. The required days are then overwritten with 9, which is why that
 * field must follow the spread. Extra fields come last and win.
 */
const today = (day: number, more?: StreakDayReward): StreakDayReward => ({
  ...week[Math.min(day, 7) - 1],
  consecutiveDaysRequired: day,
  prizeBoxes: [
    {
      id: 'today',
      opened: true,
      prizeBox: { displayName: 'Daily Box', animationUrl: '/animations/prize-box.json' },
      awardedPrizes: [tokens(5), freePlay],
    },
  ],
  ...more,
});
/**
 * Returns only the milestone's fields, to be spread into a streak below. With 14, a streak of 9
 * has it ahead and a streak of 14 has just reached it.
 */
const milestone = (day: number): ConsecutiveDayRewardDTO => ({
  nextMilestoneRewardDay: day,
  nextMilestoneReward: {
    id: 'milestone',
    consecutiveDaysRequired: day,
    isMilestone: true,
    prizes: [tokens(100), box],
  },
});

/**
 * The titles are used as React keys and must differ. The last case brings its own empty
 * sevenDayRewards, which replaces the shared week because the streak is spread after it.
 */
const streaks: [string, ConsecutiveDayRewardDTO][] = [
  ['Day 3', { streakCount: 3, todaysReward: today(3) }],
  ['Day 5, milestone ahead', { streakCount: 5, todaysReward: today(5), ...milestone(14) }],
  ['Day 9, milestone ahead', { streakCount: 9, todaysReward: today(9), ...milestone(14) }],
  ['Day 14, milestone reached', { streakCount: 14, todaysReward: today(14), ...milestone(14) }],
  ['Day 9, no milestone yet', { streakCount: 9, todaysReward: today(9) }],
  [
    'Day 4, rewards doubled',
    {
      streakCount: 4,
      todaysReward: today(4, { hasBoostedPrizes: true, prizeMultiplier: 2 }),
      ...milestone(14),
    },
  ],
  ['Nothing known', { sevenDayRewards: [] }],
];

export function Streaks() {
  return (
    <View style={styles.column}>
      {streaks.map(([title, streak]) => (
        <BlueButton
          key={title}
          title={title}
          onPress={() =>
            openModal(ModalKeys.DailyPlayStreakModal, {
              consecutiveDayRewardDTO: { sevenDayRewards: week, ...streak },
            })
          }
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: 10 } });
