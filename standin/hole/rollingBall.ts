import { PuttResultTypeLocal } from '@/domain/LocalEnums';
import { isOnGreen, PICTURE, scaleAt, seen } from './green';
import type { GreenLayout, GreenPicture, Point } from './HoleView';

/** A ball as the camera sees it: its place, how deep it lies below the carpet (0 to 1), how far it has rolled. */
export type BallView = Point & { depth: number; rolledPx: number; heading: number };

const FED_MS = 900;
const DROP_MS = 220;
/** So long before it reaches the cup's middle the whole ball is over the cup, and sinks. */
const OVER_CUP_MS = 50;
const FALL_MS = 260;
/** Between the green and what stands around it. */
const GAP_PX = 18;
/** Back in the robot before even the quickest turn is over. */
const RETURN_AFTER_MS = 1_000;
const RETURN_MS = 900;

/** From the tee to where the robot lets new balls out. */
const CHUTE_PX = 66;

const place = (from: Point, to: Point, share: number) => ({
  x: from.x + (to.x - from.x) * share,
  y: from.y + (to.y - from.y) * share,
});

const headingOf = (from: Point, to: Point) =>
  Math.atan2((to.y - from.y) * PICTURE.height, (to.x - from.x) * PICTURE.width);
const distancePx = (from: Point, to: Point) =>
  Math.hypot((to.x - from.x) * PICTURE.width, (to.y - from.y) * PICTURE.height);

const behindTee = ({ tee }: GreenLayout, px: number): Point => ({ x: tee.x, y: tee.y + px / PICTURE.height });

/** The path of a ball that drops ends in the middle of the cup. */
export const isHoled = ({ layout, putt }: GreenPicture) => {
  const end = putt?.path.at(-1);
  return !!end && distancePx(end, layout.cup) < 1;
};

/** A fresh ball comes out of the robot and settles on the tee. */
export function feedBall({ layout }: GreenPicture, sinceMs: number): BallView {
  const leftPx = CHUTE_PX * (1 - Math.min(1, sinceMs / FED_MS)) ** 2;
  return { ...behindTee(layout, leftPx), depth: 0, rolledPx: -leftPx, heading: -Math.PI / 2 };
}

/** The struck ball: rolls along its path, then drops into the cup, falls off the green or rolls back to the robot. */
export function rollBall(picture: GreenPicture, turn: number, now: number): BallView | undefined {
  const { putt, result, layout } = picture;
  const path = putt?.path ?? [];
  const end = path.at(-1);
  if (!putt || !end) return;
  // The putter swings before the path begins; until then the ball lies on the tee.
  const sinceMs = Math.max(0, now - putt.startedAt);
  const restsMs = sinceMs - end.atMs;
  const drops = isHoled(picture);
  const sunk = drops ? Math.max(0, restsMs + OVER_CUP_MS) / DROP_MS : 0;
  if (sunk >= 1) return;
  let rolledPx = 0;
  let from = path[0] ?? end;
  for (const to of path) {
    if (to.atMs > sinceMs) {
      const share = (sinceMs - from.atMs) / (to.atMs - from.atMs);
      return {
        ...place(from, to, share),
        depth: sunk,
        rolledPx: rolledPx + share * distancePx(from, to),
        heading: headingOf(from, to),
      };
    }
    rolledPx += distancePx(from, to);
    if (to !== end) from = to;
  }
  const heading = headingOf(from, end);
  const rest = { ...end, depth: sunk, rolledPx, heading };
  if (drops) return rest;
  if (!isOnGreen(end)) {
    const depth = restsMs / FALL_MS;
    const freePx = (restsMs * distancePx(from, end)) / Math.max(1, end.atMs - from.atMs);
    const px = GAP_PX * (1 - Math.exp(-freePx / GAP_PX));
    const x = end.x + (Math.cos(heading) * px) / PICTURE.width;
    const y = end.y + (Math.sin(heading) * px) / PICTURE.height;
    return depth < 1 ? { x, y, depth, rolledPx: rolledPx + px, heading } : undefined;
  }
  if (result?.type !== PuttResultTypeLocal.Miss || restsMs < RETURN_AFTER_MS) return rest;
  // The green sends a missed ball back once everybody has seen where it stopped.
  const time = (restsMs - RETURN_AFTER_MS) / RETURN_MS;
  if (time >= 1) return;
  const share = time * time * (3 - 2 * time);
  const robot = seen(layout, behindTee(layout, 1.5 * CHUTE_PX), -turn);
  const backPx = share * distancePx(end, robot);
  return {
    ...place(end, robot, share),
    depth: 0,
    rolledPx: backPx - rolledPx,
    heading: headingOf(end, robot),
  };
}

export const ballRadius = ({ y, depth }: BallView) => 7.4 * scaleAt(y) * (1 - 0.3 * depth);
