import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import { defaultServerText } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { StorageHelper } from '@/services/storage';
import { getUserDataState } from '@/services/useGetUserDataState';
import { startLiveBackend } from '../../test/liveBackend';
import { ChangeUsernameModal } from './ChangeUsernameModal';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };
const texts = defaultServerText;
const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Choose Username'), text);
const submit = () => fireEvent.press(screen.getByText('Submit'));
const updates = () =>
  live.backend.log
    .since(0)
    .flatMap((entry) => (entry.kind === 'rest' && entry.path.endsWith('/username') ? [entry.body] : []));

async function open(usernameSetCount: number) {
  const user = live.backend.world.users[live.userId];
  if (!user) throw new Error('There is no player');
  user.usernameSetCount = usernameSetCount;
  StorageHelper.setUser(user);
  act(() => setUser(user));
  await act(() => getUserDataState());
  render(<ChangeUsernameModal isVisible claimLastRound onFinish={() => {}} onCancel={() => {}} />);
}

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  live.backend.reset();
});
afterEach(() => {
  cleanup();
  act(() => setUser(undefined));
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

test('the first name is checked, may be suggested, and earns its reward', async () => {
  await open(0);
  screen.getByText('Choose Later');
  type('two words');
  submit();
  screen.getByText(texts[ServerTextKey.USERNAME_SPACE_ERROR]);
  expect(updates()).toEqual([]);

  const taken = Object.values(live.backend.world.users).find(({ id }) => id !== live.userId)?.username ?? '';
  type(taken);
  submit();
  fireEvent.press(await waitFor(() => screen.getByText(`${taken}7`), patience));
  expect(screen.queryByText(`${taken}42`)).toBeNull();
  submit();
  await waitFor(() => screen.getByText('50 Tokens Earned!'), patience);
  expect(updates().at(-1)).toEqual({ newUsername: `${taken}7`, claimLastRound: true, claimReward: true });
});

test('a later change earns nothing; a symbol travels as its code', async () => {
  await open(1);
  screen.getByText(texts[ServerTextKey.FINAL_USERNAME_CHANGE_TXT]);
  type('golf⛳');
  submit();
  await waitFor(() => screen.getByText(texts[ServerTextKey.USERNAME_UPDATED]), patience);
  expect(updates()).toEqual([{ newUsername: 'golf26f3', claimLastRound: true, claimReward: false }]);
});

test.each([
  ['whose answer was lost', { abort: true }, true, 1],
  ['that did not arrive', { abort: true }, false, 2],
])('a change %s', async (_case, loss, keepEffect, requests) => {
  await open(1);
  live.backend.rules.add({ method: 'PUT', path: '/username$', ...loss, times: 1, keepEffect });
  type('NewBea');
  submit();
  if (!keepEffect) {
    await waitFor(() => screen.getByText(texts[ServerTextKey.ERROR_UPDATING_USERNAME]), patience);
    submit();
  }
  await waitFor(() => screen.getByText(texts[ServerTextKey.USERNAME_UPDATED]), patience);
  expect(updates()).toHaveLength(requests);
});

test('a name that an earlier try brought after all costs no second change', async () => {
  await open(0);
  const user = live.backend.world.users[live.userId];
  Object.assign(user ?? {}, { username: 'NewBea', hasSelectedUsername: true, usernameSetCount: 1 });
  type('NewBea');
  submit();
  await waitFor(() => screen.getByText('50 Tokens Earned!'), patience);
  expect(updates()).toEqual([]);
  expect(StorageHelper.getUser()?.usernameSetCount).toBe(1);
});

test('a refused name is no success, whatever the name was changed to elsewhere', async () => {
  await open(0);
  const user = live.backend.world.users[live.userId];
  if (user) user.username = 'ChosenElsewhere';
  live.backend.rules.add({
    method: 'PUT',
    path: '/username$',
    status: 400,
    body: { message: 'Not this one.' },
  });
  type('NewBea');
  submit();
  await waitFor(() => screen.getByText('Not this one.'), patience);
});
