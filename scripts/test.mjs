import { spawn } from 'node:child_process';
import { cpSync, mkdtempSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { bin, buildWeb, exportArgs, exportEnv, findChromium, install, root, run } from './setup.mjs';

const began = Date.now();
const since = (from) => `${((Date.now() - from) / 1000).toFixed(0)} s`;

function step(title, work) {
  console.log(`\n— ${title}`);
  const from = Date.now();
  const result = work();
  console.log(`  ${since(from)}`);
  return result;
}

/** Runs beside other work, so its output comes in one piece at its end. */
function stepAside(title, program, args, options = {}) {
  const from = Date.now();
  const child = spawn(program, args, { cwd: root, ...options, env: { ...process.env, ...options.env } });
  const output = [];
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (chunk) => output.push(chunk));
  return new Promise((resolve, reject) => {
    child.on('error', reject);
    child.on('close', (code) => {
      console.log(`\n— ${title}\n${Buffer.concat(output)}  ${since(from)}`);
      if (code === 0) resolve();
      else reject(new Error(`${title}: failed`));
    });
  });
}

install();
const chromium = findChromium();

step('Formatting and lint', () => run(bin('biome'), ['check', '--error-on-warnings']));
step('Borders between folders', () => run(process.execPath, ['scripts/borders.mjs']));
step('Types', () => run(bin('tsc'), ['--noEmit']));
step('Unit and component tests', () => run(bin('jest'), []));
step('Browser client', buildWeb);

const browserTests = stepAside('Browser tests', bin('jest'), ['--config', 'test/browser/jest.config.js'], {
  env: { CHROMIUM_PATH: chromium },
});
const phones = (async () => {
  for (const platform of ['android', 'ios'])
    await stepAside(`Bundle for ${platform}`, bin('expo'), exportArgs(platform), { env: exportEnv });
  step('Native projects', generateNativeProjects);
})();
const failures = (await Promise.allSettled([browserTests, phones])).flatMap(({ reason }) => reason ?? []);
for (const { message } of failures) console.error(message);
if (failures.length) process.exit(1);

console.log(`\nAll passed in ${((Date.now() - began) / 60_000).toFixed(1)} minutes.`);

/** Generates both native projects from a copy, since the generator also rewrites the package's scripts. */
function generateNativeProjects() {
  const copy = mkdtempSync(join(tmpdir(), 'native-'));
  try {
    for (const path of ['package.json', 'app.config.ts', 'config', 'plugins', 'src/assets/app'])
      cpSync(join(root, path), join(copy, path), { recursive: true });
    symlinkSync(join(root, 'node_modules'), join(copy, 'node_modules'), 'junction');
    const env = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_GIT_STATUS: '1', CI: '1' };
    for (const platform of ['android', 'ios'])
      run(bin('expo'), ['prebuild', '--no-install', '-p', platform], { cwd: copy, env });
  } finally {
    rmSync(copy, { recursive: true, force: true });
  }
}
