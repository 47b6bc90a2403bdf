import type { Point } from './HoleView';

export const PICTURE = { width: 360, height: 640 };
/** How far the robot turns, and the ball's way with it. */
export const DEGREES_PER_AIM = 0.3;

/** The camera hangs high behind the tee: the green's far end is a little narrower than its near end. */
export const FAR_END = 0.115;
export const halfWidthAt = (y: number) => 0.335 + 0.165 * y;
/** How large a thing looks there, against one at the tee. */
export const scaleAt = (y: number) => 0.76 + 0.29 * y;

export const isOnGreen = ({ x, y }: Point) => y > FAR_END && Math.abs(x - 0.5) < halfWidthAt(y);
