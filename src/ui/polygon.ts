/** A closed shape as the canvas's path text. */
export const polygon = (...corners: (readonly [x: number, y: number])[]) =>
  `M${corners.map((corner) => corner.join(' ')).join('L')}Z`;
