// Renders the bitmaps that are made from our own drawings: npx tsx tools/pictures/build.ts
import { writeFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';

const ROOT = resolve(__dirname, '../..');

const PICTURES = [
  { file: 'roozleFace.png', drawing: './tools/pictures/MascotFace', width: 512, height: 512 },
  { file: 'thumbsup.png', drawing: '@/artwork/ThumbsUpMascotArt', width: 1018, height: 862 },
];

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
  return outputFiles.map((file) => file.text).join('');
}

async function main() {
  const browser = await chromium.launch({ executablePath: '/usr/bin/chromium', args: ['--no-sandbox'] });
  try {
    for (const { file, drawing, width, height } of PICTURES) {
      const page = await browser.newPage({ viewport: { width, height } });
      await page.setContent('<style>html, body { margin: 0; height: 100% } svg { display: block }</style>');
      await page.addScriptTag({ content: await bundle(drawing) });
      await writeFile(resolve(ROOT, 'src/assets', file), await page.screenshot({ omitBackground: true }));
      await page.close();
    }
  } finally {
    await browser.close();
  }
}

main().catch((error) => {
  console.error(error);
  process.exitCode = 1;
});
