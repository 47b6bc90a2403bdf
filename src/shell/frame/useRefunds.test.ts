import { act, renderHook } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { userTokensAtom } from '@/domain/atoms/user';
import { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { signInAs, startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { useRefunds } from './useRefunds';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());

test('a round that is cancelled while its screens are gone gives its price back at once, also after a pause', async () => {
  const { rounds, world, hubs } = live.backend;
  const course = Object.values(world.courses).find(({ displayName }) => displayName === 'Lighthouse Cove');
  renderHook(useRefunds);
  const manager = HubConnectionManager.getInstance();
  await manager.CreateOrReturnHubConnectionOfType('HoleHub').start();
  await signInAs(live);
  const before = appStore.get(userTokensAtom) ?? 0;
  rounds.start(live.userId, course?.id ?? '', '');
  await signInAs(live);
  expect(appStore.get(userTokensAtom)).toBeLessThan(before);

  act(() => simulatedDevice.appState('background'));
  await manager.pause('HoleHub');
  await until(() => !hubs.hole.hasUser(live.userId), 'the hub is gone');
  act(() => simulatedDevice.appState('active'));
  await until(() => hubs.hole.hasUser(live.userId), 'the hub is back');
  rounds.underWayOf(live.userId)?.leave(live.userId, CancelRoundReasonEnumLocal.RobotError);
  await until(() => appStore.get(userTokensAtom) === before, 'the balance on show is the old one');
});
