/*
 * Runs the whole test suite, from formatting to the native projects, and times each step. The
 * first steps run one after another, and a failure there ends the process at once. After the
 * browser client is built, the browser tests run beside the chain of phone checks. Failures of
 * these two are gathered, so one doesn't hide the other.
 */
import { spawn } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { checkNativeProjects } from './nativeProjects.mjs';
import { bin, buildWeb, exportArgs, exportEnv, findChromium, install, root, run } from './setup.mjs';

const began = Date.now();
const since = (from) => `${((Date.now() - from) / 1000).toFixed(0)} s`;

/**
 * Only for work that is done when it returns: a promise would be timed at its start.
 */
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
    // `close` comes after both output streams have ended, so no output is missing; `exit` may come
    // earlier.
    child.on('close', (code) => {
      console.log(`\n— ${title}\n${Buffer.concat(output)}  ${since(from)}`);
      if (code === 0) resolve();
      else reject(new Error(`${title}: failed`));
    });
  });
}

/** A test file's console shows only if the file failed. */
const quiet = ['--reporters=./test/reporter.js', '--reporters=summary'];

install();
// Set on this process, so that the programs started below inherit it.
process.env.CHROMIUM_PATH = findChromium();

step('Formatting and lint', () => run(bin('biome'), ['check', '--error-on-warnings']));
step('Borders between folders', () => run(process.execPath, ['scripts/borders.mjs']));
step('Types', () => run(bin('tsc'), ['--noEmit']));
step('Unit and component tests', () => run(bin('jest'), quiet));
step('Browser client', buildWeb);

const browserArgs = ['--config', 'test/browser/jest.config.mjs', ...quiet];
const browserTests = stepAside('Browser tests', bin('jest'), browserArgs);
/**
 * Started at once but awaited only below. Within it, the first failure skips the remaining phone
 * checks.
 */
const phones = (async () => {
  for (const platform of ['android', 'ios']) {
    await stepAside(`Bundle for ${platform}`, bin('expo'), exportArgs(platform), { env: exportEnv });
    checkFetch(platform);
  }
  for (const [phone, args] of Object.entries({ 'an Android phone': [], 'an iPhone': ['--ios'] }))
    await stepAside(`A purchase and a round on ${phone}`, bin('tsx'), ['test/phone/play.ts', ...args]);
  step('Native projects', checkNativeProjects);
})();
/**
 * A fulfilled result has no `reason` and adds nothing; a rejected one adds its error.
 */
const failures = (await Promise.allSettled([browserTests, phones])).flatMap(({ reason }) => reason ?? []);
for (const { message } of failures) console.error(message);
if (failures.length) process.exit(1);

console.log(`\nAll passed in ${((Date.now() - began) / 60_000).toFixed(1)} minutes.`);

/** The toolkit's own `fetch` takes half an answer for a whole one; metro.config.js keeps it out. */
function checkFetch(platform) {
  // For Android this is `dist/android/_expo/static/js/android`, below the output folder that
  // `exportArgs` sets.
  const folder = join(root, 'dist', platform, '_expo/static/js', platform);
  for (const file of readdirSync(folder))
    if (readFileSync(join(folder, file)).includes('expo/fetch expected'))
      throw new Error(`The bundle for ${platform} replaces the ordinary fetch`);
}
