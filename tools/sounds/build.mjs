// Makes the app's sounds:  node tools/sounds/build.mjs [name …]   (needs ffmpeg)
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { effects } from './effects.mjs';
import { music } from './music.mjs';
import { reseed } from './synth.mjs';

const target = fileURLToPath(new URL('../../src/assets/sounds/', import.meta.url));
const wanted = process.argv.slice(2);
const scratch = mkdtempSync(join(tmpdir(), 'sounds-'));
mkdirSync(target, { recursive: true });

/** Buttons stay below what happens in the game, and music below both. */
const PEAKS = { tab_click: 0.4, change_subtab: 0.35, opponent_found: 0.35, putt_light: 0.55, alert: 0.6 };

for (const [name, compose] of Object.entries({ ...effects, ...music })) {
  if (wanted.length && !wanted.includes(name)) continue;
  reseed();
  const isMusic = name in music;
  const wav = join(scratch, `${name}.wav`);
  const file = join(target, `${name}.m4a`);
  writeFileSync(wav, compose().wav(PEAKS[name] ?? (isMusic ? 0.5 : 0.75), !isMusic));
  // AAC in an MP4 container notes how much silence the encoder added, and players leave it out: loops join.
  const quality = isMusic ? '80k' : '64k';
  execFileSync('ffmpeg', [
    '-v',
    'error',
    '-y',
    '-i',
    wav,
    '-c:a',
    'aac',
    '-b:a',
    quality,
    '-bitexact',
    '-movflags',
    '+faststart',
    file,
  ]);
  console.log(name.padEnd(24), `${(statSync(file).size / 1024).toFixed(0)} kB`);
}
rmSync(scratch, { recursive: true });
