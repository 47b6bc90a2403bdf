/*
 * Plays the gain of a round on the level screen against a live test backend and follows it through
 * the texts a player would read. Each case renders the page while it is not active; the first two
 * then turn to it, which sets the bar in motion. The backend is started once for all cases, while
 * spies are restored after each.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ProgressionResult } from '@/domain/records/round';
import { startLiveBackend } from '../../test/liveBackend';
import { LevelScreen } from './LevelScreen';

/**
 * Longer than the library's default wait, as the texts appear only after animations and requests
 * have run.
 */
const patience = { timeout: 20_000 };

describe('the gain of a round', () => {
  let live: Awaited<ReturnType<typeof startLiveBackend>>;
  beforeAll(async () => {
    live = await startLiveBackend();
  });
  afterAll(() => live.stop());
  afterEach(() => jest.restoreAllMocks());

  const show = (progressionResult: ProgressionResult) => {
    const onUserProgression = jest.fn();
    const page = (isActive: boolean) => (
      <LevelScreen
        isActive={isActive}
        progressionResult={progressionResult}
        shouldRenderTutorial={false}
        onComplete={() => {}}
        onUserProgression={onUserProgression}
      />
    );
    render(page(false));
    const layout = { x: 0, y: 0, width: 100, height: 20 };
    // Nothing is laid out in the test renderer, so the sizes are sent by hand. Only host elements,
    // whose type is a string, are taken; their wrapping components may carry the same handler.
    for (const element of screen.root.findAll((one) => typeof one.type === 'string' && one.props.onLayout))
      fireEvent(element, 'layout', { nativeEvent: { layout } });
    return { onUserProgression, turnToPage: () => screen.rerender(page(true)) };
  };
  // The bar covers the distance between both totals, 5 - 2 = 3 makes. A previous total of 2 thus
  // reads 0/3, and one more make 1/3.
  const levels = {
    currentLevel: { levelNumber: 2, totalXPNeeded: 2 },
    nextLevel: { levelNumber: 3, totalXPNeeded: 5, prizes: [{ name: '10 Tokens' }] },
  };

  test('rolls into the bar once the player looks', async () => {
    const { turnToPage } = show({ ...levels, previousTotalXP: 2, gainedXP: 1 });
    expect(screen.getByText('+ 1 Hole Made!')).toBeTruthy();
    expect(screen.getByText('0/3 Makes')).toBeTruthy();
    turnToPage();
    await screen.findByText('1/3 Makes', undefined, patience);
  });

  // 4 + 2 = 6 fills the bar at 5 and leaves 1 for the next level. Its bar has 4 makes, a number
  // that the props do not hold.
  test('goes through a new level, whose prize boxes open after it', async () => {
    const { turnToPage, onUserProgression } = show({
      ...levels,
      previousTotalXP: 4,
      gainedXP: 2,
      hasAdvancedLevel: true,
    });
    turnToPage();
    await screen.findByText('3/3 Makes', undefined, patience);
    await screen.findByText('Level Up Reward!', undefined, patience);
    expect(onUserProgression).not.toHaveBeenCalled();
    await screen.findByText('1/4 Makes', undefined, patience);
    // Waits for the callback itself: the promise resolves when the screen calls it, and act
    // applies the state updates made meanwhile.
    await act(() => new Promise((done) => onUserProgression.mockImplementation(() => done(undefined))));
    expect(onUserProgression).toHaveBeenCalledTimes(1);
  });

  test('is not played without the level that the bar leads to', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    // Fails the request for the levels once. The message has to appear without the page being
    // turned to.
    live.backend.rules.add({ method: 'GET', path: '/progression-levels/range', times: 1, status: 500 });
    show({ ...levels, previousTotalXP: 4, gainedXP: 2, hasAdvancedLevel: true });
    await screen.findByText(/XP was successfully awarded/, undefined, patience);
  });
});
