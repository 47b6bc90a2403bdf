/*
 * Paints films of putts frame by frame and encodes them as clips for replays and watch cameras.
 * film works out one putt and returns a look function, frames runs through the films on one clock
 * with one painter, and record hands that generator to encodeClip. The recordings are awaited one
 * after another, and the process is killed once the last is done.
 */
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

/** What the camera sees so long after the film's start. */
type Film = { lengthMs: number; look(atMs: number, startedAt: number): GreenPicture };

function film(title: string, putt: Putt): Film {
  const layout = layoutOf(title, putt);
  const best = bestPutt(layout);
  const forces: Partial<Record<PuttResultTypeLocal, number>> = {
    [SwitchTriggered]: (best.minForce + best.maxForce) / 2,
    [OutOfBounds]: 100,
  };
  // Miss and TimedOut have no entry of their own and get 8 less than minForce.
  const force = forces[putt.ends] ?? best.minForce - 8;
  const path = putt.ends === TimedOut ? [] : rollBall(layout, best.aim, force).path;
  // A timed-out putt has no path, so it rests when aiming ends: with aimsForMs at 1000 the film
  // lasts 3000 ms.
  const restsAt = putt.aimsForMs + (path.at(-1)?.atMs ?? 0);
  return {
    lengthMs: restsAt + SHOWN_AFTER_MS,
    look(atMs, startedAt) {
      // Aiming is complete after 1/1.3 of its time, about 769 of 1000 ms, and then holds still
      // until the stroke.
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

/** For the watch cameras a green where straight ahead is right: the robot looks there when each film begins and ends. */
const LIVE = { green: 'HoleInJuan', holeNumber: 1, aimsForMs: 500 };
const AIMS_FOR_MS = 2_000;
const AIMS_PAST_CUP = 5;

/**
 * A full sine wave starts and ends at 0, with 5 at 500 ms and -5 at 1500 ms, so the clip can be
 * repeated without a jump.
 */
const aiming: Film = {
  lengthMs: AIMS_FOR_MS,
  look: (atMs) => ({
    layout: layoutOf('Live', { ...LIVE, ends: TimedOut }),
    aim: AIMS_PAST_CUP * Math.sin((2 * Math.PI * atMs) / AIMS_FOR_MS),
    force: 0,
  }),
};

function* frames(films: Film[]) {
  const painter = new GreenPainter();
  let startedAt = Date.now();
  for (const { lengthMs, look } of films) {
    for (let atMs = 0; atMs < lengthMs; atMs += 1_000 / FRAMES_PER_SECOND)
      yield painter.paint(look(atMs, startedAt), startedAt + atMs);
    // The next film's clock starts where this one's ends, so the times given to the painter do not
    // run backwards.
    startedAt += lengthMs;
  }
}

const record = (file: string, ...films: Film[]) =>
  encodeClip(join(__dirname, file), frames(films), { framesPerSecond: FRAMES_PER_SECOND });

async function main() {
  for (let holeNumber = 1; holeNumber <= MOST_HOLES; holeNumber++) {
    // Four holes by four endings make 16 clips; the timed-out ones are filed under 'no-putt'.
    for (const ends of [SwitchTriggered, Miss, OutOfBounds, TimedOut]) {
      // Anybody's putt: the board says "Ready to putt".
      const putt = {
        green: `Replay ${holeNumber}`,
        playerName: 'Ready',
        holeNumber,
        ends,
        aimsForMs: 1_000,
      };
      await record(replayClip(holeNumber, ends), film('Replay', putt));
    }
  }
  await record('clips/live-aiming.flv', aiming);
  // With the aiming film appended, this clip and the next end looking straight ahead, just as the
  // aiming clip begins.
  await record('clips/live-holed.flv', film('Live', { ...LIVE, ends: SwitchTriggered }), aiming);
  await record('clips/live-missed.flv', film('Live', { ...LIVE, ends: Miss }), aiming);
  // The painter's native half does not survive an orderly exit.
  process.kill(process.pid, 'SIGKILL');
}

void main();
