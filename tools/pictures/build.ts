// Renders the bitmaps that are made from our own drawings: npx tsx tools/pictures/build.ts
import { readFile, writeFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';

/**
 * Fonts, drawings and finished pictures are found from here, so the script may be started from any
 * directory.
 */
const ROOT = resolve(__dirname, '../..');

/**
 * Each `file` is a path below src/assets; each `drawing` is an import path that esbuild resolves
 * from ROOT. Width and height become the browser's viewport, and so the pixel size of the PNG.
 */
const PICTURES = [
  { file: 'roozleFace.png', drawing: './tools/pictures/MascotFace', width: 512, height: 512 },
  { file: 'thumbsup.png', drawing: '@/artwork/ThumbsUpMascotArt', width: 1018, height: 862 },
  { file: 'VurezoVozoLogo.png', drawing: './tools/pictures/GameLogo', width: 960, height: 480 },
  { file: 'inverse_Halvane_logo.png', drawing: './tools/pictures/MakerLogo', width: 600, height: 160 },
  { file: 'lightrays-fade.png', drawing: './tools/pictures/LightRays', width: 512, height: 512 },
  { file: 'lightning.png', drawing: './tools/pictures/Lightning', width: 128, height: 128 },
  { file: 'slopes-no-text-compressed.png', drawing: './tools/pictures/Slopes', width: 180, height: 180 },
  { file: 'flat-slope-icon.png', drawing: './tools/pictures/FlatSlope', width: 180, height: 180 },
  { file: 'instant-win-badge.png', drawing: './tools/pictures/InstantWinBadge', width: 180, height: 180 },
  {
    file: 'instant-win-badge-disabled.png',
    drawing: './tools/pictures/InstantWinBadgeDisabled',
    width: 180,
    height: 180,
  },
  { file: 'app/icon.png', drawing: './tools/pictures/AppIcon', width: 1024, height: 1024 },
  { file: 'app/message.png', drawing: './tools/pictures/MessageIcon', width: 96, height: 96 },
  { file: 'app/splash.png', drawing: './tools/pictures/MascotFace', width: 1024, height: 1024 },
];

const LETTERING = ['LuckiestGuy-Regular.ttf', 'Overpass-Bold.otf'];

/** Makes our fonts known to a page, by the names that the app gives them. */
async function fontStyles() {
  // The font data goes into the style sheet itself, so the page has no files to fetch.
  const faces = LETTERING.map(async (file) => {
    const data = await readFile(resolve(ROOT, 'src/assets/fonts/en', file), 'base64');
    // "LuckiestGuy-Regular.ttf" becomes "LuckiestGuy", but "Overpass-Bold.otf" keeps its weight
    // and becomes "Overpass-Bold".
    const family = file.replace(/(-Regular)?\.\w+$/, '');
    return `@font-face { font-family: '${family}'; src: url(data:font/otf;base64,${data}) }`;
  });
  return (await Promise.all(faces)).join('\n');
}

/**
 * Builds a small entry script in memory that renders one drawing into the body, and returns it
 * with all it imports as a single text. flushSync puts the drawing into the page before the script
 * ends, so what follows need not wait for React.
 */
async function bundle(drawing: string) {
  const { outputFiles } = await build({
    stdin: {
      contents: `
        import { createRoot } from 'react-dom/client';
        import { flushSync } from 'react-dom';
        import Drawing from '${drawing}';
        const root = createRoot(document.body);
        flushSync(() => root.render(<Drawing width="100%" height="100%" />));`,
      loader: 'tsx',
      resolveDir: ROOT,
    },
    absWorkingDir: ROOT,
    bundle: true,
    write: false,
    jsx: 'automatic',
    alias: { 'react-native': 'react-native-web' },
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js', '.json'],
    define: { 'process.env.NODE_ENV': '"production"', global: 'globalThis', __DEV__: 'false' },
  });
  // With `write: false` esbuild hands back its output in memory instead of writing files.
  return outputFiles.map((file) => file.text).join('');
}

async function main() {
  const browser = await chromium.launch({ executablePath: '/usr/bin/chromium', args: ['--no-sandbox'] });
  const styles = `html, body { margin: 0; height: 100% } svg { display: block } ${await fontStyles()}`;
  try {
    // A new page for each picture keeps one drawing's elements out of the next. The order matters:
    // the styles must be there before the drawing is laid out, and only then can `fonts.ready`
    // wait for the lettering that the drawing uses. The screenshot comes last, without the
    // browser's white background, so uncovered parts stay transparent.
    for (const { file, drawing, width, height } of PICTURES) {
      const page = await browser.newPage({ viewport: { width, height } });
      await page.setContent(`<style>${styles}</style>`);
      await page.addScriptTag({ content: await bundle(drawing) });
      await page.evaluate(() => document.fonts.ready);
      await writeFile(resolve(ROOT, 'src/assets', file), await page.screenshot({ omitBackground: true }));
      await page.close();
    }
  } finally {
    // Runs after a failed drawing too; otherwise the browser process would be left behind.
    await browser.close();
  }
}

main().catch((error) => {
  console.error(error);
  process.exitCode = 1;
});
