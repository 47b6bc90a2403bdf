import { FontHinting, loadData, type SkFont, Skia, type SkTypeface } from '@shopify/react-native-skia';

export type CanvasFontStyle = { fontFamily: string; fontSize: number; fontStyle?: 'normal' | 'italic' };

// The families have one upright face each, so italics are slanted by the canvas.
const ITALIC_SKEW = -0.25;

const faces = new Map<string, SkTypeface>();
const fonts = new Map<string, SkFont>();

/** The canvas's own set of font files; the text system's fonts cannot be drawn with. */
export const SkiaFontManager = {
  register(family: string, face: SkTypeface) {
    faces.set(family, face);
    fonts.clear();
  },

  async load(files: Readonly<Record<string, number>>) {
    await Promise.all(
      Object.entries(files).map(async ([family, file]) => {
        const face = await loadData(file, (data) => Skia.Typeface.MakeFreeTypeFaceFromData(data));
        if (!face) throw new Error(`The canvas cannot read the font ${family}`);
        SkiaFontManager.register(family, face);
      }),
    );
  },
};

const writes = (family: string, text: string) =>
  faces.has(family) && !matchCanvasFont({ fontFamily: family, fontSize: 20 }).getGlyphIDs(text).includes(0);

/** The wished-for family, or else the first that has every letter of the text. None has those of some scripts. */
export const familyWriting = (text: string, wished: string) =>
  writes(wished, text) ? wished : [...faces.keys()].find((family) => writes(family, text));

/** The text, or nothing where the font lacks a letter: it would write boxes. */
export const drawable = (text: string, font: SkFont) => (font.getGlyphIDs(text).includes(0) ? '' : text);

/** The font's own sum drops the fraction of each letter's width on phones. */
export const widthOf = (text: string, font: SkFont) =>
  font.getGlyphWidths(font.getGlyphIDs(text)).reduce((sum, width) => sum + width, 0);

/**
 * A font of the set. Fonts are shared by all drawings, so never change one: ask for another size.
 * Sharing keeps long lists cheap, and the browser never frees a font.
 */
export function matchCanvasFont({ fontFamily, fontSize, fontStyle = 'normal' }: CanvasFontStyle): SkFont {
  const key = `${fontFamily}|${fontSize}|${fontStyle}`;
  const known = fonts.get(key);
  if (known) return known;
  const face = faces.get(fontFamily);
  const font = face ? Skia.Font(face, fontSize) : Skia.Font();
  // Its file failed to load, and phones refuse to take no face.
  if (!face) font.setSize(fontSize);
  // Letters keep their shape and distance at every size, so a width measured once scales.
  font.setHinting(FontHinting.None);
  font.setLinearMetrics(true);
  if (fontStyle === 'italic') font.setSkewX(ITALIC_SKEW);
  fonts.set(key, font);
  return font;
}
