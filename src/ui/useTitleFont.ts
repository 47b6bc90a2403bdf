import { useState } from 'react';
import { MY_FONT_FAMILY_EXTRA_BOLD } from '@/domain/Theme';
import { familyWriting, matchCanvasFont, widthOf } from './canvasFonts';
import { shrinkToRoom } from './fitText';
import { useLocalizedFontFamily } from './useLocalizedFontFamily';

/** The font of a canvas title. The first text is shrunk to its room, and later ones keep that size until the family changes. */
export function useTitleFont(text: string | undefined, fontSize: number, room: number) {
  const wished = useLocalizedFontFamily()(MY_FONT_FAMILY_EXTRA_BOLD);
  const fontFamily = familyWriting(text ?? '', wished) ?? wished;
  const [fitted, setFitted] = useState({ fontFamily: '', fontSize });
  if (text && fitted.fontFamily !== fontFamily) {
    const width = widthOf(text, matchCanvasFont({ fontFamily, fontSize }));
    setFitted({ fontFamily, fontSize: shrinkToRoom(width, room, fontSize) });
  }
  return matchCanvasFont({ fontFamily, fontSize: fitted.fontSize });
}
