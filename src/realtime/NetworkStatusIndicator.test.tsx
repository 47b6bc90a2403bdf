import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { act, fireEvent, render, renderHook, screen, waitFor, within } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { appConfigAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { currentConnectionQualityAtom } from '@/domain/atoms/realtime';
import { userDataStateAtom } from '@/domain/atoms/user';
import { ConnectionQuality } from '@/domain/ConnectionQuality';
import { MyColors } from '@/domain/Theme';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { startLiveBackend } from '../../test/liveBackend';
import { HubConnectionManager } from './HubConnectionManager';
import { NetworkStatusIndicator } from './NetworkStatusIndicator';
import { useNetworkTools } from './useNetworkTools';
import { useConnectionHub } from './useSignalRHub';
import { useWindowAverage } from './useWindowAverage';

let live: Awaited<ReturnType<typeof startLiveBackend>>;

/** The benchmarks decide what the real round trips are worth, whatever the speed of this machine. */
const rate = (goodQuality: number, lowQuality: number) =>
  act(() =>
    appStore.set(appConfigAtom, {
      appNetworkToolConfig: { updateFrequencyMs: 50, rttBenchmarks: { goodQuality, lowQuality } },
    }),
  );
const badge = () => screen.queryByRole('button')?.props.accessibilityLabel;
const grade = () => appStore.get(currentConnectionQualityAtom);
const shows = (label: string) => waitFor(() => expect(badge()).toBe(label), { timeout: 20_000 });

beforeAll(async () => {
  live = await startLiveBackend();
  simulatedDevice.appState('active');
});
afterAll(async () => {
  await HubConnectionManager.getInstance().stopAllConnections();
  await live.stop();
});

test('follows the round trips to the backend and explains them', async () => {
  rate(60_000, 90_000);
  const { rerender } = render(<NetworkStatusIndicator />);
  await waitFor(() => expect(live.logLength()).toBeGreaterThan(3));
  expect(badge()).toBeUndefined();

  await act(() =>
    HubConnectionManager.getInstance().CreateOrReturnHubConnectionOfType('ConnectionHub').start(),
  );
  await shows('Good Connection Quality');
  expect(grade()).toBe(ConnectionQuality.High);
  rate(0, 60_000);
  await shows('Connection Quality Warning');
  rate(0, 0);
  await shows('Poor Connection Quality');
  expect(grade()).toBe(ConnectionQuality.Low);

  fireEvent.press(screen.getByRole('button'));
  expect(screen.getByText(/struggling to maintain a connection/)).toBeTruthy();
  fireEvent.press(screen.getByText('Close'));

  act(() => simulatedDevice.appState('background'));
  expect(badge()).toBeUndefined();
  expect(grade()).toBe(ConnectionQuality.Unknown);
  act(() => simulatedDevice.appState('active'));
  act(() => simulatedDevice.network({ connected: false }));
  await shows('Poor Connection Quality');
  expect(grade()).toBe(ConnectionQuality.Not_Connected);
  act(() => simulatedDevice.network({ connected: true }));

  rate(60_000, 90_000);
  await shows('Good Connection Quality');
  rerender(<NetworkStatusIndicator visible={false} />);
  expect(badge()).toBeUndefined();
  screen.unmount();
});

test('a white rim sets the icon off from every ground and makes the badge no wider', async () => {
  rate(60_000, 90_000);
  render(<NetworkStatusIndicator />);
  await shows('Good Connection Quality');
  const icons = within(screen.getByRole('button')).UNSAFE_getAllByType(MaterialIcons);
  const [icon, ...rim] = icons
    .reverse()
    .map(({ props }) => ({ ...props, ...StyleSheet.flatten(props.style) }));
  expect(icon).toMatchObject({ name: 'wifi', color: MyColors.green });
  expect(rim.length).toBeGreaterThan(0);
  for (const white of rim)
    expect(white).toMatchObject({ name: 'wifi', color: MyColors.white, position: 'absolute' });
  screen.unmount();
});

test('the worst figure of the video counts, and staff see which it is', async () => {
  rate(60_000, 90_000);
  act(() => appStore.set(userDataStateAtom, { user: { id: 'staff', userRoles: ['Internal'] } }));
  const good = { fps: 30, jitter: 5, packetLoss: 0.01, rtt: 20 };
  render(<NetworkStatusIndicator videoStats={good} />);
  await shows('Good Connection Quality');
  expect(screen.queryByText(/fps|jitter|api/)).toBeNull();
  screen.unmount();

  render(<NetworkStatusIndicator videoStats={{ ...good, fps: 12, jitter: 31, rtt: 40 }} />);
  await shows('Poor Connection Quality');
  expect(screen.getByText('jitter/fps')).toBeTruthy();
  screen.unmount();

  render(<NetworkStatusIndicator videoStats={{ ...good, fps: 12, packetLoss: 0 }} />);
  await shows('Good Connection Quality');
});

test('the connection hub rests in the background, on screens without a use for it, too', async () => {
  const { connections } = HubConnectionManager.getInstance();
  const isOpen = () => live.backend.hubs.connection.clients.size === 1;
  // Never starts the hub, yet is the first to stop it.
  const screenWithoutHub = renderHook(() => useConnectionHub({ attemptStartHubOnInit: false }));
  render(<NetworkStatusIndicator />);
  await act(() =>
    HubConnectionManager.getInstance().CreateOrReturnHubConnectionOfType('ConnectionHub').start(),
  );
  await waitFor(() => expect(isOpen()).toBe(true));

  act(() => simulatedDevice.appState('inactive'));
  act(() => simulatedDevice.appState('background'));
  await waitFor(() => expect(isOpen()).toBe(false));
  act(() => simulatedDevice.appState('active'));
  await waitFor(() => expect(isOpen()).toBe(true));

  await HubConnectionManager.getInstance().stopAllConnections();
  act(() => simulatedDevice.appState('background'));
  act(() => simulatedDevice.appState('active'));
  expect(connections.ConnectionHub).toBeUndefined();
  screenWithoutHub.unmount();
  screen.unmount();
});

test('a measurement that the background interrupted does not count', async () => {
  rate(60_000, 90_000);
  live.backend.rules.add({ id: 'asleep', method: 'GET', path: '^/healthcheck', hold: true, times: 1 });
  const tools = renderHook(() => useNetworkTools({ key: 'test', disableLatencyListeners: true }));
  const measured = tools.result.current.getApiLatency();
  act(() => simulatedDevice.appState('background'));
  act(() => simulatedDevice.appState('active'));
  await waitFor(() => expect(live.backend.rules.release('asleep').released).toBe(1));
  await act(() => measured);
  expect(tools.result.current.apiLatency).toBeUndefined();
  await act(() => tools.result.current.getApiLatency());
  expect(tools.result.current.apiLatency).toBeGreaterThan(0);
  tools.unmount();
});

test('an answer that waits for the busy app is no slow one', async () => {
  const tools = renderHook(() => useNetworkTools({ key: 'test', updateFrequencyMs: 3_600_000 }));
  const ask = () => act(() => tools.result.current.getApiLatency());
  live.backend.rules.add({ method: 'GET', path: '^/healthcheck', delayMs: 1000, times: 1 });
  expect(await ask()).toBeGreaterThan(200);

  const answered = ask();
  const end = Date.now() + 1000;
  while (Date.now() < end);
  expect(await answered).toBeLessThan(1000);
  tools.unmount();
});

test('a health check without an answer is one round trip, not two and a pause', async () => {
  live.backend.rules.add({ method: 'GET', path: '^/healthcheck', abort: true, times: 1 });
  const tools = renderHook(() => useNetworkTools({ key: 'test', disableLatencyListeners: true }));
  const before = live.logLength();
  await act(() => tools.result.current.getApiLatency());
  expect(live.logLength()).toBe(before + 1);
  tools.unmount();
});

test('a moving average takes each change once and forgets in the background', () => {
  const hook = renderHook(({ value }: { value?: number }) => useWindowAverage(value, 4), {
    initialProps: {},
  });
  for (const value of [100, 100, 200, undefined, 0, 300, 400, 500]) hook.rerender({ value });
  expect(hook.result.current).toBe(350);
  act(() => simulatedDevice.appState('background'));
  expect(hook.result.current).toBeUndefined();
  act(() => simulatedDevice.appState('active'));
});
