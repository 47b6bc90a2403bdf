/*
 * Checks the milestone calculation with plain numbers and the badge card against a backend started
 * for the test. One backend serves all the card tests, so the badge put on in one request can be
 * read back from its world. The card reports through two mocks, one for closing and one for an
 * error text, which are cleared before each test.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import { startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { CosmeticInfoModal } from './CosmeticInfoModal';
import { milestoneProgress } from './milestoneProgress';

// With 3 of 10 the result is 3 / 10 * 100 = 30, while 15 of 10 would be 150 and is capped at 100.
// A goal of -1 or 0 gives 100 before any division, so 0 / 0 can't yield NaN.
test.each([
  ['on the way', { totalAmount: 3, nextMilestone: 10 }, 30],
  ['past it', { totalAmount: 15, nextMilestone: 10 }, 100],
  ['none left', { totalAmount: 3, nextMilestone: -1 }, 100],
  ['a goal of nothing', { totalAmount: 0, nextMilestone: 0 }, 100],
])('the way to the next milestone: %s', (_case, achievement, progress) => {
  expect(milestoneProgress(achievement)).toBe(progress);
});

describe('the card of a badge', () => {
  let live: Awaited<ReturnType<typeof startLiveBackend>>;
  beforeAll(async () => {
    live = await startLiveBackend();
    setUser({ id: live.userId });
  });
  afterAll(() => live.stop());

  const setIsVisible = jest.fn();
  const setError = jest.fn();
  // The given props are spread last, so they override the defaults. The number picks a badge by
  // its position in the world.
  const card = (badge: number, props: { selected?: boolean; userId?: string } = {}) => (
    <CosmeticInfoModal
      cosmeticType="badges"
      cosmeticId={Object.keys(live.backend.world.badges)[badge]}
      selected={false}
      isVisible
      setIsVisible={setIsVisible}
      setError={setError}
      userId={live.userId}
      {...props}
    />
  );
  const worn = () => live.backend.world.users[live.userId]?.userDisplay?.badge?.id;
  beforeEach(() => jest.clearAllMocks());

  test('puts the badge on and takes it off, then closes', async () => {
    const { rerender } = render(card(2));
    fireEvent.press(screen.getByText('Select'));
    await waitFor(() => expect(setIsVisible).toHaveBeenCalledWith(false));
    expect(worn()).toBe(Object.keys(live.backend.world.badges)[2]);
    rerender(card(2, { selected: true }));
    fireEvent.press(screen.getByText('Deselect'));
    await waitFor(() => expect(setIsVisible).toHaveBeenCalledTimes(2));
    expect(worn()).toBeUndefined();
  });

  test('that was left before its answer came closes no other card, but tells what failed', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    // The held answer lets the card change from badge 1 to badge 3 while the request for badge 1
    // is still open.
    live.backend.rules.add({ id: 'late', method: 'PUT', path: '/users/badge', status: 500, hold: true });
    const { rerender } = render(card(1));
    fireEvent.press(screen.getByText('Select'));
    rerender(card(3));
    await until(() => live.backend.rules.release('late').released);
    await waitFor(() => expect(setError).toHaveBeenCalledWith('Unable to select badge please try again!'));
    expect(setIsVisible).not.toHaveBeenCalled();
    jest.restoreAllMocks();
  });

  test("of another player's badge offers nothing", () => {
    render(card(0, { userId: 'somebody' }));
    expect(screen.queryByText('Select')).toBeNull();
  });
});
