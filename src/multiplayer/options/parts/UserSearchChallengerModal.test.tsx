import { fireEvent, render, screen } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { userAtom } from '@/domain/atoms/user';
import { fakeFetch, type Reply } from '../../../../test/fakeFetch';
import { UserSearchChallengerModal } from './UserSearchChallengerModal';

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));

test('a player who can not be followed is told so, and may be challenged all the same', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  appStore.set(userAtom, { id: 'ann' });
  const player = { id: 'bob', username: 'Bob' };
  const replies: Record<string, Reply> = {
    'GET /users/search': { status: 200, body: player },
    'POST /user-friends/add': { status: 500 },
  };
  const { sent } = fakeFetch(replies);
  const onPlayerPress = jest.fn();
  render(
    <UserSearchChallengerModal
      existingFriendUserIds={['cleo']}
      updateFriendsList={() => {}}
      onClose={() => {}}
      onPlayerPress={onPlayerPress}
    />,
  );
  fireEvent.changeText(screen.getByDisplayValue(''), 'Bob');
  await press('Search');
  await press('Challenge Bob');
  await press('Add As Friend');
  await screen.findByText('Error adding friend, please try later!');
  expect(sent.at(-1)?.call).toBe('POST /user-friends/add');
  await press('Not Now');
  expect(onPlayerPress).toHaveBeenCalledWith(player);
});
