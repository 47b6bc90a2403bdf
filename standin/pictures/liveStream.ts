import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';

const HEADER_BYTES = 13;
const TAG_HEADER_BYTES = 11;
const FRAME_MS = 40;
/** Sent ahead, so that a player has something to buffer. */
const HEAD_START_MS = 500;

const VIDEO_TAG = 9;
const FRAMES = 1;

const hasFrame = (tag: Buffer) => tag[0] === VIDEO_TAG && tag[TAG_HEADER_BYTES + 1] === FRAMES;
const timeOf = (tag: Buffer) => tag.readUIntBE(4, 3) | ((tag[7] ?? 0) << 24);

function setTime(tag: Buffer, ms: number) {
  tag.writeUIntBE(ms & 0xffffff, 4, 3);
  tag[7] = (ms >>> 24) & 0xff;
}

export type Scene = 'aiming' | 'holed' | 'missed';

/** A watch camera: recorded clips without end, sent as fast as they happen. Aiming ends when another scene is due. */
export function liveStream(nextScene: () => Scene) {
  const read = (scene: Scene) => readFile(join(__dirname, 'clips', `live-${scene}.flv`));
  async function* play() {
    yield (await read('aiming')).subarray(0, HEADER_BYTES);
    const startedAt = Date.now();
    let scene: Scene = 'aiming';
    for (let loopStart = 0, last = 0; ; loopStart = last + FRAME_MS) {
      const clip = await read(scene);
      const isAiming = scene === 'aiming';
      scene = 'aiming';
      for (let at = HEADER_BYTES; at < clip.length && scene === 'aiming'; ) {
        // Each tag is followed by its length in four bytes.
        const end = at + TAG_HEADER_BYTES + clip.readUIntBE(at + 1, 3) + 4;
        const tag = Buffer.from(clip.subarray(at, end));
        at = end;
        // What describes the stream comes once, and its end never.
        if (!hasFrame(tag) && (loopStart || timeOf(tag))) continue;
        last = loopStart + timeOf(tag);
        setTime(tag, last);
        const early = last - HEAD_START_MS - (Date.now() - startedAt);
        if (early > 0) await wait(early);
        yield tag;
        if (isAiming) scene = nextScene();
      }
    }
  }
  return Readable.from(play(), { objectMode: false });
}
