import type { GreenLayout, Point } from './HoleView';

export const PICTURE = { width: 360, height: 640 };
/** How far the robot turns, and the ball's way with it. */
export const DEGREES_PER_AIM = 0.3;
export const turnOf = (aim: number) => (aim * DEGREES_PER_AIM * Math.PI) / 180;

/** The camera hangs high behind the tee: the green's far end is a little narrower than its near end. */
export const FAR_END = 0.115;
export const halfWidthAt = (y: number) => 0.335 + 0.165 * y;
/** How large a thing looks there, against one at the tee. */
export const scaleAt = (y: number) => 0.76 + 0.29 * y;

export const isOnGreen = ({ x, y }: Point) => y > FAR_END && Math.abs(x - 0.5) < halfWidthAt(y);

/** The camera hangs over the robot and turns with it: the green turns around the tee, and the robot looks up. */
export function seen({ tee }: GreenLayout, { x, y }: Point, turn: number): Point {
  const right = (x - tee.x) * PICTURE.width;
  const down = (y - tee.y) * PICTURE.height;
  return {
    x: tee.x + (right * Math.cos(turn) - down * Math.sin(turn)) / PICTURE.width,
    y: tee.y + (right * Math.sin(turn) + down * Math.cos(turn)) / PICTURE.height,
  };
}
