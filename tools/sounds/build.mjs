// Makes the app's sounds:  node tools/sounds/build.mjs [name …]   (needs ffmpeg)
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { effects } from './effects.mjs';
import { music } from './music.mjs';
import { PACKET, RATE, reseed } from './synth.mjs';

const target = fileURLToPath(new URL('../../src/assets/sounds/', import.meta.url));
const wanted = process.argv.slice(2);
const scratch = mkdtempSync(join(tmpdir(), 'sounds-'));
mkdirSync(target, { recursive: true });

/** Decibels. Buttons stay below what happens in the game, and music below both. */
const LOUDNESS = { tab_click: -25, change_subtab: -25, opponent_found: -26, putt_light: -29 };
const EFFECT_LOUDNESS = -16;
const MUSIC_LOUDNESS = -21;
const RUN_UP_PACKETS = 8;

const ffmpeg = (...options) => execFileSync('ffmpeg', ['-nostdin', '-v', 'error', '-y', ...options]);
const encoder = (bitrate) => ['-c:a', 'aac', '-b:a', bitrate, '-bitexact'];

/** The packets of an ADTS stream; each tells its length in its header. */
function packetsOf(stream) {
  const packets = [];
  for (let at = 0; at < stream.length; ) {
    const length = ((stream[at + 3] & 3) << 11) | (stream[at + 4] << 3) | (stream[at + 5] >> 5);
    packets.push(stream.subarray(at, at + length));
    at += length;
  }
  return packets;
}

/**
 * Packets overlap, so a loop joins only if its first and last were made beside their neighbours: encode it with
 * a run-up, then cut that away. One packet stays before the beginning; the file tells players to skip it.
 */
function encodeLoop(recording, file) {
  const wav = join(scratch, 'loop.wav');
  const stream = join(scratch, 'loop.aac');
  writeFileSync(wav, recording.wav(MUSIC_LOUDNESS, { runUp: RUN_UP_PACKETS * PACKET }));
  ffmpeg('-i', wav, ...encoder('80k'), '-f', 'adts', stream);
  const count = recording.length / PACKET + 1;
  const packets = packetsOf(readFileSync(stream)).slice(RUN_UP_PACKETS, RUN_UP_PACKETS + count);
  writeFileSync(stream, Buffer.concat(packets));
  const skip = String(-PACKET / RATE);
  // The usual milliseconds would be too coarse for where the loop ends.
  const exact = [
    '-movie_timescale',
    String(RATE),
    '-output_ts_offset',
    skip,
    '-avoid_negative_ts',
    'disabled',
  ];
  ffmpeg('-i', stream, '-c', 'copy', '-bitexact', ...exact, file);
}

function encodeEffect(name, recording, file) {
  const wav = join(scratch, 'effect.wav');
  writeFileSync(wav, recording.wav(LOUDNESS[name] ?? EFFECT_LOUDNESS, { mono: true }));
  ffmpeg('-i', wav, ...encoder('64k'), '-movflags', '+faststart', file);
}

for (const [name, compose] of Object.entries({ ...effects, ...music })) {
  if (wanted.length && !wanted.includes(name)) continue;
  reseed();
  const file = join(target, `${name}.m4a`);
  if (name in music) encodeLoop(compose(), file);
  else encodeEffect(name, compose(), file);
  console.log(name.padEnd(24), `${(statSync(file).size / 1024).toFixed(0)} kB`);
}
rmSync(scratch, { recursive: true });
