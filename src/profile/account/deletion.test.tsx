import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { AnalyticsAPI } from '@/services/AnalyticsAPI';
import { StorageHelper } from '@/services/storage';
import { UsersAPI } from '@/services/UsersAPI';
import { DeleteUserModal } from './DeleteUserModal';

const mockLogout = jest.fn(async () => {});
jest.mock('@/shell/CommonRootContext', () => ({ useCommonRootContext: () => ({ logout: mockLogout }) }));

type Answer = Awaited<ReturnType<typeof UsersAPI.delete>>;
const accepted: Answer = { status: 200, headers: new Headers(), data: null };
const never = new Promise<never>(() => {});
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const asked = () => simulatedDevice.calls().map(({ name }) => name);
const error = 'Error deleting account, please contact support';

let players = 0;
beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  mockLogout.mockClear();
  simulatedDevice.reset();
  StorageHelper.setHasPreviousAuthSuccess(true);
  players += 1;
  setUser({ id: `player ${players}` });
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
  const request = jest.spyOn(UsersAPI, 'delete').mockReturnValue(never);
  render(<DeleteUserModal onClose={() => {}} />);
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
  jest.spyOn(UsersAPI, 'delete').mockResolvedValue(accepted);
  jest.spyOn(AnalyticsAPI, 'track').mockReturnValue(never);
  simulatedDevice.fail('analytics.setCollectionEnabled');
  simulatedDevice.fail('engagement.setOptOut');
  confirm();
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

test('a refused deletion changes nothing', async () => {
  jest.spyOn(UsersAPI, 'delete').mockRejectedValue(new Error('no'));
  confirm();
  await pass(60_000);
  screen.getByText(error);
  screen.getByText('Cancel');
  expect(StorageHelper.getHasPreviousAuthSuccess()).toBe(true);
  expect(asked()).toEqual([]);
  expect(mockLogout).not.toHaveBeenCalled();
});

test.each([
  ['ends the account once, though the dialog is closed', false, 1],
  ['leaves the next player alone', true, 0],
])('a success that comes after half a minute %s', async (_case, isOtherPlayer, logouts) => {
  const answers: ((answer: Answer) => void)[] = [];
  jest.spyOn(UsersAPI, 'delete').mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  jest.spyOn(AnalyticsAPI, 'track').mockRejectedValue(new Error('no'));
  confirm();
  await pass(30_000);
  screen.getByText(error);
  press();
  await pass(30_000);
  screen.getByText('Cancel');
  screen.unmount();
  if (isOtherPlayer) setUser({ id: 'the next one' });
  for (const answer of answers) answer(accepted);
  await pass(10_000);
  expect(answers).toHaveLength(2);
  expect(mockLogout).toHaveBeenCalledTimes(logouts);
});
