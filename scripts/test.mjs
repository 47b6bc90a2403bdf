import { cpSync, mkdtempSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { bin, buildWeb, exportFor, findChromium, install, root, run } from './setup.mjs';

const began = Date.now();
function step(title, work) {
  console.log(`\n— ${title}`);
  const from = Date.now();
  const result = work();
  console.log(`  ${((Date.now() - from) / 1000).toFixed(0)} s`);
  return result;
}

install();
const chromium = findChromium();

step('Formatting, lint, borders between folders', () => run(bin('biome'), ['check', '--error-on-warnings']));
step('Types', () => run(bin('tsc'), ['--noEmit']));
step('Unit and component tests', () => run(bin('jest'), []));
step('Browser client', buildWeb);
step('Browser tests', () =>
  run(bin('jest'), ['--config', 'test/browser/jest.config.js'], { env: { CHROMIUM_PATH: chromium } }),
);
for (const platform of ['android', 'ios']) step(`Bundle for ${platform}`, () => exportFor(platform));
step('Native projects', generateNativeProjects);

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
