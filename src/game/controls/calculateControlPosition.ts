import type { LayoutRectangle } from 'react-native';

/** Where the ball lies on the screen, and how large its control is. */
export type ControlPosition = {
  x: number;
  y: number;
  width: number;
  height: number;
  circleDiameter: number;
  circleBorderWidth: number;
  /** Where the picture's view ends, and with it the safe area. */
  bottom: number;
};

const BEFORE_LAYOUT: ControlPosition = {
  x: 183,
  y: 427,
  width: 100,
  height: 129,
  circleDiameter: 50,
  circleBorderWidth: 4,
  bottom: 640,
};

/** A picture of 360 × 640 has a circle of 50. */
const CIRCLE_PER_AREA = 0.00021701388;

const isNumber = (value: unknown): value is number => typeof value === 'number' && Number.isFinite(value);

/** Places are fractions of the picture, which is shown whole within its view. */
export function calculateControlPosition(
  layout: LayoutRectangle | undefined,
  xPositionPercent: number | null = 0.50911,
  yPositionPercent: number | null = 0.65056,
  imageRatioXY?: number,
): ControlPosition {
  if (!layout?.width || !layout.height) return BEFORE_LAYOUT;
  if (!isNumber(imageRatioXY) || !isNumber(xPositionPercent) || !isNumber(yPositionPercent)) {
    return BEFORE_LAYOUT;
  }
  const ratio = layout.width / layout.height;
  // In a wide window the ball must still be large enough to tap.
  const covered = Math.max(0.5, 1 - Math.abs(ratio - imageRatioXY));
  const isTall = ratio < imageRatioXY;
  const y = layout.y + layout.height * yPositionPercent;
  return {
    x: layout.x + layout.width * xPositionPercent,
    y: isTall ? y * ((1 + covered) / 2) : y,
    width: layout.width * 0.28 * (ratio > imageRatioXY ? covered : 1),
    height: layout.height * 0.2 * (isTall ? covered : 1),
    circleDiameter: CIRCLE_PER_AREA * layout.width * layout.height * covered,
    circleBorderWidth: 4,
    bottom: layout.y + layout.height,
  };
}

/** Below this nobody hits them. */
const SMALLEST_CONTROLS = 90;
/** They are drawn a little larger than they are. */
const RIM = 5;

/** The round controls at the bottom fill the room under the ball's box, and end below its ring. */
export function sizeBelowBall(
  { y, height, circleDiameter, circleBorderWidth, bottom }: ControlPosition,
  windowHeight: number,
  smallest: number,
) {
  const wished = Math.max(smallest, Math.min(170, ((windowHeight - (y + height)) * 13) / 7));
  const room = bottom - (y + circleDiameter / 2 + circleBorderWidth) - RIM;
  return Math.max(SMALLEST_CONTROLS, Math.min(wished, room));
}
