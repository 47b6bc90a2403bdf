import { spawn } from 'node:child_process';
import { createInterface } from 'node:readline';
import { chromium } from 'playwright-core';
import { benchVideo } from './bench/video.mjs';
import { bin, findChromium, install, root } from './setup.mjs';

install();
const standin = spawn(process.execPath, [bin('tsx'), 'standin/main.ts', '--port', '0'], {
  cwd: root,
  stdio: ['ignore', 'pipe', 'inherit'],
});
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--autoplay-policy=no-user-gesture-required'],
});
try {
  for await (const line of createInterface({ input: standin.stdout })) {
    const url = /^ready (\S+)$/.exec(line)?.[1];
    if (!url) continue;
    const video = await benchVideo(browser, url);
    console.log(
      `Live video, from joining to the first frame   ${video.firstFrameMs.toFixed(0)} ms   (aim: 500)`,
    );
    console.log(`Live video, from the green to the screen      ${video.delayMs.toFixed(0)} ms   (aim: 100)`);
    console.log(`Live video, frames a second                   ${video.framesPerSecond.toFixed(0)}`);
    break;
  }
} finally {
  await browser.close();
  standin.kill('SIGTERM');
}
