/*
 * Drives DeleteUserModal with fake timers and checks when a player is logged out after asking for
 * deletion. The helpers replace the two server calls that matter: deletion() decides how the
 * delete request ends, and signIn() decides what a later sign-in says about the account. confirm()
 * renders the modal, types the words and presses the button, so the mocks must be in place before
 * it; pass() then moves the clock. The outcome is read from the logout mock, the stored sign-in
 * flag, the simulated device's calls and the text on screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { AnalyticsAPI } from '@/services/AnalyticsAPI';
import { AuthAPI } from '@/services/AuthAPI';
import { finalRequest } from '@/services/final';
import { HttpError } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import { UsersAPI } from '@/services/UsersAPI';
import { DeleteUserModal } from './DeleteUserModal';

/**
 * The name must begin with "mock": Jest lifts jest.mock above the imports and lets its factory use
 * outer variables with that prefix. The factory reads it late, when the hook is called.
 */
const mockLogout = jest.fn(async () => {});
jest.mock('@/shell/CommonRootContext', () => ({ useCommonRootContext: () => ({ logout: mockLogout }) }));

const never = new Promise<never>(() => {});
const deletion = (answer: () => Promise<unknown>) =>
  jest.spyOn(UsersAPI, 'delete').mockReturnValue(finalRequest(answer, { isRefusedOnceDone: true }));
const signIn = (errorCode?: string) =>
  jest.spyOn(AuthAPI, 'auth').mockImplementation(async () => {
    if (errorCode) throw new HttpError('status', 'POST', '/auth/v2', 400, { errorCode });
    const user = { id: `player ${players}` };
    return { status: 200, headers: new Headers(), data: { user, auth: { bearerToken: 'new' } } };
  });
/**
 * The async form also lets promise callbacks run between timers, and act applies the state changes
 * they cause.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
/**
 * Names of the device services called so far, without those that start with "device." or
 * "network.".
 */
const asked = () =>
  simulatedDevice.calls().flatMap(({ name }) => (/^(device|network)\./.test(name) ? [] : [name]));
const error = 'Error deleting account, please contact support';

let players = 0;
beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  mockLogout.mockClear();
  simulatedDevice.reset();
  // Starts as true, so that a later false proves the farewell ran, and a later true proves it did
  // not.
  StorageHelper.setHasPreviousAuthSuccess(true);
  players += 1;
  setUser({ id: `player ${players}` });
  StorageHelper.setUser({ id: `player ${players}` });
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Confirm Account Deletion'), text);
const press = () => fireEvent.press(screen.getByText('Delete Account'));
function confirm() {
  render(<DeleteUserModal onClose={() => {}} />);
  type('DELETE my account');
  press();
}

test('nothing is deleted before the player has typed the very words', () => {
  const request = deletion(() => never);
  render(<DeleteUserModal onClose={() => {}} />);
  // An empty text, one letter short, and a trailing space: all three are refused. The accepted
  // text below differs in capitals, so case is ignored but spaces are not.
  for (const text of ['', 'delete my accoun', 'Delete my account ']) {
    type(text);
    press();
  }
  expect(request).not.toHaveBeenCalled();
  type('delete My Account');
  press();
  expect(request).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Cancel')).toBeNull();
});

test('a deleted account is left within 5 seconds, whatever outside services do', async () => {
  deletion(async () => null);
  jest.spyOn(AnalyticsAPI, 'track').mockReturnValue(never);
  simulatedDevice.fail('analytics.setCollectionEnabled');
  simulatedDevice.fail('engagement.setOptOut');
  confirm();
  // One analytics call hangs for good and two device calls fail, so the logout has to wait for the
  // 5000 ms limit: absent at 4900 ms, done by 5100 ms.
  await pass(4900);
  expect(AnalyticsAPI.track).toHaveBeenCalledWith(
    expect.objectContaining({ eventName: 'User_DeleteAccount' }),
  );
  expect(asked()).toEqual(expect.arrayContaining(['advertisements.setConsent']));
  expect(StorageHelper.getHasPreviousAuthSuccess()).toBe(false);
  expect(mockLogout).not.toHaveBeenCalled();
  await pass(200);
  expect(mockLogout).toHaveBeenCalledTimes(1);
  expect(screen.queryByText(error)).toBeNull();
});

test.each([
  ['a refused deletion', async () => Promise.reject(new HttpError('status', 'DELETE', '/users', 400))],
  ['a deletion that never arrived', () => never],
])('%s changes nothing', async (_case, answer) => {
  deletion(answer);
  signIn();
  confirm();
  // By the end of this fake minute the modal must have settled, even where the answer never comes.
  // The sign-in succeeds here, which shows the account still exists.
  await pass(60_000);
  screen.getByText(error);
  screen.getByText('Cancel');
  expect(StorageHelper.getHasPreviousAuthSuccess()).toBe(true);
  expect(asked()).toEqual([]);
  expect(mockLogout).not.toHaveBeenCalled();
});

test.each([
  ['whose answer was lost', () => never],
  ['that the network repeated', () => Promise.reject(new HttpError('status', 'DELETE', '/users', 404))],
])('an account %s is left: it can sign in no more', async (_case, answer) => {
  deletion(answer);
  signIn('bad-auth-16');
  jest.spyOn(AnalyticsAPI, 'track').mockRejectedValue(new Error('no'));
  confirm();
  await pass(60_000);
  expect(mockLogout).toHaveBeenCalledTimes(1);
  expect(screen.queryByText(error)).toBeNull();
});
