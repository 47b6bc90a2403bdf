/*
 * Tests the replay search as a plain function, and watching, renaming, deleting and sharing
 * through the tab on a live backend. Host loads the list and hands it to the tab, the part that
 * ProfileTabs plays in the app. Before each of these tests the backend and the simulated device
 * are reset and the tab is rendered afresh, so the order of the tests does not matter. The checks
 * look at the screen as well as at the requests the backend has logged.
 */
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { userTokensAtom } from '@/domain/atoms/user';
import type { UserVideoReplay } from '@/domain/records/social';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { gone } from '../../../test/gone';
import { startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { useUserVideoReplays } from '../useUserVideoReplays';
import { ReplaysTab } from './ReplaysTab';
import { searchReplays } from './searchReplays';

/**
 * Jest lifts jest.mock above the other code and lets its factory use outer variables only if their
 * names begin with "mock". The status is read whenever the hook is called, so a test sets it
 * before opening a replay.
 */
let mockStatus: 'readyToPlay' | 'error';
beforeEach(() => {
  mockStatus = 'readyToPlay';
});
jest.mock('expo-video', () => ({
  VideoView: 'VideoView',
  useVideoPlayer: () => ({
    status: mockStatus,
    _mountedVideos: new Set(),
    play() {},
    pause() {},
    addListener: () => ({ remove() {} }),
  }),
}));

function Host({ userId }: { userId: string }) {
  const { userVideoReplays, isLoading, error, getByUserId } = useUserVideoReplays(true);
  const refreshList = () => getByUserId(userId);
  // The void keeps the promise from being returned, which React would take for a cleanup function.
  useEffect(() => void getByUserId(userId), [getByUserId, userId]);
  return (
    <ReplaysTab
      userVideoReplays={userVideoReplays}
      loading={isLoading}
      error={error}
      refreshList={refreshList}
      searchReplayName=""
      amountToAward={5}
      bottomSpacing={0}
    />
  );
}

// The search is trimmed and ignores case, so ' aCE ' finds 'Ace'. An empty search keeps the replay
// whose name is null, while one of blanks alone leaves it out.
test.each([
  ['', ['Ace', 'Albatross', '', null]],
  [' aCE ', ['Ace']],
  ['  ', ['Ace', 'Albatross', '']],
  ['zebra', []],
])('searching replays for "%s"', (search, expected) => {
  const replays: UserVideoReplay[] = ['Ace', 'Albatross', '', null].map((name, i) => ({ id: `${i}`, name }));
  expect(searchReplays(replays, search).map(({ name }) => name)).toEqual(expected);
});

describe('a saved replay', () => {
  let live: Awaited<ReturnType<typeof startLiveBackend>>;
  const patience = { timeout: 20_000 };
  // Waits for the button to appear, so the steps of a test can follow each other without waits of
  // their own.
  const press = async (name: string | RegExp) =>
    fireEvent.press(await screen.findByRole('button', { name }, patience));
  // Counts requests by the end of their path, aborted ones included.
  const requests = (end: string) =>
    live.backend.log.since(0).filter((entry) => entry.kind === 'rest' && entry.path.endsWith(end));

  beforeAll(async () => {
    live = await startLiveBackend();
  });
  afterAll(() => live.stop());
  // Everything is reset and the user set before rendering, because Host asks for the list as soon
  // as it is mounted.
  beforeEach(() => {
    jest.spyOn(console, 'error').mockImplementation(); // refused requests are logged
    live.backend.reset();
    simulatedDevice.reset();
    act(() => setUser({ id: live.userId }));
    render(<Host userId={live.userId} />);
  });
  afterEach(() => jest.restoreAllMocks());

  test('takes the same name at the second try, and a hiding keyboard does not undo it', async () => {
    await press(/Neon Nights/);
    await press('Enter replay name');
    fireEvent.changeText(screen.getByDisplayValue(/Neon Nights/), 'Never submitted');
    // The second press leaves the field without submitting, and the typed name must be gone.
    await press('Enter replay name');
    expect(screen.queryByText('Never submitted')).toBeNull();
    const submit = async () => {
      await press('Enter replay name');
      const field = screen.getByDisplayValue(/./);
      fireEvent.changeText(field, 'My ace');
      fireEvent(field, 'submitEditing');
      // Reports a hidden keyboard right after submitting, which must not be taken for giving up
      // the edit.
      act(() => simulatedDevice.keyboard(0));
    };
    // The two aborted saves and the one that gets through make up the three requests expected at
    // the end.
    live.backend.rules.add({ method: 'PUT', path: '/save$', abort: true, times: 2 });
    await submit();
    await screen.findByText('Error saving replay', undefined, patience);
    screen.getByText('My ace');
    await submit();
    await until(
      () => Object.values(live.backend.world.replays).some(({ name }) => name === 'My ace'),
      'it is renamed',
    );
    // The name then stands twice: in the open dialog and, after the refresh, in the list behind
    // it.
    await waitFor(() => expect(screen.getAllByText('My ace')).toHaveLength(2), patience);
    expect(requests('/save')).toHaveLength(3);
  });

  test('that cannot be loaded says so, and can be deleted', async () => {
    mockStatus = 'error';
    await press(/Neon Nights/);
    await screen.findByText('Error getting replay', undefined, patience);
    expect(screen.queryByText('Loading Video...')).toBeNull();
    await press('Delete');
    await press('Confirm');
    await gone(() => screen.queryByRole('button', { name: /Neon Nights/ }));
  });

  test('is deleted once that is confirmed', async () => {
    await press(/Neon Nights/);
    await press('Delete');
    await press('Cancel');
    // Cancelling leads back to the replay, so Delete can be pressed again without opening the row
    // anew.
    await press('Delete');
    await press('Confirm');
    await gone(() => screen.queryByRole('button', { name: /Neon Nights/ }));
    screen.getByRole('button', { name: /Lighthouse Cove/ });
    expect(requests('/remove')).toHaveLength(1);
  });

  test('earns its reward with the first share only', async () => {
    const tokens = live.backend.world.dataStates[live.userId]?.userCurrency?.currentTotal ?? 0;
    await press(/Neon Nights/);
    await press('Send');
    await until(() => requests('/share').length === 1, 'the share is told');
    expect(simulatedDevice.calls('share.open')).toHaveLength(1);
    // The promised reward is Host's amountToAward of 5, and it disappears once the refreshed
    // replay counts as shared.
    await gone(() => screen.queryByText('+5'));
    await until(() => appStore.get(userTokensAtom) === tokens + 5, 'the balance shows it');
    await press('Send');
    await until(() => simulatedDevice.calls('share.open').length === 2, 'it is shared again');
    // The second press opens the share sheet again, but the backend hears of the first share only.
    expect(requests('/share')).toHaveLength(1);
  });

  test('that was deleted does not come back with an answer from before', async () => {
    const { result } = renderHook(() => useUserVideoReplays(true));
    const path = '/round/past';
    // Held back until it is released, so this older request is answered after the newer one.
    live.backend.rules.add({ id: 'old', method: 'GET', path, body: [{ id: 'deleted' }], hold: true });
    // Not awaited here, since it cannot finish before the release further down.
    const first = result.current.getByUserIdAndRoundId(live.userId, 'past');
    await act(() => result.current.getByUserId(live.userId));
    await until(() => live.backend.rules.release('old').released, 'the old answer is on its way');
    await act(() => first);
    // The two replays of the newer answer stay; the late one with the single 'deleted' entry must
    // be ignored.
    expect(result.current.userVideoReplays).toHaveLength(2);
  });
});
