import { join } from 'node:path';
import { PuttResultTypeLocal } from '@/domain/LocalEnums';
import { GreenPainter } from '../hole/GreenPainter';
import type { GreenPicture } from '../hole/HoleView';
import { greenOf } from '../round/greens';
import { bestPutt, rollBall } from '../round/putt';
import { guid } from '../world/guid';
import { encodeClip } from './encodeClip';
import { MOST_HOLES, replayClip } from './replayClip';

// Records the clips of replays and of watch cameras: node --import tsx standin/pictures/recordClips.ts

const FRAMES_PER_SECOND = 25;
const SHOWN_AFTER_MS = 2_000;
const { SwitchTriggered, Miss, OutOfBounds, TimedOut } = PuttResultTypeLocal;

type Putt = {
  green: string;
  playerName?: string;
  holeNumber: number;
  ends: PuttResultTypeLocal;
  aimsForMs: number;
};

const layoutOf = (title: string, { holeNumber, green }: Putt) =>
  greenOf({ id: guid(green), holeNumber }, title);

/** The film of one putt: what the camera sees so long after its start. */
function film(title: string, putt: Putt) {
  const layout = layoutOf(title, putt);
  const best = bestPutt(layout);
  const forces: Partial<Record<PuttResultTypeLocal, number>> = {
    [SwitchTriggered]: (best.minForce + best.maxForce) / 2,
    [OutOfBounds]: 100,
  };
  const force = forces[putt.ends] ?? best.minForce - 8;
  const path = putt.ends === TimedOut ? [] : rollBall(layout, best.aim, force).path;
  const restsAt = putt.aimsForMs + (path.at(-1)?.atMs ?? 0);
  return {
    lengthMs: restsAt + SHOWN_AFTER_MS,
    look(atMs: number, startedAt: number): GreenPicture {
      const aimed = Math.min(1, (1.3 * atMs) / putt.aimsForMs);
      return {
        layout,
        playerName: putt.playerName,
        aim: best.aim * aimed,
        force: force * aimed,
        putt:
          path.length && atMs >= putt.aimsForMs - 500
            ? { startedAt: startedAt + putt.aimsForMs, path }
            : undefined,
        result: atMs > restsAt + 300 ? { type: putt.ends, points: 0 } : undefined,
      };
    },
  };
}

function* frames(title: string, putts: Putt[]) {
  const painter = new GreenPainter();
  let startedAt = Date.now();
  for (const { lengthMs, look } of putts.map((putt) => film(title, putt))) {
    for (let atMs = 0; atMs < lengthMs; atMs += 1_000 / FRAMES_PER_SECOND)
      yield painter.paint(look(atMs, startedAt), startedAt + atMs);
    startedAt += lengthMs;
  }
}

const record = (file: string, title: string, putts: Putt[]) =>
  encodeClip(join(__dirname, file), frames(title, putts), { framesPerSecond: FRAMES_PER_SECOND });

async function main() {
  for (let holeNumber = 1; holeNumber <= MOST_HOLES; holeNumber++) {
    for (const ends of [SwitchTriggered, Miss, OutOfBounds, TimedOut]) {
      // Anybody's putt: the board says "Ready to putt".
      const putt = {
        green: `Replay ${holeNumber}`,
        playerName: 'Ready',
        holeNumber,
        ends,
        aimsForMs: 1_000,
      };
      await record(replayClip(holeNumber, ends), 'Replay', [putt]);
    }
  }
  await record('clips/live.flv', 'Live', [
    { green: 'Putterfly', holeNumber: 1, ends: Miss, aimsForMs: 5_000 },
    { green: 'LuckyLie', holeNumber: 2, ends: SwitchTriggered, aimsForMs: 6_000 },
    { green: 'HoleInJuan', holeNumber: 3, ends: SwitchTriggered, aimsForMs: 4_000 },
  ]);
  // The painter's native half does not survive an orderly exit.
  process.kill(process.pid, 'SIGKILL');
}

void main();
