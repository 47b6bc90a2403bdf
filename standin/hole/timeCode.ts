/**
 * Where each frame carries the moment of its drawing: a small block of light and dark squares. Row by row, highest
 * bit first, they give the milliseconds of Date.now() modulo `modulo`; each row ends with a square that is light
 * when the row's other squares hold an even number of light ones.
 */
export const timeCode = { left: 8, top: 622, cell: 5, columns: 9, rows: 2, modulo: 65_536 };

/** The squares that are light, each as a place in the picture. */
export function lightSquares(timeMs: number) {
  const { left, top, cell, columns, rows, modulo } = timeCode;
  const perRow = columns - 1;
  const squares: { x: number; y: number }[] = [];
  for (let row = 0; row < rows; row++) {
    const bits = ((timeMs % modulo) >> ((rows - 1 - row) * perRow)) & 255;
    let isEven = 1;
    for (let column = 0; column < columns; column++) {
      const bit = column < perRow ? (bits >> (perRow - 1 - column)) & 1 : isEven;
      isEven ^= bit;
      if (bit) squares.push({ x: left + column * cell, y: top + row * cell });
    }
  }
  return squares;
}

/** The time in the code's own pixels (RGBA, `columns * cell` wide); none when compression has hurt a square. */
export function readTimeCode(pixels: ArrayLike<number>) {
  const { cell, columns, rows } = timeCode;
  let time = 0;
  for (let row = 0; row < rows; row++) {
    let light = 0;
    for (let column = 0; column < columns; column++) {
      const x = column * cell + (cell >> 1);
      const y = row * cell + (cell >> 1);
      const bit = (pixels[(y * columns * cell + x) * 4 + 1] ?? 0) > 127 ? 1 : 0;
      light += bit;
      if (column < columns - 1) time = time * 2 + bit;
    }
    if (light % 2 === 0) return;
  }
  return time;
}
