/*
 * Runs the follow button, the loading of friends, the player search and the profile tab against a
 * live test backend. The backend is started once, and its world is reset before each test, so
 * friendships made in one don't reach the next. Rules added to it refuse or hold back single
 * requests, which makes the order of overlapping answers certain. The tests check both what the
 * screen shows and what the backend logged or stored.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import type { UserFriend } from '@/domain/records/social';
import { useGetFriends } from '@/profile/useGetFriends';
import { gone } from '../../../test/gone';
import { startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { FriendsTab } from './FriendsTab';
import { ToggleFriendButton } from './ToggleFriendButton';
import { UserSearchModal } from './UserSearchModal';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
let friendId: string;
let strangerId: string;
beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(); // refused requests are logged
  live.backend.reset('demo');
  // The roles follow from the order of the users in the demo world: the first is the player, the
  // second a friend and the fourth a stranger. A change of that order breaks the tests below.
  const [own, friend, , stranger] = Object.keys(live.backend.world.users);
  setUser({ id: own ?? '' });
  friendId = friend ?? '';
  strangerId = stranger ?? '';
});
afterEach(() => jest.restoreAllMocks());

const patience = { timeout: 20_000 };
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const shows = (name: string) => screen.findByRole('button', { name }, patience);
/**
 * Takes the whole log, so a test that counts only its own requests has to subtract what was there
 * before.
 */
const requests = (path: string) =>
  live.backend.log.since(0).filter((entry) => entry.kind === 'rest' && entry.path.startsWith(path));
/**
 * Looks in one direction only: the player follows the other one, not the reverse.
 */
const isFollowed = (id: string) =>
  Object.values(live.backend.world.friendships).some(
    (one) => one.userId === live.userId && one.friendUserId === id,
  );

describe('the follow button', () => {
  const relation: UserFriend = { id: 'relation' };
  const button = (props: { userFriend?: UserFriend; refreshList?: () => void } = {}) => (
    <ToggleFriendButton playerId={strangerId} playerName="Sandy" {...props} />
  );

  // The held answer keeps the first request open during the second press. That press has to be
  // dropped, not queued: one refresh and no request to remove are expected.
  test('flips at once, asks once, and flips back with a word when the follow is refused', async () => {
    const errorCode = 'UserFriendsController-E409';
    live.backend.rules.add({
      id: 'full',
      method: 'POST',
      path: '/add',
      status: 400,
      body: { errorCode },
      hold: true,
    });
    const refreshList = jest.fn();
    render(button({ refreshList }));
    press('Follow');
    await shows('Unfollow');
    press('Unfollow');
    // Asked repeatedly, because the request may not have reached the backend when the press
    // returns.
    await until(() => live.backend.rules.release('full').released);
    await shows('Follow');
    screen.getByText('Maximum amount of friends hit!');
    expect(refreshList).toHaveBeenCalledTimes(1);
    expect(requests('/user-friends/remove')).toEqual([]);
  });

  // Unlike a second press on the same button, a press on a newly mounted one isn't lost. It waits
  // until the former request is answered, so the waiting has to outlive the component.
  test('shown anew, it waits for the answer to the former press', async () => {
    live.backend.rules.add({ id: 'slow', method: 'POST', path: '/add', hold: true });
    const first = render(button());
    press('Follow');
    first.unmount();
    render(button({ userFriend: relation }));
    press('Unfollow');
    // Gives a request that was wrongly sent early time to show up in the log.
    await new Promise((done) => setTimeout(done, 50));
    expect(requests('/user-friends/remove')).toEqual([]);
    await until(() => live.backend.rules.release('slow').released);
    await until(() => requests('/user-friends/remove').length === 1, 'the second press counts, too');
    await until(() => !isFollowed(strangerId), 'the player is unfollowed');
  });

  test('takes up a relation that arrives late, but not against what the player pressed', async () => {
    const { rerender } = render(button());
    screen.getByRole('button', { name: 'Follow' });
    rerender(button({ userFriend: relation }));
    press('Unfollow');
    await shows('Follow');
    // The copy is a new object, as a reload would deliver it. The button must still say Follow,
    // since the player's own press came later than the relation.
    rerender(button({ userFriend: { ...relation } }));
    screen.getByRole('button', { name: 'Follow' });
  });
});

