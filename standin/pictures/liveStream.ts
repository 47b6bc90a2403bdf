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

/** A watch camera: a recorded clip that never ends, sent as fast as it happens. */
export function liveStream() {
  async function* play() {
    const clip = await readFile(join(__dirname, 'clips', 'live.flv'));
    yield clip.subarray(0, HEADER_BYTES);
    const startedAt = Date.now();
    for (let loopStart = 0, last = 0; ; loopStart = last + FRAME_MS) {
      for (let at = HEADER_BYTES; at < clip.length; ) {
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
      }
    }
  }
  return Readable.from(play(), { objectMode: false });
}
