import { fireEvent, render, screen } from '@testing-library/react-native';
import { takesTaps } from '../../../../test/takesTaps';
import { Challenges } from './Challenges';

test('a tap on "Decline" just when the rows move up does not decline the next challenge', async () => {
  const onDecline = jest.fn();
  const listOf = (...ids: string[]) => (
    <Challenges
      challenges={ids.map((id) => ({ id, userDisplay: { username: id } }))}
      declining={[]}
      onToggle={() => {}}
      onDecline={onDecline}
    />
  );
  render(listOf('ann'));
  const decline = () => screen.getByRole('button', { name: 'Decline' });
  await takesTaps(decline);
  screen.rerender(listOf('bob'));
  fireEvent.press(decline());
  expect(onDecline).not.toHaveBeenCalled();
  fireEvent.press(await takesTaps(decline));
  expect(onDecline).toHaveBeenCalledTimes(1);
});
