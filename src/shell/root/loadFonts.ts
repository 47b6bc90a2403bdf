import { loadAsync } from 'expo-font';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { SkiaFontManager } from '@/ui/canvasFonts';
import { fonts } from '@/ui/fonts';

const log = new ZbqLogger('loadFonts');
const EVERY_SCRIPT = 'NotoSansCJK-Bold';

// A font that can't be loaded is no reason to show nothing.
const load = (files: Record<string, number>) =>
  Promise.all([loadAsync(files), SkiaFontManager.load(files)]).catch(log.error);

const isSmall = ([family]: [string, number]) => family !== EVERY_SCRIPT;
let lastFont: Promise<unknown> = Promise.resolve();

/** What the start-up screen needs. The font with every script is larger than all others together, and follows. */
export async function loadFirstFonts() {
  await load(Object.fromEntries(Object.entries(fonts).filter(isSmall)));
  lastFont = load(Object.fromEntries(Object.entries(fonts).filter((font) => !isSmall(font))));
}

/** Players' names come with the first screen. */
export const allFontsLoaded = () => lastFont;
