/*
 * Records two replays, one holed and one missed, by piping raw frames into an ffmpeg process.
 * record computes the putt once, then paints it at steps of 40 ms and writes each picture to the
 * encoder's input. The two runs are chained, so the second starts after the first encoder has
 * closed, and the process is killed after both.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { PuttResultTypeLocal } from '@/domain/LocalEnums';
import { GreenPainter } from '../hole/GreenPainter';
import { PICTURE } from '../hole/green';
import type { GreenPicture } from '../hole/HoleView';
import { greenOf } from '../round/greens';
import { bestPutt, rollBall } from '../round/putt';
import { guid } from '../world/guid';

// Records the clips that replays show: node --import tsx standin/pictures/recordReplays.ts (needs ffmpeg).

const FRAMES_PER_SECOND = 25;
const STROKE_AT_MS = 1_000;
const SHOWN_AFTER_MS = 1_500;

async function record(name: string, isHoled: boolean) {
  const layout = greenOf({ id: guid('replay'), holeNumber: 1 }, 'Replay');
  const { aim, minForce, maxForce } = bestPutt(layout);
  // Holed takes the middle of the two bounds, missed falls 8 short of the lower: bounds of 40 and
  // 60 give 50 and 32.
  const force = isHoled ? (minForce + maxForce) / 2 : minForce - 8;
  const { path } = rollBall(layout, aim, force);
  const restsAt = STROKE_AT_MS + (path.at(-1)?.atMs ?? 0);
  const size = `${PICTURE.width}x${PICTURE.height}`;
  const input = [
    '-f',
    'rawvideo',
    '-pix_fmt',
    'yuv420p',
    '-s',
    size,
    '-r',
    `${FRAMES_PER_SECOND}`,
    '-i',
    '-',
  ];
  const output = ['-c:v', 'libx264', '-profile:v', 'baseline', '-crf', '27', '-preset', 'veryslow'];
  const file = join(__dirname, 'replays', `${name}.mp4`);
  const encoder = spawn(
    'ffmpeg',
    ['-y', '-v', 'error', ...input, ...output, '-movflags', '+faststart', file],
    {
      stdio: ['pipe', 'inherit', 'inherit'],
    },
  );

  const painter = new GreenPainter();
  const start = Date.now();
  for (let atMs = 0; atMs < restsAt + SHOWN_AFTER_MS; atMs += 1_000 / FRAMES_PER_SECOND) {
    const picture: GreenPicture = {
      layout,
      playerName: 'You',
      aim,
      force,
      putt: { startedAt: start + STROKE_AT_MS, path },
      result:
        atMs > restsAt + 300
          ? { type: isHoled ? PuttResultTypeLocal.SwitchTriggered : PuttResultTypeLocal.Miss, points: 100 }
          : undefined,
    };
    const { data } = painter.paint(picture, start + atMs);
    // write returns false once the pipe's buffer is full; waiting for drain keeps unsent frames
    // from piling up in memory.
    if (!encoder.stdin.write(Buffer.from(data))) await once(encoder.stdin, 'drain');
  }
  // The end of input makes ffmpeg finish the file, and 'close' comes after it has exited.
  // Returning earlier would let the kill cut off the last clip.
  encoder.stdin.end();
  await once(encoder, 'close');
}

// The painter's native half does not survive an orderly exit.
void record('holed', true)
  .then(() => record('missed', false))
  .then(() => process.kill(process.pid, 'SIGKILL'));
