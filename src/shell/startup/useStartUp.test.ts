import { renderHook } from '@testing-library/react-native';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { StorageHelper } from '@/services/storage';
import { startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { useStartUp } from './useStartUp';

test('a new player whose sign-in maintenance interrupts stays one player', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const live = await startLiveBackend();
  StorageHelper.clearAll();
  const players = () => Object.keys(live.backend.world.users).length;
  const before = players();
  live.backend.rules.add({ id: 'slow', method: 'POST', path: '^/auth/v2', hold: true, times: 1 });

  const interrupted = renderHook(useStartUp);
  await until(() => players() > before, 'the backend has made the account');
  interrupted.unmount();
  live.backend.rules.release('slow');
  const user = await until(() => StorageHelper.getUser(), 'the late answer is kept');

  const next = renderHook(useStartUp);
  await until(() => StorageHelper.getHasPreviousAuthSuccess(), 'the next sign-in succeeds');
  expect(StorageHelper.getUser()?.id).toBe(user.id);
  expect(players()).toBe(before + 1);
  next.unmount();
  await HubConnectionManager.getInstance().stopAllConnections();
  await live.stop();
});
