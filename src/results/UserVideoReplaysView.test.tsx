import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { startLiveBackend } from '../../test/liveBackend';
import { UserVideoReplaysView } from './UserVideoReplaysView';

const patience = { timeout: 20_000 };
const holes = ['a', 'b'].map((holeId, at) => ({ holeId, holeNumber: at + 1, totalScore: 0 }));

describe('the replays of a round', () => {
  let live: Awaited<ReturnType<typeof startLiveBackend>>;
  beforeAll(async () => {
    live = await startLiveBackend();
  });
  afterAll(() => live.stop());
  beforeEach(() => {
    jest.spyOn(console, 'error').mockImplementation(); // refused requests are logged
    live.backend.reset('demo');
    simulatedDevice.reset();
    setUser({ id: live.userId });
  });
  afterEach(() => jest.restoreAllMocks());

  const film = (holeId: string) => {
    const id = `film-${holeId}`;
    const replay = { id, holeId, userId: live.userId, roundId: 'round', replayUrl: `/clips/${id}.mp4` };
    live.backend.world.replays[id] = replay;
    return replay;
  };
  const open = () =>
    render(<UserVideoReplaysView roundId="round" userRoundResultDTO={{ results: holes }} shouldPlay />);
  const press = async (name: string) =>
    fireEvent.press(await screen.findByRole('button', { name }, patience));
  const requests = (end: string) =>
    live.backend.log
      .since(0)
      .flatMap((entry) =>
        entry.kind === 'rest' && entry.method === 'PUT' && entry.path.endsWith(end) ? entry.path : [],
      );

  test('appear as the backend makes them, also on a hole that was picked too early', async () => {
    film('a');
    open();
    await press('Hole 2');
    await screen.findByText('Loading Replay...', undefined, patience);
    film('b');
    await press('Send');
    await waitFor(() => expect(simulatedDevice.calls('share.open')).toHaveLength(1), patience);
    expect(simulatedDevice.calls('share.open')[0]?.args).toEqual([
      { title: 'Checkout my sweet shot!', message: '/clips/film-b.mp4' },
    ]);
  });

  test('are asked for one question at a time when the backend does not answer', async () => {
    live.backend.rules.add({ method: 'GET', path: '^/user-video-replays', hold: true });
    const since = live.logLength();
    open();
    await act(() => new Promise((done) => setTimeout(done, 6500)));
    // The page's own first question, and one that polls.
    const asked = live.backend.log.since(0).slice(since);
    expect(asked.filter((one) => one.kind === 'rest' && /replays/.test(one.path))).toHaveLength(2);
  });

  test('earn their reward once, however often they are sent', async () => {
    film('a');
    film('b');
    open();
    await press('Send');
    await waitFor(() => expect(requests('/share')).toHaveLength(1), patience);
    await waitFor(async () => {
      await press('Send');
      expect(simulatedDevice.calls('share.open').length).toBeGreaterThan(1);
    }, patience);
    await act(async () => {});
    expect(requests('/share')).toHaveLength(1);
  });

  test('are saved as pressed, though another comes to the front meanwhile, and a refused name can be changed', async () => {
    film('a');
    open();
    await press('Save');
    const input = await screen.findByPlaceholderText('Enter Replay Title Here', undefined, patience);
    film('b');
    await waitFor(() => expect(screen.getByRole('button', { name: 'Hole 2' })).toBeSelected(), patience);
    fireEvent.changeText(input, 'Damn good');
    fireEvent(input, 'submitEditing');
    await screen.findByText('Replay names cannot contain bad words!', undefined, patience);

    const again = screen.getByPlaceholderText('Enter Replay Title Here');
    fireEvent.changeText(again, 'Very good');
    fireEvent(again, 'submitEditing');
    await screen.findByText('Your replay has been saved!', undefined, patience);
    expect(live.backend.world.replays['film-a']).toMatchObject({ name: 'Very good', isSaved: true });
    expect(live.backend.world.replays['film-b']).not.toHaveProperty('isSaved');
  });
});
