import { fireEvent, render, screen } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import { TimeFrameEnumLocal } from '@/domain/LocalEnums';
import { InstantWinLeaderboardScreen } from './completion/InstantWinLeaderboardScreen';
import { LeaderboardResult } from './LeaderboardResult';

const leaders = [
  { userId: 'me', userName: 'Robin', rank: 1, points: 1 },
  { userId: 'a', userName: 'Sam', rank: 2, points: 0 },
  { userId: 'b', userName: 'Sam', rank: 3, points: 0 },
  { userName: 'Nobody', rank: 4, points: 0 },
  { userName: 'Nobody', rank: 5, points: 0 },
];
beforeEach(() => setUser({ id: 'me' }));

test('players who share a name, or have no id, each keep their row', () => {
  const complaint = jest.spyOn(console, 'error').mockImplementation();
  render(<LeaderboardResult results={leaders} courseName="Cove" />);
  expect(screen.getAllByLabelText('Sam')).toHaveLength(2);
  expect(screen.getAllByLabelText('Nobody')).toHaveLength(2);
  expect(complaint.mock.calls.flat().join()).not.toMatch(/same key|unique .*key/i);
  complaint.mockRestore();
});

test('a guest is a guest on the board, and chooses between a name and playing on', () => {
  const choices = { onContinue: jest.fn(), onSelectUsername: jest.fn() };
  render(
    <InstantWinLeaderboardScreen
      {...choices}
      iwLeaderboard={leaders}
      timeFrame={TimeFrameEnumLocal.Weekly}
      hasSavePoints
      courseName="Cove"
      shouldRenderTutorial={false}
      onComplete={() => {}}
    />,
  );
  expect(screen.queryByLabelText('Robin')).toBeNull();
  screen.getByLabelText('Guest');
  screen.getByText('1 Win');
  fireEvent.press(screen.getByText('Lose My Rank'));
  expect(choices.onContinue).toHaveBeenCalledTimes(1);
  expect(choices.onSelectUsername).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Get 50 Tokens Free'));
  expect(choices.onSelectUsername).toHaveBeenCalledTimes(1);
});
