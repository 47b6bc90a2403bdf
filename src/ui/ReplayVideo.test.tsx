/*
 * Checks how ReplayVideo reacts to app switches, player events, an empty address and unmounting. A
 * fake player stands in for the native one and keeps the listeners it is given, so that a test can
 * send events itself. That player is shared by the tests, while the simulated device is reset
 * after each.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { appStore } from '@/domain/atoms/appStore';
import { webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { ReplayVideo } from './ReplayVideo';

/**
 * The prefix "mock" is required: Jest lifts jest.mock above the imports and lets its factory refer
 * only to outer variables named this way.
 */
const mockPlayer = {
  isPlaying: false,
  status: 'readyToPlay',
  _mountedVideos: new Set(),
  play: () => {
    mockPlayer.isPlaying = true;
  },
  pause: () => {
    mockPlayer.isPlaying = false;
  },
  tell: {} as Record<string, (event: object) => void>,
  // Keeps one listener per event name, the latest, and remove leaves it in place.
  addListener(name: string, tell: (event: object) => void) {
    mockPlayer.tell[name] = tell;
    return { remove() {} };
  },
};
jest.mock('expo-video', () => ({
  VideoView: 'VideoView',
  // Throwing on an empty address proves that the component passes null instead, which gives the
  // idle status.
  useVideoPlayer(source: { uri: string } | null) {
    if (source?.uri === '') throw new Error('An iPhone refuses an empty address');
    mockPlayer.status = source ? 'readyToPlay' : 'idle';
    return mockPlayer;
  },
}));

afterEach(() => simulatedDevice.reset());

test('a replay goes on after a glance at another app', () => {
  render(<ReplayVideo url="https://replays/1" muted />);
  act(() => simulatedDevice.appState('background'));
  mockPlayer.pause(); // as the phone does by itself
  act(() => simulatedDevice.appState('active'));
  expect(mockPlayer.isPlaying).toBe(true);
});

// The player starts as ready, so the later loading event must not bring the poster back, whereas
// an error must still show the alert.
test('an iPhone, which loads a replay again for each repeat, shows it as loading only once', () => {
  render(<ReplayVideo url="https://replays/1" muted poster={<Text>Loading</Text>} />);
  act(() => mockPlayer.tell.statusChange?.({ status: 'loading' }));
  expect(screen.queryByText('Loading')).toBeNull();
  act(() => mockPlayer.tell.statusChange?.({ status: 'error' }));
  expect(screen.getByRole('alert')).toBeOnTheScreen();
});

test('a replay without an address is told, and nothing breaks', () => {
  render(<ReplayVideo url="" muted />);
  expect(screen.getByRole('alert')).toBeOnTheScreen();
});

// The last column is how often ambient sound is asked for on unmount: once without live channels,
// not at all while one is connected. The store outlives the test, so the channels are emptied at
// the end.
test.each([
  ['gets its own sound back', [], 1],
  ['keeps that of live video that still goes on', [{ channel: 'a', state: 'connected' as const }], 0],
])('after a replay an iPhone %s', (_case, channels, times) => {
  simulatedDevice.set({ os: 'ios' });
  act(() => appStore.set(webRtcChannelsDetailsAtom, channels));
  render(<ReplayVideo url="https://replays/1" muted />).unmount();
  expect(simulatedDevice.calls('liveAudio.ambient')).toHaveLength(times);
  act(() => appStore.set(webRtcChannelsDetailsAtom, []));
});
