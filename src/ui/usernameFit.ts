import type { SkFont } from '@shopify/react-native-skia';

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

/** Letter size of a name in its room, and how wide its canvas must be so that no outline is cut. */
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

  const natural = fontAt(size).getTextWidth(username);
  if (natural <= room) return { size, canvasWidth: natural + extra };
  const fitted = Math.max(1, Math.floor((room / natural) * size));
  return { size: fitted, canvasWidth: fontAt(fitted).getTextWidth(username) + extra };
}
