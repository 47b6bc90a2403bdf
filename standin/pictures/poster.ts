/*
 * Registers the lettering font once on import, so that letter can name it when it draws.
 */
import { GlobalFonts, type SKRSContext2D } from '@napi-rs/canvas';

const FONT = 'Poster';
GlobalFonts.registerFromPath(
  require.resolve('@expo-google-fonts/luckiest-guy/400Regular/LuckiestGuy_400Regular.ttf'),
  FONT,
);

type Place = { x: number; y: number; size: number; maxWidth: number; colour: string };

/** Poster letters with a dark rim, centred on a point. */
export function letter(c: SKRSContext2D, text: string, { x, y, size, maxWidth, colour }: Place) {
  c.textAlign = 'center';
  c.textBaseline = 'middle';
  c.lineJoin = 'round';
  c.font = `${size}px ${FONT}`;
  c.lineWidth = size / 4.6;
  c.strokeStyle = '#14304a';
  // The rim goes first: the fill then covers its inner half, so a size of 46 leaves 5 of 10
  // showing.
  c.strokeText(text, x, y, maxWidth);
  c.fillStyle = colour;
  c.fillText(text, x, y, maxWidth);
}
