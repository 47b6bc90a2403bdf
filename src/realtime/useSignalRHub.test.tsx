/*
 * Runs the hub hooks against a live test backend and a simulated phone, to check how screens share
 * a connection and what becomes of it when the app leaves, the server drops it or someone stops
 * it. The tests share one HubConnectionManager and one backend, and look at both ends: the
 * manager's connections and the clients the server sees. Each test therefore has to start with no
 * connection left over, which the cleanup after each one waits for.
 */
import { NavigationContainer, type NavigationContainerRef } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render, renderHook } from '@testing-library/react-native';
import { createRef, useCallback } from 'react';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { startLiveBackend } from '../../test/liveBackend';
import { until } from '../../test/until';
import { HubConnectionManager } from './HubConnectionManager';
import { useConnectionHubGroups } from './useConnectionHubGroups';
import { useConnectionHub, useHoleHub } from './useSignalRHub';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const manager = HubConnectionManager.getInstance();
/**
 * A function, because `live` is set only once beforeAll has run.
 */
const clients = () => live.backend.hubs.connection.clients;
const appState = (state: 'active' | 'inactive' | 'background') => act(() => simulatedDevice.appState(state));

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  simulatedDevice.appState('active');
});
afterEach(async () => {
  jest.restoreAllMocks();
  // Reset before the connections stop, so that a delay set by a test does not hold up the closing.
  Object.assign(live.backend.hubs.connection.troubles, { refuse: false, closeDelayMs: 0 });
  await manager.stopAllConnections();
  // The server may notice a closed connection later than the app does, and the next test counts
  // clients from zero.
  await until(() => clients().size === 0, 'all have left');
});
afterAll(() => live.stop());

test('users of a hub share one connection, which the background closes and the foreground replaces once', async () => {
  const heard: number[] = [];
  const subscriptions = { ConnectionHub_broadcastHoleQueueCount: (count: number) => heard.push(count) };
  const screens = [1, 2, 3].map(() => renderHook(() => useConnectionHub({ subscriptions })));
  // It never asks for a start, so it must stay without a hub even when the others get theirs back.
  const bystander = renderHook(() => useConnectionHub({ attemptStartHubOnInit: false }));
  const hole = renderHook(() => useHoleHub());
  await until(() => clients().size === 1 && live.backend.hubs.hole.clients.size === 1, 'both are connected');
  const former = manager.connections.ConnectionHub;

  appState('inactive');
  appState('background');
  await until(() => clients().size === 0 && live.backend.hubs.hole.clients.size === 0, 'both are closed');
  expect(manager.connections).toEqual({});

  // Marks the place in the log, so that the connects counted below are only those after the
  // return.
  const since = live.logLength();
  appState('active');
  await until(() => manager.connections.ConnectionHub?.hubConnection.state === 'Connected', 'it is back');
  // The return makes a new hub object, so each screen's ref has to move on to it.
  expect(manager.connections.ConnectionHub).not.toBe(former);
  for (const { result } of screens)
    expect(result.current.hubRef.current).toBe(manager.connections.ConnectionHub);
  expect(bystander.result.current.hubRef.current).toBeUndefined();

  live.push('connection', 'BroadcastHoleQueueCount', 4);
  // One push, heard once by each of the three screens over the one connection.
  await until(() => heard.length === 3, 'all three hear');
  const connects = live.backend.log
    .since(since)
    .filter((entry) => entry.kind === 'hub' && entry.hub === 'connection' && entry.event === 'connect');
  expect(connects).toHaveLength(1);
  for (const { unmount } of [...screens, bystander, hole]) unmount();
});

test('an app that is away for a moment ends with one connection that hears', async () => {
  const heard: number[] = [];
  const screen = renderHook(() =>
    useConnectionHub({
      subscriptions: { ConnectionHub_broadcastHoleQueueCount: (count) => heard.push(count) },
    }),
  );
  await until(() => clients().size === 1, 'it is connected');
  // The server takes a second to close, far longer than the 150 ms away, so the old connection is
  // still there when the new one starts.
  live.backend.hubs.connection.troubles.closeDelayMs = 1000;
  // Kept to tell the two apart: a count of 1 alone would already be true of the old client.
  const [before] = clients();

  appState('background');
  await new Promise((resolve) => setTimeout(resolve, 150));
  appState('active');
  await until(() => clients().size === 1 && [...clients()][0] !== before, 'only the new one is left');
  live.push('connection', 'BroadcastHoleQueueCount', 4);
  await until(() => heard.length, 'it hears');
  expect(screen.result.current.hubRef.current).toBe(manager.connections.ConnectionHub);
  screen.unmount();
});

