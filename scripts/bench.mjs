import { readdirSync, readFileSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { register } from 'tsx/cjs/api';
import { benchCrowd } from './bench/crowd.mjs';
import { benchOpening } from './bench/opening.mjs';
import { benchRound } from './bench/round.mjs';
import { benchScrolling } from './bench/scrolling.mjs';
import { benchVideo } from './bench/video.mjs';
import { bin, buildWeb, exportFor, findChromium, install, root, run } from './setup.mjs';

install();
process.env.CHROMIUM_PATH = findChromium();
// The result is all that goes to the standard output.
const quiet = { stdio: ['ignore', 2, 2] };
buildWeb(quiet);
for (const platform of ['android', 'ios']) exportFor(platform, quiet);

register();
const { signedInAs, startWorld } = createRequire(import.meta.url)('../test/browser/harness.ts');
const world = await startWorld();
const empty = await serveApp('empty');
const plainList = await serveApp('plainList');
try {
  const result = {
    bundleBytes: Object.fromEntries(
      ['android', 'ios', 'web'].map((platform) => [platform, codeSize(join(root, 'dist', platform))]),
    ),
    openingMs: await benchOpening(world, `${empty.url}/`, signedInAs(await world.player())),
    scrollingFramesPerSecond: await benchScrolling(world, plainList.url),
    video: await benchVideo(world.browser, world.url),
    round: await benchRound(world),
    crowd: await benchCrowd(world),
  };
  console.log(JSON.stringify(result, null, 2));
} finally {
  empty.close();
  plainList.close();
  await world.stop();
}

function codeSize(folder) {
  return readdirSync(folder, { recursive: true })
    .filter((name) => /\.(js|hbc)$/.test(name))
    .reduce((sum, name) => sum + statSync(join(folder, name)).size, 0);
}

/** An app of the same toolkit to compare with, served like the client. */
async function serveApp(name) {
  const bundle = join(root, `.cache/${name}.js`);
  const options = ['--platform', 'web', '--dev', 'false', '--minify', 'true'];
  run(
    bin('expo'),
    ['export:embed', ...options, '--entry-file', `scripts/bench/${name}.tsx`, '--bundle-output', bundle],
    quiet,
  );
  const script = readFileSync(bundle);
  const server = createServer((request, response) => {
    const isScript = request.url === '/app.js';
    response.setHeader('Content-Type', isScript ? 'text/javascript' : 'text/html');
    response.end(isScript ? script : '<div id="root"></div><script src="/app.js"></script>');
  });
  await new Promise((done) => server.listen(0, '127.0.0.1', done));
  return Object.assign(server, { url: `http://127.0.0.1:${server.address().port}` });
}
