/*
 * Checks that the balance on show follows the account when a prediction pays out or a price is
 * given back while no screen is mounted. Each test mounts only the hook and reads the balance from
 * the shared store. The first one fakes the answer of the account; the other two change rounds and
 * matches on the running backend.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AppEventBus } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { userTokensAtom } from '@/domain/atoms/user';
import { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { UserDataStateAPI } from '@/services/UserDataStateAPI';
import { getUserDataState } from '@/services/useGetUserDataState';
import { signInAs, startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { useRefunds } from './useRefunds';

/**
 * One backend serves all tests here, and what one of them changes is still there for the next. So
 * the later two compare with a balance they read themselves.
 */
let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());

test('a prediction that is won after the live view was left pays out', async () => {
  jest.useFakeTimers();
  setUser({ id: live.userId });
  // Only the field with the balance is filled in; `as never` gets this partial answer past the
  // type.
  const data = { userCurrency: { currentTotal: 35 } };
  const account = jest.spyOn(UserDataStateAPI, 'getUserDataState').mockResolvedValue({ data } as never);
  renderHook(useRefunds);
  AppEventBus.publish('ConnectionHub_broadcastWinPrediction', { tokenPayout: 35, totalWinners: 1 });
  // All looks at the balance: a late one would hide a fault from the next tests.
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  // Put back before the expectation, so that a failure there does not leave the fake answer and
  // the fake clock to the tests that follow.
  account.mockRestore();
  jest.useRealTimers();
  expect(appStore.get(userTokensAtom)).toBe(35);
});

test('a round that is cancelled while its screens are gone gives its price back, however late that shows, also after a pause', async () => {
  const { rounds, world, hubs, figures } = live.backend;
  const course = Object.values(world.courses).find(({ displayName }) => displayName === 'Lighthouse Cove');
  renderHook(useRefunds);
  const manager = HubConnectionManager.getInstance();
  await manager.CreateOrReturnHubConnectionOfType('HoleHub').start();
  await signInAs(live);
  // Read after signing in and before the round starts. The second sign-in then has to show less,
  // or a refund could not be told from a price that was never taken.
  const before = appStore.get(userTokensAtom) ?? 0;
  rounds.start(live.userId, course?.id ?? '', '');
  await signInAs(live);
  expect(appStore.get(userTokensAtom)).toBeLessThan(before);

  act(() => simulatedDevice.appState('background'));
  await manager.pause('HoleHub');
  // Without this wait the next one could be met by the old connection, and the pause would not be
  // tested at all.
  await until(() => !hubs.hole.hasUser(live.userId), 'the hub is gone');
  act(() => simulatedDevice.appState('active'));
  await until(() => hubs.hole.hasUser(live.userId), 'the hub is back');
  // If no round were under way, this would do nothing and the balance would stay at the lower
  // value.
  figures.change(() =>
    rounds.underWayOf(live.userId)?.leave(live.userId, CancelRoundReasonEnumLocal.RobotError),
  );
  await until(() => appStore.get(userTokensAtom) === before, 'the balance on show is the old one');
});

test('a match that the player leaves before it begins gives its price back, though the payment shows only then', async () => {
  const { matches, world, figures } = live.backend;
  renderHook(useRefunds);
  await HubConnectionManager.getInstance().CreateOrReturnHubConnectionOfType('MultiplayerHub').start();
  await signInAs(live);
  const before = appStore.get(userTokensAtom);
  // Collects each change of the balance from here on, so that the order of payment and refund can
  // be checked and not only the result.
  const shown: number[] = [];
  const end = appStore.sub(userTokensAtom, () => shown.push(appStore.get(userTokensAtom)));
  figures.change(() => matches.start(live.userId, {}));
  await until(() => JSON.stringify(figures.told) === JSON.stringify(world), 'the payment is told');
  // The account has to be read between payment and refund. Otherwise the balance could go from the
  // old value to the same one, with no payment ever on show.
  await act(() => getUserDataState());
  figures.change(() => matches.cancel(live.userId));
  await until(() => shown.length === 2, 'the refund shows');
  end();
  // The price is 10: the balance falls by it once and then stands exactly where it was.
  expect(shown).toEqual([before - 10, before]);
});