test('a hub that waits between two tries never connects once it is stopped', async () => {
  live.backend.hubs.connection.troubles.refuse = 1;
  const screen = renderHook(() => useConnectionHub());
  const hub = manager.connections.ConnectionHub;
  await until(() => hub?.retryCount === 1, 'the first try fails');
  // This second start comes while the hub waits to try again, and its promise is still open when
  // stopHub is called.
  const start = hub?.start();
  live.backend.hubs.connection.troubles.refuse = 1000;
  await act(() => screen.result.current.stopHub());
  // The open start has to settle without a value, neither rejecting nor hanging.
  expect(await start).toBeUndefined();
  expect(manager.connections).toEqual({});
  screen.unmount();
});

test('all hubs are let go at once, even while one waits for an answer to its first try', async () => {
  // Holds back the answer to the request with which SignalR opens a connection, so this hub stays
  // stuck in its first try.
  live.backend.rules.add({ id: 'lost', method: 'POST', path: '^/hubs/connection/negotiate', hold: true });
  const screens = [renderHook(() => useConnectionHub()), renderHook(() => useHoleHub())];
  await until(() => live.backend.hubs.hole.clients.size === 1, 'the other hub is connected');
  // Not awaited yet: the next line checks that the manager has let go of its hubs before any of
  // them has finished closing.
  const stopped = manager.stopAllConnections();
  expect(manager.connections).toEqual({});
  await stopped;
  await until(() => live.backend.hubs.hole.clients.size === 0, 'the other hub has closed');
  // Answers the held request only after the checks, and the rule goes too, so that later tests can
  // connect.
  live.backend.rules.release('lost');
  live.backend.rules.clear();
  for (const { unmount } of screens) unmount();
});

test('a hub that was given up in the background does not come back with the app', async () => {
  const screen = renderHook(() => useConnectionHub());
  await until(() => clients().size === 1, 'it is connected');
  appState('background');
  // Stopping while already in the background must also cancel the restart that the foreground
  // would bring.
  await act(() => screen.result.current.stopHub());
  appState('active');
  expect(manager.connections).toEqual({});
  screen.unmount();
});

test('the background also closes a hub whose last starter has gone', async () => {
  const screen = renderHook(() => useConnectionHub());
  // The first of these two stops the shared hub as it unmounts; the second starts a replacement
  // and goes without stopping it. The hub now running was thus started by a component that is
  // gone, while `screen` is still mounted.
  renderHook(() => useConnectionHub({ stopOnUnmount: true })).unmount();
  renderHook(() => useConnectionHub()).unmount();
  await until(() => clients().size === 1, 'the hub that replaced the first is connected');
  appState('background');
  await until(() => clients().size === 0, 'it is closed');
  appState('active');
  await until(() => clients().size === 1, 'the screen that is left has started anew');
  screen.unmount();
});

type Routes = { Course: undefined; Other: undefined };
const Stack = createStackNavigator<Routes>();

function Course() {
  useConnectionHub({ subscriptionMethod: 'focus' });
  useConnectionHubGroups(
    useCallback((hub) => {
      // The join is not awaited; the function returned here is what leaves the group when the
      // screen loses focus.
      hub.clientJoinCourseGroup('green');
      return () => void hub.clientLeaveCourseGroupV2('green');
    }, []),
  );
  return null;
}

test('a screen joins its groups once per connection, also when it asked while disconnected', async () => {
  const navigation = createRef<NavigationContainerRef<Routes>>();
  const app = render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Course" component={Course} />
        <Stack.Screen name="Other">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  // Keeps only the group calls, in order, so that other traffic on the hub does not disturb the
  // comparison.
  const groups = (since = 0) =>
    live.calls('connection', since).flatMap(([method]) => (/Group/.test(String(method)) ? [method] : []));
  // Asks the server's own record of the groups, not what the app believes.
  const joined = () => [...clients()].some((client) => client.groups.has('green'));
  await until(joined, 'the first connection has joined');

  live.backend.hubs.connection.drop();
  await until(joined, 'the second connection has joined');
  // Two joins and no leave: a lost connection takes its groups with it, and the screen kept its
  // focus throughout.
  expect(groups()).toEqual(['ClientJoinCourseGroup', 'ClientJoinCourseGroup']);

  const since = live.logLength();
  // Course stays mounted beneath Other in the stack, so the loss of focus, not an unmount, makes
  // it leave.
  act(() => navigation.current?.navigate('Other'));
  await until(() => !joined(), 'it has left');
  act(() => navigation.current?.goBack());
  await until(joined, 'it has joined again');
  // The connection is the same as before, yet it joins again, because leaving clears the
  // remembered connection.
  expect(groups(since)).toEqual(['ClientLeaveCourseGroupV2', 'ClientJoinCourseGroup']);
  app.unmount();
});