test('of overlapping loads only the newest counts, and it clears the error of the one before', async () => {
  const userId = live.userId;
  // Holds the hook's first load, which asks for the friend's list, and gives it an empty body. If
  // that late answer were taken, the two friends loaded in between would vanish.
  live.backend.rules.add({ id: 'late', method: 'GET', path: `/friends/${friendId}`, hold: true, body: [] });
  const { result } = renderHook(() => useGetFriends({ userId: friendId }));
  await act(() => result.current.loadFriends(userId));
  expect(result.current.friends).toHaveLength(2);

  await until(() => live.backend.rules.release('late').released);
  // Fails a single request only, so the load after it succeeds and can clear the error.
  live.backend.rules.add({ method: 'GET', path: '/user-friends/friends', times: 1, status: 500 });
  await act(() => result.current.loadFriends(userId));
  expect(result.current).toMatchObject({ isLoading: false, error: expect.stringMatching(/./) });
  // A failed load leaves the list from before in place.
  expect(result.current.friends).toHaveLength(2);
  await act(() => result.current.loadFriends(userId));
  expect(result.current.error).toBe('');
});

describe('the search for a player', () => {
  const search = async (name: string) => {
    fireEvent.changeText(await screen.findByLabelText('Username', undefined, patience), name);
    press('Search');
  };
  const open = (refreshList = () => {}) =>
    render(
      <UserSearchModal onClose={() => {}} existingFriendUserIds={[friendId]} refreshList={refreshList} />,
    );
  const nameOf = (id: string) => live.backend.world.users[id]?.username ?? '';

  // One letter is too short and is refused without a request, hence 0. The second name has a
  // percent sign, quotes and a trailing space, which must all reach the backend unchanged in its
  // one request.
  test.each([
    ['x', /between 2 and 20/, 0],
    ['100% "Bea" ', /not found/i, 1],
  ])('"%s": %s', async (name, message, asked) => {
    const before = requests('/users/search').length;
    open();
    await search(name);
    await screen.findByText(message, undefined, patience);
    const sent = requests('/users/search').slice(before);
    expect(sent).toHaveLength(asked);
    // The logged path is relative, and URL needs a base to parse it. For the name that was refused
    // early there is nothing to loop over.
    for (const { path } of sent as { path: string }[])
      expect(new URL(path, 'http://backend').searchParams.get('username')).toBe(name);
  });

  // All three searches use the same open dialog, so a refusal must not block the next search.
  test('finds neither the player nor friends, and follows anybody else', async () => {
    const refreshList = jest.fn();
    open(refreshList);
    await search(nameOf(live.userId));
    await screen.findByText(/cannot add yourself/i, undefined, patience);
    await search(nameOf(friendId));
    await screen.findByText(/already friends/i, undefined, patience);

    await search(nameOf(strangerId));
    fireEvent.press(await shows(`Follow ${nameOf(strangerId)}`));
    await screen.findByText('Followed!', undefined, patience);
    expect(refreshList).toHaveBeenCalledTimes(1);
    expect(isFollowed(strangerId)).toBe(true);
  });
});

test('the tab shows five friends by name and how many more there are', async () => {
  const { friendships, users } = live.backend.world;
  // Makes the player follow eight users. A friendship that already exists under the same key is
  // overwritten, not doubled, so the count is exactly 8, and 8 - 5 leaves the 3 in the title.
  for (const friendUserId of Object.keys(users).slice(1, 9))
    friendships[`${live.userId}:${friendUserId}`] = { userId: live.userId, friendUserId, befriendedDate: '' };
  const onShowMore = jest.fn();
  render(
    <NavigationContainer>
      <FriendsTab onShowMore={onShowMore} bottomSpacing={0} />
    </NavigationContainer>,
  );
  fireEvent.press(await shows('View 3 more'));
  // 0 is the list of those the player follows, which is active when no initial one is given.
  expect(onShowMore).toHaveBeenCalledWith(0);
  const names = Object.values(users)
    .slice(1, 9)
    .map((user) => user.username ?? '');
  const shown = names.filter((name) => screen.queryByRole('button', { name }));
  // Expects the first five in alphabetical order, so the list has to be sorted before it is cut.
  expect(shown.sort()).toEqual(names.sort((a, b) => a.localeCompare(b)).slice(0, 5));
  await gone(() => screen.queryByText('Loading...'));
});
