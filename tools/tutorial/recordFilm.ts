import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { PuttResultTypeLocal } from '@/domain/LocalEnums';
import { GreenPainter } from '../../standin/hole/GreenPainter';
import type { GreenPicture } from '../../standin/hole/HoleView';
import { encodeClip } from '../../standin/pictures/encodeClip';
import { bestPutt, rollBall } from '../../standin/round/putt';

// Records the film of the first round's tutorial: node --import tsx tools/tutorial/recordFilm.ts
// The player's hold of a control runs it on, so each of its steps must end exactly when the tutorial expects.

const AIMED_MS = 2_050;
const POWERED_MS = 3_800;
/** Reports of the film's place come late, and until the player taps the ball nothing may have moved. */
const SWING_MS = POWERED_MS + 150;
const HIT_MS = SWING_MS + 450;
/** The cheering begins a second after the last step, on a picture that then stands still. */
const HOLED_MS = 5_500;
const END_MS = 7_000;
/** When the film begins, by the painter's clock. */
const BEGIN = 10_000;
/** All steps end on a frame. */
const FRAMES_PER_SECOND = 60;

const layout = {
  holeId: 'first-round',
  holeNumber: 1,
  courseName: 'Your first round',
  tee: { x: 0.5, y: 0.73056 },
  cup: { x: 0.635, y: 0.3 },
  slope: 0,
};
const { aim, minForce, maxForce } = bestPutt(layout);
const force = (minForce + maxForce) / 2;
const roll = rollBall(layout, aim, force).path;
const rollsMs = roll.at(-1)?.atMs ?? 1;
const path = roll.map((point) => ({ ...point, atMs: (point.atMs / rollsMs) * (HOLED_MS - HIT_MS) }));

const progress = (from: number, to: number, atMs: number) =>
  Math.min(1, Math.max(0, (atMs - from) / (to - from)));

const look = (atMs: number): GreenPicture => ({
  layout,
  playerName: 'You',
  aim: aim * progress(0, AIMED_MS - 100, atMs),
  force: force * progress(AIMED_MS, POWERED_MS - 100, atMs),
  putt: atMs >= SWING_MS ? { startedAt: BEGIN + HIT_MS, path } : undefined,
  result: atMs >= HOLED_MS ? { type: PuttResultTypeLocal.SwitchTriggered, points: 100 } : undefined,
});

function* frames() {
  const painter = new GreenPainter();
  // The first ball has come to rest before the film begins.
  for (let now = 0; now < BEGIN; now += 100) painter.paint(look(0), now);
  for (let frame = 0; frame <= (END_MS / 1_000) * FRAMES_PER_SECOND; frame++) {
    const atMs = (frame / FRAMES_PER_SECOND) * 1_000;
    yield painter.paint(look(atMs), BEGIN + atMs);
  }
}

async function main() {
  const folder = join(__dirname, '../../standin/pictures/tutorials');
  mkdirSync(folder, { recursive: true });
  const options = { framesPerSecond: FRAMES_PER_SECOND, keyframeEvery: 6 };
  await encodeClip(join(folder, 'play_tutorial.mp4'), frames(), options);
  // The painter's native half does not survive an orderly exit.
  process.kill(process.pid, 'SIGKILL');
}

void main();
