/** @jest-environment ./standin/test/nodeEnvironment.js */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { GreenPicture } from '../hole/HoleView';
import { greenOf } from '../round/greens';
import { bestPutt, rollBall } from '../round/putt';
import { WatchStreams } from './WatchStreams';

/** From the middle of the film, where no other shows the same. */
function partOf(scene: string) {
  // Twelve bytes from a quarter of the way into the file serve as the clip's fingerprint.
  const clip = readFileSync(join(__dirname, 'clips', `live-${scene}.flv`));
  return clip.subarray(clip.length / 4, clip.length / 4 + 12);
}

test.each([
  ['holed', 0],
  ['missed', 30],
])('a watch camera shows the next putt as it ends: %s', async (ends, tooFar) => {
  const layout = greenOf({ id: 'a0000000' }, 'Green');
  const { aim, minForce } = bestPutt(layout);
  const struck = (by: number) => ({ startedAt: 0, path: rollBall(layout, aim + by, minForce).path });
  // The last putt was over before anybody watched.
  const green: GreenPicture = { layout, aim, force: minForce, putt: struck(0) };
  const streams = new WatchStreams();
  const sent: Buffer[] = [];
  for await (const part of streams.open('camera', () => green)) {
    // Swapped only after the first part, when open has already noted the old putt as shown. A new
    // object is what makes it a new putt, since open compares by identity.
    if (!sent.length) green.putt = struck(tooFar);
    sent.push(part);
    // Searches everything sent so far, as the fingerprint may be split between two parts. Leaving
    // the loop also destroys the stream.
    if (Buffer.concat(sent).includes(partOf(ends))) break;
  }
  const other = ends === 'holed' ? 'missed' : 'holed';
  expect(Buffer.concat(sent).includes(partOf(other))).toBe(false);
});
