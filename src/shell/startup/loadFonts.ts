import { loadAsync } from 'expo-font';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { SkiaFontManager } from '@/ui/canvasFonts';
import { fonts } from '@/ui/fonts';

/** The start-up screen is drawn first. */
const LAST_FONT_DELAY_MS = 300;

const log = new ZbqLogger('loadFonts');
// It is larger than all others together.
const { 'NotoSansCJK-Bold': everyScript = 0, ...smallFonts } = fonts;

// A font that can't be loaded is no reason to show nothing.
const load = (files: Record<string, number>) =>
  Promise.all([loadAsync(files), SkiaFontManager.load(files)]).catch(log.error);

let lastFont: Promise<unknown> = Promise.resolve();

/** What the start-up screen needs. The font with every script follows. */
export async function loadFirstFonts() {
  await load(smallFonts);
  lastFont = timeout(LAST_FONT_DELAY_MS).then(() => load({ 'NotoSansCJK-Bold': everyScript }));
}

/** Players' names come with the first screen. */
export const allFontsLoaded = () => lastFont;
