import { createCanvas, type SKRSContext2D } from '@napi-rs/canvas';
import { drawAvatar } from './avatars';
import { BANNER_SIZE, drawBanner } from './banners';
import { COURSE_SIZE, drawCourse } from './courseScene';
import { drawTopography } from './drawTopography';
import { drawModePicture, MODE_SIZE } from './modePictures';
import { drawBadge, drawLeague, drawPrize } from './objects';

type Kind = { size: readonly [number, number]; draw: (context: SKRSContext2D, name: string) => void };

const SQUARE = [512, 512] as const;

/** Each kind draws any name: known ones as made for them, others with colours that follow from the name. */
const KINDS: Record<string, Kind> = {
  course: { size: COURSE_SIZE, draw: drawCourse },
  prize: { size: SQUARE, draw: drawPrize },
  gift: { size: SQUARE, draw: drawPrize },
  boost: { size: SQUARE, draw: drawPrize },
  mode: { size: MODE_SIZE, draw: drawModePicture },
  promo: { size: BANNER_SIZE, draw: drawBanner },
  avatar: { size: SQUARE, draw: drawAvatar },
  badge: { size: SQUARE, draw: drawBadge },
  league: { size: SQUARE, draw: drawLeague },
  topography: { size: SQUARE, draw: drawTopography },
};

const drawn = new Map<string, Promise<Buffer>>();

/** The picture as PNG, since phones show no SVG as an image. */
export function drawPicture(kind: string, name: string) {
  const known = Object.hasOwn(KINDS, kind) ? KINDS[kind] : undefined;
  if (!known) return;
  const key = `${kind}/${name}`;
  const earlier = drawn.get(key);
  if (earlier) return earlier;
  const canvas = createCanvas(...known.size);
  known.draw(canvas.getContext('2d'), name);
  const picture = canvas.encode('png');
  drawn.set(key, picture);
  return picture;
}
