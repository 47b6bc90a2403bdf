/*
 * Runs the real choreography on fake timers and judges it by the status lines it shows. Before
 * each test a 390 by 844 stage without a head-to-head record begins its search, and shown collects
 * the status whenever it changes. The tests then bring news in an awkward order or undo a sequence
 * halfway.
 */
import { appStore } from '@/domain/atoms/appStore';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { type Choreography, createChoreography } from './Choreography';

const { MATCHMAKING_SELECTING_COURSES, MATCHMAKING_SELECTING_WHO_STARTS, MATCHMAKING_GET_READY } =
  ServerTextKey;

let show: Choreography;
let shown: (ServerTextKey | undefined)[];
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  jest.useFakeTimers();
  show = createChoreography({
    width: 390,
    height: 844,
    playSound: async () => {},
    hasHeadToHead: () => false,
  });
  shown = [];
  appStore.sub(show.stageAtom, () => {
    if (show.stage.status !== shown.at(-1)) shown.push(show.stage.status);
  });
  show.findOpponent();
});
afterEach(() => {
  show.stop();
  jest.useRealTimers();
});

test('every step waits for the one before, in whatever order the news comes', async () => {
  show.showCourses();
  show.showWhoStarts(true);
  await pass(10_000);
  expect(shown).toEqual([]);
  show.showOpponent();
  // The first call has begun the step, which stays in the queue while it plays, so this one is
  // dropped.
  show.showOpponent();
  await pass(10_000);
  expect(shown).toEqual([
    MATCHMAKING_SELECTING_COURSES,
    MATCHMAKING_SELECTING_WHO_STARTS,
    MATCHMAKING_GET_READY,
  ]);
  expect(show.stage).toMatchObject({ isGlowing: true, isFinished: true });
});

test('a return to the search drops what was to come, and the next opponent is shown from the start', async () => {
  show.showOpponent();
  show.showCourses();
  show.showWhoStarts(false);
  while (shown.at(-1) !== MATCHMAKING_SELECTING_WHO_STARTS) await pass(50);
  // The pause before it is shown who starts.
  await pass(1000);
  // The slide took 600 of the 1000 ms, so the timer of the pause is still running here.
  show.returnToFinding();
  await pass(10_000);
  expect(shown.slice(2)).toEqual([undefined]);
  expect(show.stage.isFinished).toBe(false);

  show.showOpponent();
  await pass(3000);
  expect(shown.at(-1)).toBe(MATCHMAKING_SELECTING_COURSES);
});

test('a closing sequence that is undone opens nothing', async () => {
  const open = jest.fn();
  show.moveToPlaying(open);
  await pass(500);
  // The fade needs 200 + 800 = 1000 ms before it opens the game; it is undone after 500.
  show.returnToFinding();
  await pass(5000);
  expect(open).not.toHaveBeenCalled();
  expect(show.values.backgroundOpacity.value).toBe(1);
  show.moveToPlaying(open);
  await pass(2000);
  expect(open).toHaveBeenCalledTimes(1);
});
