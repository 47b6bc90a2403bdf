/** A closed shape as the canvas's path text. */
export const polygon = (...corners: (readonly [x: number, y: number])[]) =>
  `M${corners.map((corner) => corner.join(' ')).join('L')}Z`;

/** Flat at top and bottom. */
export function hexagon(x: number, y: number, width: number, height: number) {
  const [left, right, middle] = [x + 0.25 * width, x + 0.75 * width, y + height / 2];
  return polygon(
    [left, y],
    [right, y],
    [x + width, middle],
    [right, y + height],
    [left, y + height],
    [x, middle],
  );
}
