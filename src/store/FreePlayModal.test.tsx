import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppEventBus, MasEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import {
  availableIAAFreePlayRewardsAtom,
  freePlayReplenishStatusAtom,
  rewardedAdLoadedAtom,
} from '@/domain/atoms/store';
import { userAtom } from '@/domain/atoms/user';
import { IAARewardTypeLocal } from '@/domain/LocalEnums';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { IAARewardsAPI } from '@/services/IAARewardsAPI';
import { UserIAARewardAPI } from '@/services/UserIAARewardAPI';
import { getFreePlayReplenishStatus } from '@/services/useGetFreePlayStatus';
import { startLiveBackend } from '../../test/liveBackend';
import { until } from '../../test/until';
import { FreePlayModal } from './FreePlayModal';

const patience = { timeout: 20_000 };
let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());

beforeEach(async () => {
  simulatedDevice.reset();
  live.backend.rules.clear();
  appStore.set(userAtom, { id: live.userId });
  appStore.set(rewardedAdLoadedAtom, true);
  const { data } = await IAARewardsAPI.getAvailable(IAARewardTypeLocal.GetFreePlays);
  appStore.set(availableIAAFreePlayRewardsAtom, data ?? []);
  await getFreePlayReplenishStatus();
});

const requests = (path: string, since = 0) =>
  live.backend.log.since(since).filter((entry) => entry.kind === 'rest' && entry.path.startsWith(path))
    .length;
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const adsShown = () => simulatedDevice.calls('advertisements.show').length;
const earn = () => act(() => AppEventBus.publish(MasEventType.adRewardEarned));

test('a watched advertisement earns its free play once, however often it is reported', async () => {
  const before = appStore.get(freePlayReplenishStatusAtom)?.currentFreePlaysCount ?? 0;
  const since = live.logLength();
  render(<FreePlayModal />);
  press('Earn Free Play');
  await until(adsShown, 'the advertisement');
  earn();
  earn();
  await screen.findByText('Free Play Earned', undefined, patience);
  expect(requests('/user-iaa-rewards/complete', since)).toBe(1);
  await until(
    () => appStore.get(freePlayReplenishStatusAtom)?.currentFreePlaysCount === before + 1,
    'its count',
  );
});

test.each([
  ['whose reply was lost', [{ status: 400 }, { status: 502, keepEffect: true, times: 1 }]],
  ['whose report never arrived', [{ abort: true, times: 1 }]],
])('an advertisement %s has earned its free play', async (_case, faults) => {
  // The newest rule counts first: only the repeat is refused.
  for (const fault of faults)
    live.backend.rules.add({ method: 'POST', path: '/user-iaa-rewards/complete', ...fault });
  const before = appStore.get(freePlayReplenishStatusAtom)?.currentFreePlaysCount ?? 0;
  render(<FreePlayModal />);
  press('Earn Free Play');
  await until(adsShown, 'the advertisement');
  earn();
  await screen.findByText('Free Play Earned', undefined, patience);
  expect(live.backend.world.freePlays[live.userId]?.currentFreePlaysCount).toBe(before + 1);
});

test('no advertisement comes up after the dialog was closed', async () => {
  live.backend.rules.add({ id: 'start', method: 'POST', path: '/user-iaa-rewards/start', hold: true });
  const start = jest.spyOn(UserIAARewardAPI, 'start');
  render(<FreePlayModal />);
  press('Earn Free Play');
  press('Close');
  await until(() => live.backend.rules.release('start').released, 'the request');
  await act(async () => {
    await start.mock.results[0]?.value;
    await new Promise(setImmediate);
  });
  expect(adsShown()).toBe(0);
});

test.each([
  ['start', 'Error starting ad', 0],
  ['complete', 'Error completing ad', 1],
])('a failure to %s is told', async (step, title, ads) => {
  live.backend.rules.add({ method: 'POST', path: `/user-iaa-rewards/${step}`, status: 500 });
  render(<FreePlayModal />);
  // One came by itself since the last look.
  const status = live.backend.world.freePlays[live.userId];
  if (status) status.currentFreePlaysCount = (status.currentFreePlaysCount ?? 0) + 1;
  press('Earn Free Play');
  if (ads) {
    await until(adsShown, 'the advertisement');
    earn();
  }
  await screen.findByText(title, undefined, patience);
  expect(adsShown()).toBe(ads);
  expect(screen.queryByRole('button', { name: 'Earn Free Play' })).toBeNull();
});
