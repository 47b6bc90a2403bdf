import { build } from 'esbuild';
import type { Page } from 'playwright-core';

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
      'process.env.EXPO_PUBLIC_STANDIN': '"1"',
      'process.env': '{}',
      __DEV__: 'false',
      global: 'globalThis',
    },
  });
  return outputFiles[0]?.text ?? '';
}

let script: Promise<string> | undefined;

/** Turns a page that came from the stand-in into one where `window.watch(channel)` shows a green to a new guest. */
export async function becomeWatchPage(page: Page) {
  script ??= bundle();
  await page.setContent('');
  await page.addScriptTag({ content: await script });
  await page.waitForFunction(() => 'watch' in window);
}
