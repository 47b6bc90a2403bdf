import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import { defaultServerText as texts } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { StorageHelper } from '@/services/storage';
import { getUserDataState } from '@/services/useGetUserDataState';
import { startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { RegisterEmailModal } from './RegisterEmailModal';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };

const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const checks = () =>
  live.backend.log.since(0).filter((entry) => entry.kind === 'rest' && entry.path.includes('verify-code'));
const isDone = () => waitFor(() => screen.getByText(texts[ServerTextKey.SUCCESS]), patience);

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(); // refusals are logged
  live.backend.reset();
  const user = live.backend.world.users[live.userId];
  if (!user) throw new Error('There is no player');
  Object.assign(user, { verified: false, email: '' });
  StorageHelper.setUser(user);
  act(() => {
    setUser(undefined); // what the last one was told goes
    setUser(user);
  });
  await act(() => getUserDataState());
  render(<RegisterEmailModal isVisible onFinish={jest.fn()} onCancel={jest.fn()} />);
});
afterEach(() => jest.restoreAllMocks());
afterAll(() => live.stop());

async function receiveCode() {
  type('Email Address', ' IVY@Example .com');
  press('Submit');
  type('Email Address', 'too@late.com');
  await waitFor(() => screen.getByLabelText('Verification Code'), patience);
}

test('a wrong code can be mended; the right one is checked once, whatever is typed meanwhile', async () => {
  await receiveCode();
  press('Confirm');
  screen.getByText(texts[ServerTextKey.INVALID_VERIFICATION_CODE]);
  type('Verification Code', '99 99-99');
  await waitFor(() => screen.getByText('This code is not valid.'), patience);

  live.backend.rules.add({ id: 'slow', method: 'POST', path: 'verify-code', hold: true });
  type('Verification Code', '123456');
  type('Verification Code', '12345');
  type('Verification Code', '123456');
  await until(() => live.backend.rules.release('slow').released, 'the check is sent');
  await isDone();
  expect(checks()).toMatchObject([{}, { body: { claimReward: true, appName: 'VurezoVozo' } }]);
  expect(live.backend.world.users[live.userId]).toMatchObject({ email: 'ivy@example.com', verified: true });
});

test.each([
  ['on the way', { abort: true }],
  ['by a gateway', { status: 502 }],
])('an accepted code whose answer was lost %s has verified the player', async (_case, loss) => {
  await receiveCode();
  live.backend.rules.add({ method: 'POST', path: 'verify-code', ...loss, keepEffect: true });
  type('Verification Code', '123456');
  await isDone();
});

test('a check that never arrived is told, and can be repeated', async () => {
  await receiveCode();
  live.backend.rules.add({ method: 'POST', path: 'verify-code', abort: true, times: 1 });
  type('Verification Code', '123456');
  await waitFor(() => screen.getByText(texts[ServerTextKey.ERROR_SENDING_VERIFICATION_CODE]), {
    timeout: 40_000,
  });
  press('Confirm');
  await isDone();
});
