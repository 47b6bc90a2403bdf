import { build } from 'esbuild';
import type { Browser } from 'playwright-core';

/** The client's live video alone, without the screens around it: quick to build and with nothing else to wait for. */
async function bundle() {
  const { outputFiles } = await build({
    entryPoints: ['standin/hole/watch/WatchPage.tsx'],
    bundle: true,
    write: false,
    jsx: 'automatic',
    alias: { 'react-native': 'react-native-web' },
    mainFields: ['browser', 'module', 'main'],
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js', '.json'],
    define: {
      'process.env.NODE_ENV': '"production"',
      'process.env': '{}',
      __DEV__: 'false',
      global: 'globalThis',
    },
  });
  return outputFiles[0]?.text ?? '';
}

let script: Promise<string> | undefined;

/** Opens a page of the stand-in at `url` where `window.watch(channel)` shows a green, signed in as a new guest. */
export async function openWatchPage(browser: Browser, url: string) {
  script ??= bundle();
  const page = await browser.newPage({ viewport: { width: 360, height: 640 } });
  // Any answer of the stand-in lends the page its origin.
  await page.goto(`${url}/_standin/connections`);
  await page.setContent('');
  await page.addScriptTag({ content: await script });
  await page.waitForFunction(() => 'watch' in window);
  return page;
}
