import type { SkFont } from '@shopify/react-native-skia';
import { useMemo } from 'react';
import { type CanvasFontStyle, matchCanvasFont } from './canvasFonts';

/**
 * The canvas font of a style, matched again when the style changes: a row reused for a Japanese name needs
 * other glyphs. Other drawings share the font, so ask for another size instead of setting one.
 */
export function useMemoizedMatchFont({ fontFamily, fontSize, fontStyle }: CanvasFontStyle): SkFont {
  return useMemo(
    () => matchCanvasFont({ fontFamily, fontSize, fontStyle }),
    [fontFamily, fontSize, fontStyle],
  );
}
