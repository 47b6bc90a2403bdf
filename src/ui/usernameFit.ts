import type { SkFont } from '@shopify/react-native-skia';
import { widthOf } from './canvasFonts';

type Wish = {
  username: string;
  /** Room for name and badge together. */
  width: number;
  height: number;
  badge: boolean;
  paddingRight: number;
  strokeWidth: number;
  /** Size to start from; the name only ever gets smaller than this. */
  size: number;
  fontAt: (size: number) => SkFont;
};

/** A name that would have to be smaller is cut off instead. */
const SMALLEST = 9;

/** What fits of a name, in which letter size, and how wide its canvas must be so that no outline is cut. */
export function fitUsername({
  username,
  width,
  height,
  badge,
  paddingRight,
  strokeWidth,
  size,
  fontAt,
}: Wish) {
  const room = badge ? width - height - paddingRight : width;
  const outline = strokeWidth <= 4 ? 2 * strokeWidth : 1.3 * strokeWidth;
  const extra = (strokeWidth === 0 ? 4 : 0) + (badge ? paddingRight : 0) + outline;

  const natural = widthOf(username, fontAt(size));
  if (natural <= room) return { shownName: username, size, canvasWidth: natural + extra };
  const fitted = Math.max(Math.min(SMALLEST, size), Math.floor((room / natural) * size));
  const font = fontAt(fitted);
  const shownName = cutOff(username, (text) => widthOf(text, font) <= room);
  return { shownName, size: fitted, canvasWidth: widthOf(shownName, font) + extra };
}

function cutOff(name: string, fits: (text: string) => boolean) {
  // By whole characters, so that none is halved.
  const letters = [...name];
  let text = name;
  while (letters.length > 1 && !fits(text)) {
    letters.pop();
    text = `${letters.join('').trimEnd()}…`;
  }
  return text;
}
