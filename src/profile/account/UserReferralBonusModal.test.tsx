import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { unreadNotificationsAtom, userTokensAtom } from '@/domain/atoms/user';
import { defaultServerText as texts } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { startLiveBackend } from '../../../test/liveBackend';
import { takesTaps } from '../../../test/takesTaps';
import { UserReferralBonusModal } from './UserReferralBonusModal';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };
const tokens = () => live.backend.world.dataStates[live.userId]?.userCurrency?.currentTotal ?? 0;

beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(); // refusals are logged
  live.backend.reset();
  const { notifications } = live.backend.world;
  const invite = (id: string, content: string, isRead = false) => {
    notifications[id] = { id, userId: live.userId, notificationType: 8, isRead, content };
  };
  invite('first', '{"RewardTokens":50}');
  invite('second', '{"RewardTokens":100}');
  invite('unreadable', '{broken');
  invite('without a number', '{}');
  invite('paid before', '{"RewardTokens":200}', true);
  act(() => setUser({ id: live.userId }));
  await act(() => fetchUnreadNotifications());
  render(<UserReferralBonusModal onClose={jest.fn()} />);
});
afterEach(() => jest.restoreAllMocks());

const claimButton = () => takesTaps(() => screen.getByRole('button', { name: 'Claim' }));

test('adds up what is unpaid, and pays it once', async () => {
  const before = tokens();
  screen.getByText('150 TOKENS');
  screen.getByText('for successfully inviting 4 new players to this game');
  const claim = await claimButton();
  fireEvent.press(claim);
  fireEvent.press(claim);
  await waitFor(() => screen.getByText('Claimed!'), patience);
  expect(tokens()).toBe(before + 150);
  expect(appStore.get(unreadNotificationsAtom)).toEqual([]);
  await waitFor(() => expect(appStore.get(userTokensAtom)).toBe(before + 150), patience);
});

const claimPath = { method: 'GET', path: 'claim-invite' };
const lostAnswer = { ...claimPath, abort: true, keepEffect: true };
test.each([
  ['a lost answer to a claim that was paid', [lostAnswer], 'Claimed!'],
  ['one that a gateway lost', [{ ...claimPath, status: 502, keepEffect: true }], 'Claimed!'],
  [
    'the same while the list cannot be asked for',
    [lostAnswer, { method: 'GET', path: 'notifications/unread', status: 500 }],
    texts[ServerTextKey.PRIZE_CLAIM_ERROR],
  ],
  ['a claim that never arrived', [{ ...claimPath, abort: true }], texts[ServerTextKey.PRIZE_CLAIM_ERROR]],
  ['a refusal', [{ ...claimPath, status: 400, body: { message: 'Not today.' } }], 'Not today.'],
])('%s', async (_case, rules, expected) => {
  for (const rule of rules) live.backend.rules.add(rule);
  fireEvent.press(await claimButton());
  await waitFor(() => screen.getByText(expected), patience);
});
