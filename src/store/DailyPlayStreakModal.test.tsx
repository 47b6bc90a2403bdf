import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { ConsecutiveDayRewardDTO } from '@/domain/records/reward';
import { DailyPlayStreakModal } from './DailyPlayStreakModal';

const points = { name: '50 Points', prizeType: PrizeTypeLocal.Points, amount: 50 };
const streak: ConsecutiveDayRewardDTO = {
  streakCount: 2,
  sevenDayRewards: [1, 2, 3].map((day) => ({ consecutiveDaysRequired: day, prizes: [points] })),
  todaysReward: { consecutiveDaysRequired: 2, prizes: [points] },
};

test.each([
  ['the button', 'COLLECT'],
  ["today's cell", 'Day 2'],
])("%s shows the day's prizes, and leaving them tells the opener what was credited", async (_case, name) => {
  const handleClose = jest.fn();
  render(<DailyPlayStreakModal consecutiveDayRewardDTO={streak} handleClose={handleClose} />);
  for (const other of ['Day 1', 'Day 3']) fireEvent.press(screen.getByRole('button', { name: other }));
  expect(screen.queryByText('50 Points')).toBeNull();

  fireEvent.press(screen.getByRole('button', { name }));
  screen.getByText('50 Points');
  expect(handleClose).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: 'CONTINUE' })); // a double tap
  expect(handleClose).not.toHaveBeenCalled();
  await waitFor(() => {
    fireEvent.press(screen.getByRole('button', { name: 'CONTINUE' }));
    expect(handleClose).toHaveBeenCalled();
  });
  expect(handleClose.mock.calls).toEqual([[new Set([PrizeTypeLocal.Points]), false, true]]);
});
