import { act, renderHook } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { userDataStateAtom } from '@/domain/atoms/user';
import { timeout } from '@/domain/utils/timeout';
import { links } from '@/platform/links';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { StorageHelper } from '@/services/storage';
import { TokenHelper } from '@/services/TokenHelper';
import { startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { useStartUp } from './useStartUp';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  live = await startLiveBackend();
});
beforeEach(() => {
  StorageHelper.clearAll();
  setUser(undefined);
});
afterEach(() => HubConnectionManager.getInstance().stopAllConnections());
afterAll(() => live.stop());

test('a new player whose sign-in maintenance interrupts stays one player, who rewards the invitation', async () => {
  const players = () => Object.keys(live.backend.world.users).length;
  const before = players();
  jest.spyOn(links, 'initialUrl').mockResolvedValue('https://golf.example/?referralCode=FRIEND');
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
  const isReward = (entry: object) =>
    'path' in entry && entry.path === '/user-referrals/process-referral-code/FRIEND';
  await until(() => live.backend.log.since(0).some(isReward), 'the invitation is rewarded');
  next.unmount();
});

test('a renewal that is under way may bring another user token, which the sign-in uses', async () => {
  const { world, tokens, rules, log } = live.backend;
  const user = world.users[live.userId] ?? fail('no player');
  const sessionWith = (userToken: string) => ({ user, auth: { ...tokens.issue(user.id), userToken } });
  StorageHelper.setSession(sessionWith('old'));
  rules.add({
    id: 'renewal',
    method: 'POST',
    path: '^/auth/v2',
    hold: true,
    times: 1,
    body: sessionWith('new'),
  });
  user.userToken = 'new';
  const since = live.logLength();
  void TokenHelper.GetToken(true);
  const asked = (path: string) => log.since(since).some((entry) => 'path' in entry && entry.path === path);
  await until(() => asked('/auth/v2'), 'the renewal is under way');

  const { unmount } = renderHook(useStartUp);
  await until(() => asked('/healthcheck'), 'the start-up is under way');
  await timeout(500);
  rules.release('renewal');
  await until(() => StorageHelper.getHasPreviousAuthSuccess(), 'the player is signed in');
  unmount();
});

test('an account that is refused outlives a restart, until the player cancels its login', async () => {
  const { world, tokens, log } = live.backend;
  const user = world.users[live.userId] ?? fail('no player');
  StorageHelper.setSession({ user, auth: { ...tokens.issue(user.id), userToken: 'unknown' } });
  const since = live.logLength();
  const refused = renderHook(useStartUp);
  await until(() => refused.result.current.dialog === 'login', 'a login is asked for');
  refused.unmount();

  const { result, unmount } = renderHook(useStartUp);
  await until(() => result.current.dialog === 'login', 'a login is asked for again');
  act(() => result.current.cancelLogin());
  await until(() => StorageHelper.getHasPreviousAuthSuccess(), 'a guest is signed in');
  const signIns = log.since(since).filter((entry) => 'path' in entry && entry.path === '/auth/v2');
  expect(signIns).toMatchObject([{ body: { userId: user.id } }, { body: { userId: user.id } }, { body: {} }]);
  expect(StorageHelper.getUser()?.id).not.toBe(user.id);
  unmount();
});

test('a balance whose first answer was lost is learnt after all', async () => {
  live.backend.rules.add({ method: 'GET', path: '^/user-data-states', status: 500, times: 1 });
  const { unmount } = renderHook(useStartUp);
  await until(() => appStore.get(userDataStateAtom), 'the balance is known');
  unmount();
});
