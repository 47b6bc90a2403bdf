/*
 * Plays simulated putts frame by frame through the ball's animation and checks that it starts at
 * rest, moves without jumps and ends where the outcome demands. The round's own simulation
 * supplies path and outcome, so both sides are tested against each other.
 */
import { PuttResultTypeLocal } from '@/domain/LocalEnums';
import { greenOf } from '../round/greens';
import { bestPutt, rollBall as rolls } from '../round/putt';
import { PICTURE, seen, turnOf } from './green';
import { rollBall } from './rollingBall';

const SWING_MS = 500;
const FRAME_MS = 33;
const layout = greenOf({ id: '27744318-cdb6-4b58-a7e9-22bc432b9304' }, 'Green');
const { aim: best, minForce, maxForce } = bestPutt(layout);
const type = {
  holed: PuttResultTypeLocal.SwitchTriggered,
  missed: PuttResultTypeLocal.Miss,
  outOfBounds: PuttResultTypeLocal.OutOfBounds,
};

// Forces near the cup are taken relative to bestPutt.
test.each([
  ['holed', 'softly', best, minForce],
  ['holed', 'firmly', best, maxForce],
  ['missed', 'before the cup', best, minForce - 8],
  ['missed', 'by a robot turned far', 90, 15],
  ['outOfBounds', 'at the far end', best, 100],
  ['outOfBounds', 'at the side', -90, 80],
] as const)(
  'a ball that is %s %s lies on the tee until it is struck, and never jumps',
  (ends, _how, aim, force) => {
    const { path, outcome } = rolls(layout, aim, force);
    // Makes sure the chosen aim and force still produce the ending that the case is about.
    expect(outcome).toBe(ends);
    const picture = {
      layout,
      aim,
      force,
      putt: { startedAt: 0, path },
      result: { type: type[ends], points: 0 },
    };
    const turn = turnOf(aim);
    const look = (atMs: number) => rollBall(picture, turn, atMs);

    let last = { ...layout.tee, depth: 0 };
    let atMs = -SWING_MS;
    // Starts before the path does, to cover the swing, and runs until the view returns no ball.
    for (let ball = look(atMs); ball; ball = look(atMs)) {
      if (atMs <= 0) expect(ball).toMatchObject({ ...layout.tee, depth: 0, rolledPx: 0 });
      const stepPx = Math.hypot((ball.x - last.x) * PICTURE.width, (ball.y - last.y) * PICTURE.height);
      expect(stepPx).toBeLessThan(25);
      last = ball;
      atMs += FRAME_MS;
    }
    // Catches a ball that vanishes before its path is over.
    expect(atMs).toBeGreaterThan(path.at(-1)?.atMs ?? 0);
    // It has sunk, fallen, or gone under the robot, which looks up the picture.
    const { x, y } = seen(layout, last, turn);
    // One frame is at most 0.15 of a drop or fall, so the last depth seen should be about 0.85 or
    // more.
    if (ends !== 'missed') expect(last.depth).toBeGreaterThan(0.7);
    else expect([Math.round(100 * x), y > layout.tee.y + 0.12]).toEqual([50, true]);
  },
);
