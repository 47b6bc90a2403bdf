// The few pieces of the animation player's document format that our celebrations are made of.
import type { LottieDocument as AnimationDocument } from '@/platform/Lottie';

export type { AnimationDocument };

type Value = number | readonly number[];
type Property = { a: 0 | 1; k: unknown };
type Shape = Record<string, unknown>;

/** How a value leaves one key and arrives at the next: two control points of a curve. */
type Ease = readonly [number, number, number, number];
const LINEAR: Ease = [0, 0, 1, 1];
/** As a thrown thing rises, and as it falls. */
export const RISING: Ease = [0.33, 0.67, 0.67, 1];
export const FALLING: Ease = [0.33, 0, 0.67, 0.33];
export const SWINGING: Ease = [0.4, 0, 0.6, 1];

export const still = (value: Value): Property => ({ a: 0, k: value });

/** A value that passes through `[frame, value]` keys. */
export function moving(
  keys: readonly (readonly [number, Value])[],
  ease: Ease | readonly Ease[] = LINEAR,
): Property {
  const easeAt = (key: number) => (typeof ease[0] === 'number' ? ease : (ease[key] ?? LINEAR)) as Ease;
  return {
    a: 1,
    k: keys.map(([t, value], key) => {
      const [outX, outY, inX, inY] = easeAt(key);
      const s = typeof value === 'number' ? [value] : value;
      return key === keys.length - 1
        ? { t, s }
        : { t, s, o: { x: [outX], y: [outY] }, i: { x: [inX], y: [inY] } };
    }),
  };
}

const colour = (hex: string) =>
  still([1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16) / 255).concat(1));

export const fill = (hex: string): Shape => ({ ty: 'fl', c: colour(hex), o: still(100), r: 1 });
export const stroke = (hex: string, width: Property): Shape => ({
  ty: 'st',
  c: colour(hex),
  o: still(100),
  w: width,
  lc: 2,
  lj: 2,
});
/** The part of the outlines before it that can be seen, in per cent. */
export const trim = (start: Property, end: Property): Shape => ({
  ty: 'tm',
  s: start,
  e: end,
  o: still(0),
  m: 1,
});

export const box = (width: number, height: number, round = 0): Shape => ({
  ty: 'rc',
  d: 1,
  p: still([0, 0]),
  s: still([width, height]),
  r: still(round),
});
export const disc = (width: number, height = width, x = 0, y = 0): Shape => ({
  ty: 'el',
  d: 1,
  p: still([x, y]),
  s: still([width, height]),
});
export const star = (radius: number, points = 5): Shape => ({
  ty: 'sr',
  sy: 1,
  d: 1,
  pt: still(points),
  p: still([0, 0]),
  r: still(0),
  or: still(radius),
  os: still(0),
  ir: still(radius * 0.45),
  is: still(0),
});

type Point = readonly [number, number];
/** `bends` gives each point the handle toward the next; the one toward the last mirrors it. */
export const line = (points: readonly Point[], bends?: readonly Point[], closed = false): Shape => ({
  ty: 'sh',
  ks: still({
    c: closed,
    v: points,
    o: points.map((_, at) => bends?.[at] ?? [0, 0]),
    i: points.map((_, at) => bends?.[at]?.map((value) => -value) ?? [0, 0]),
  } as never),
});

type Placement = {
  p?: Property | { s: true; x: Property; y: Property };
  a?: Property;
  s?: Property;
  r?: Property;
  o?: Property;
};
const placement = ({
  p = still([0, 0]),
  a = still([0, 0]),
  s = still([100, 100]),
  r = still(0),
  o = still(100),
}: Placement) => ({
  p,
  a,
  s,
  r,
  o,
});

export const group = (shapes: Shape[], place: Placement = {}): Shape => ({
  ty: 'gr',
  it: [...shapes, { ty: 'tr', ...placement(place) }],
});

type Span = { from: number; to: number };
export const layer = (name: string, shapes: Shape[], { from, to }: Span, place: Placement = {}) => ({
  ddd: 0,
  ty: 4,
  nm: name,
  sr: 1,
  ks: placement(place),
  ao: 0,
  shapes: [group(shapes)],
  ip: from,
  op: to,
  st: 0,
  bm: 0,
});
type Layer = ReturnType<typeof layer>;

/** Plays a composition of the document from its beginning. */
export const instance = (refId: string, size: Point, { from, to }: Span, place: Placement) => ({
  ddd: 0,
  ty: 0,
  nm: refId,
  refId,
  sr: 1,
  ks: placement(place),
  ao: 0,
  w: size[0],
  h: size[1],
  ip: from,
  op: to,
  st: from,
  bm: 0,
});

const numbered = <L extends object>(layers: readonly L[]) =>
  layers.map((each, at) => ({ ...each, ind: at + 1 }));

export const composition = (id: string, layers: readonly Layer[]) => ({ id, layers: numbered(layers) });

export const animationDocument = (
  name: string,
  [w, h]: Point,
  frames: number,
  layers: readonly (Layer | ReturnType<typeof instance>)[],
  assets: ReturnType<typeof composition>[] = [],
): AnimationDocument => ({
  v: '5.4.3',
  fr: 60,
  ip: 0,
  op: frames,
  w,
  h,
  nm: name,
  ddd: 0,
  assets,
  layers: numbered(layers),
  markers: [],
});
