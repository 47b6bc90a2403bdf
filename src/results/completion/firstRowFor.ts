/** The row to begin with, so that the player stands third; at the list's end, its last row. */
export function firstRowFor(ownPosition: number, rowCount: number) {
  const first = ownPosition - 2;
  if (first < 0) return 0;
  return first > rowCount - 5 ? rowCount - 1 : first;
}
