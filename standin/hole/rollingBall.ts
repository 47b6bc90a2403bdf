import { PuttResultTypeLocal } from '@/domain/LocalEnums';
import { isOnGreen, PICTURE, scaleAt } from './green';
import type { GreenPicture, Point } from './HoleView';

/** A ball as the camera sees it: its place, how deep it lies below the carpet (0 to 1), how far it has rolled. */
export type BallView = Point & { depth: number; rolledPx: number; heading: number };

const FED_MS = 900;
const DROP_MS = 220;
const FALL_MS = 380;
const RETURN_AFTER_MS = 1_500;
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

/** A fresh ball comes out of the robot, however that is turned, and settles on the tee. */
export function feedBall({ layout: { tee } }: GreenPicture, turn: number, sinceMs: number): BallView {
  const leftPx = CHUTE_PX * (1 - Math.min(1, sinceMs / FED_MS)) ** 2;
  return {
    x: tee.x - (Math.sin(turn) * leftPx) / PICTURE.width,
    y: tee.y + (Math.cos(turn) * leftPx) / PICTURE.height,
    depth: 0,
    rolledPx: -leftPx,
    heading: turn - Math.PI / 2,
  };
}

/** The struck ball: rolls along its path, then drops into the cup, falls off the green or rolls back to the robot. */
export function rollBall({ putt, result, layout }: GreenPicture, now: number): BallView | undefined {
  const path = putt?.path ?? [];
  const end = path.at(-1);
  if (!putt || !end) return;
  const sinceMs = now - putt.startedAt;
  let rolledPx = 0;
  let from = path[0] ?? end;
  for (const to of path) {
    if (to.atMs > sinceMs) {
      const share = Math.max(0, sinceMs - from.atMs) / (to.atMs - from.atMs);
      return {
        ...place(from, to, share),
        depth: 0,
        rolledPx: rolledPx + share * distancePx(from, to),
        heading: headingOf(from, to),
      };
    }
    rolledPx += distancePx(from, to);
    if (to !== end) from = to;
  }
  const restsMs = sinceMs - end.atMs;
  const heading = headingOf(from, end);
  const isHoled = distancePx(end, layout.cup) < 1;
  if (isHoled) {
    const depth = restsMs / DROP_MS;
    return depth < 1 ? { ...end, depth, rolledPx, heading } : undefined;
  }
  if (!isOnGreen(end)) {
    const depth = restsMs / FALL_MS;
    const stepsOn = restsMs / Math.max(1, end.atMs - from.atMs);
    return depth < 1 ? { ...place(from, end, 1 + stepsOn), depth, rolledPx, heading } : undefined;
  }
  const rest = { ...end, depth: 0, rolledPx, heading };
  if (result?.type !== PuttResultTypeLocal.Miss || restsMs < RETURN_AFTER_MS) return rest;
  // The green sends a missed ball back once everybody has seen where it stopped.
  const share = ((restsMs - RETURN_AFTER_MS) / RETURN_MS) ** 2;
  const robot = { x: layout.tee.x, y: layout.tee.y + (1.5 * CHUTE_PX) / PICTURE.height };
  const way = distancePx(end, robot);
  return share < 1
    ? { ...rest, ...place(end, robot, share), rolledPx: share * way, heading: headingOf(end, robot) }
    : undefined;
}

export const ballRadius = ({ y, depth }: BallView) => 7.4 * scaleAt(y) * (1 - 0.3 * depth);
