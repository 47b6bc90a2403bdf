/*
 * Switches from wifi to cellular against a running backend, and checks that the hubs begin anew
 * before the event goes out.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { useNetworkChanges } from './useNetworkChanges';

test('whoever hears of another network finds hubs that have left the former one', async () => {
  const live = await startLiveBackend();
  const manager = HubConnectionManager.getInstance();
  // From `unknown` the step to cellular would count as no change, so wifi has to come first.
  simulatedDevice.network({ connected: true, reachable: true, type: 'wifi' });
  renderHook(useNetworkChanges);
  const hub = manager.CreateOrReturnHubConnectionOfType('ConnectionHub');
  await hub.start();
  const heard: string[] = [];
  AppEventBus.on(NetworkChangeEventType.onChange, () => {
    heard.push(hub.hubConnection.state);
    hub.clientJoinCourseGroup('green');
  });

  act(() => simulatedDevice.network({ type: 'cellular' }));
  // Checked without waiting: the event comes within the report itself, when the new connection is
  // still being made.
  expect(heard).toEqual(['Connecting']);
  // The join was called while connecting, so the group on the server proves that the call was kept
  // and sent.
  await until(
    () => [...live.backend.hubs.connection.clients].some(({ groups }) => groups.has('green')),
    'the call arrives over the new one',
  );
  // The manager is shared, so its connections would outlast this test.
  await manager.stopAllConnections();
  await live.stop();
});
