import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  copyFileSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { createRequire } from 'node:module';
import { delimiter, dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

// Many images set it for their servers, but without the tools nothing is built, and React can't be tested.
if (process.env.NODE_ENV === 'production') delete process.env.NODE_ENV;

export const root = dirname(dirname(fileURLToPath(import.meta.url)));
const cache = join(root, '.cache');

export function fail(message) {
  console.error(message);
  process.exit(1);
}

/** Runs a program to its end and shows its output; a failure ends this process too. */
export function run(program, args, { env, ...options } = {}) {
  const result = spawnSync(program, args, {
    cwd: root,
    stdio: 'inherit',
    env: { ...process.env, ...env },
    ...options,
  });
  if (result.error) fail(`${program} could not be started: ${result.error.message}`);
  if (result.status !== 0) process.exit(result.status ?? 1);
}

export const bin = (name) => join(root, 'node_modules', '.bin', name);

function digest(paths) {
  const hash = createHash('sha256');
  const add = (path) => {
    const full = join(root, path);
    if (!existsSync(full)) return;
    if (statSync(full).isDirectory()) {
      for (const name of readdirSync(full).sort()) add(join(path, name));
    } else {
      hash.update(`${path}\0`).update(readFileSync(full));
    }
  };
  paths.forEach(add);
  return hash.digest('hex');
}

/** Does `work` only if one of `inputs` or the settings changed since it last succeeded, or `product` is gone. */
function once(name, { inputs, settings = '', product }, work) {
  const stamp = join(cache, `${name}.stamp`);
  const now = digest(inputs) + settings;
  if (existsSync(join(root, product)) && existsSync(stamp) && readFileSync(stamp, 'utf8') === now) return;
  work();
  mkdirSync(cache, { recursive: true });
  writeFileSync(stamp, now);
}

export function install() {
  if (process.versions.node.localeCompare('20.19.4', 'en', { numeric: true }) < 0)
    fail(`Node.js 20.19.4 or newer is needed; this is ${process.version}.`);
  once('install', { inputs: ['package-lock.json'], product: 'node_modules' }, () => {
    console.log('Installing packages (about a minute) …');
    run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
      shell: process.platform === 'win32',
    });
  });
  // The browser loads the canvas library's compiled half from the page's own address.
  // Copied each time: both halves must be of one version.
  const wasm = 'node_modules/canvaskit-wasm/bin/full/canvaskit.wasm';
  copyFileSync(join(root, wasm), join(root, 'public/canvaskit.wasm'));
  copyFileSync(join(root, 'src/assets/app/splash.png'), join(root, 'public/splash.png'));
}

/** The browser client for the stand-in backend, in dist/web. */
export function buildWeb(options) {
  const settings = Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort()
    .join();
  const inputs = [
    'src',
    'standin/gallery',
    'public',
    'index.ts',
    'index.web.ts',
    'app.config.ts',
    'metro.config.js',
    'package-lock.json',
  ];
  once('web', { inputs, settings, product: 'dist/web/index.html' }, () => {
    console.error('Building the browser client …');
    exportFor('web', { ...options, env: { EXPO_PUBLIC_STANDIN: '1' } });
  });
}

export const exportArgs = (platform) => [
  ...['export', '-p', platform, '--output-dir', `dist/${platform}`],
  // The compiler of the phones' engine doesn't exist for Linux on ARM.
  ...(process.platform === 'linux' && process.arch !== 'x64' ? ['--no-bytecode'] : []),
];
// `.env` holds the settings of the shops' apps, and its backend is none for tests.
export const exportEnv = { EXPO_NO_DOTENV: '1', EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1', CI: '1' };

export const exportFor = (platform, { env, ...options } = {}) =>
  run(bin('expo'), exportArgs(platform), { env: { ...exportEnv, ...env }, ...options });

/** Some only say where the browser is, or lack the system's libraries. */
const starts = (browser) => spawnSync(resolve(browser), ['--version']).status === 0;

function onPath(names) {
  for (const folder of (process.env.PATH ?? '').split(delimiter))
    for (const name of names) if (starts(join(folder, name))) return join(folder, name);
}

/** The Chromium that browser tests drive: CHROMIUM_PATH, one on PATH, Debian's package, or a download. */
export function findChromium() {
  // The one without windows starts three times as fast.
  const names = [
    'chromium-headless-shell',
    'chromium',
    'chromium-browser',
    'google-chrome',
    'google-chrome-stable',
    'chrome',
  ];
  const set = process.env.CHROMIUM_PATH;
  if (set) return starts(set) ? set : fail(`CHROMIUM_PATH names ${set}, which does not start.`);
  const found = onPath(names);
  if (found) return found;
  const download = ['install', '--no-shell', 'chromium'];
  const downloaded = createRequire(import.meta.url)('playwright-core').chromium.executablePath();
  if (process.getuid?.() === 0 && existsSync('/etc/debian_version') && !starts(downloaded)) {
    console.log('Installing Chromium from the system’s packages …');
    process.env.DEBIAN_FRONTEND = 'noninteractive';
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'inherit' });
    spawnSync('apt-get', ['install', '-y', '-qq', 'chromium-headless-shell'], {
      stdio: ['ignore', 'ignore', 'inherit'],
    });
    const installed = onPath(names);
    if (installed) return installed;
    // Ubuntu has no such package, and its containers lack the browser's libraries.
    download.push('--with-deps');
  }
  if (spawnSync(bin('playwright-core'), download, { stdio: 'inherit' }).status !== 0)
    fail('The browser tests need Chromium: install it, or set CHROMIUM_PATH to the browser to use.');
  if (!starts(downloaded))
    fail('Chromium can’t start here. This helps: npx playwright-core install-deps chromium');
  return downloaded;
}
