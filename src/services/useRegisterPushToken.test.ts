/*
 * Checks how a push token travels from the platform through the permission check into storage and
 * on to the server. Storage and the simulated device are emptied before each test and permission
 * is granted, so a test that needs a refusal sets it itself. Requests go to a replaced fetch that
 * collects their bodies in an array. The last test covers the permission prompts alone.
 */
import { act, renderHook } from '@testing-library/react-native';
import { push } from '@/platform/push';
import { checkNotificationsPermission, requestNotificationsPermission } from './permissionPrompts';
import { StorageHelper } from './storage';
import { useRegisterPushToken } from './useRegisterPushToken';

const { simulatedDevice } = window;
let sent: Record<string, unknown>[] = [];

beforeEach(() => {
  simulatedDevice.reset();
  simulatedDevice.permission('notifications', 'granted');
  StorageHelper.clearAll();
  sent = [];
  globalThis.fetch = (async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)));
    return new Response('');
  }) as typeof fetch;
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** Apple's token is missing at first and there when asked again. */
const tokenComesLate = () => jest.spyOn(push, 'token').mockResolvedValueOnce(null).mockResolvedValue('ABCD');

test.each([
  ['found with a retry', true, false, 'abcd'],
  ['missed without', false, false, undefined],
  ['dropped when the caller has gone', true, true, undefined],
])("Apple's late token is %s", async (_case, retry, leaves, stored) => {
  jest.useFakeTimers();
  // Both the second try and the lower-casing happen on iOS only.
  simulatedDevice.set({ os: 'ios' });
  tokenComesLate();
  const { result, unmount } = renderHook(useRegisterPushToken);
  const registration = result.current.getPushTokenAndRegister(retry);
  // Unmounting while the registration is under way marks the hook's life as ended, which is looked
  // at after the pause.
  if (leaves) unmount();
  // Exactly the length of the retry pause, so the second request for the token falls within it.
  await act(() => jest.advanceTimersByTimeAsync(500));
  await registration;
  // The platform gives ABCD, and abcd is stored.
  expect(StorageHelper.getPushToken()).toBe(stored);
});

test('a token waits in the store until there is a player', async () => {
  const { result } = renderHook(useRegisterPushToken);
  await result.current.getPushTokenAndRegister();
  const token = StorageHelper.getPushToken();
  expect(token).toBeTruthy();
  // The token was stored, but without a user id the function returns before it calls the server.
  expect(sent).toEqual([]);

  StorageHelper.setUser({ id: 'ann' });
  await result.current.registerPushToken(String(token));
  expect(sent).toEqual([expect.objectContaining({ token, userId: 'ann', os: 'android' })]);
});

test('without permission no token is asked for', async () => {
  simulatedDevice.permission('notifications', 'denied');
  const { result } = renderHook(useRegisterPushToken);
  await result.current.getPushTokenAndRegister();
  // A token the caller already has is held back by the same permission check, so nothing is stored
  // here either.
  await result.current.registerPushToken('x');
  expect(simulatedDevice.calls('push.token')).toEqual([]);
  expect(StorageHelper.getPushToken()).toBeUndefined();
});

test("the system's dialog is shown once, then its settings", async () => {
  simulatedDevice.permission('notifications', 'denied');
  const refused = { enabled: false, status: 'denied' };
  expect(await requestNotificationsPermission()).toEqual(refused);
  expect(await requestNotificationsPermission()).toEqual(refused);
  // Two requests were made above: the first used the dialog, the second opened the settings, hence
  // one call of each.
  expect(simulatedDevice.calls('permissions.request')).toHaveLength(1);
  expect(simulatedDevice.calls('permissions.openSettings')).toHaveLength(1);

  simulatedDevice.permission('notifications', 'granted');
  // The permission is read afresh, so a grant made outside the app shows without another request.
  expect(await checkNotificationsPermission()).toEqual({ enabled: true, status: 'granted' });
});
