/** Of one prize over its open box: all of them fill at most two rows. */
export const openedTileSize = (count: number, width: number, height: number) => ({
  width: Math.min(Math.floor(width / Math.ceil(count / 2) - 0.02 * width), 0.46 * width),
  height: Math.floor(0.2 * height),
  marginHorizontal: 0.01 * width,
});

// Title, text and button take this much of the showcase.
const TAKEN_HEIGHT = 450;

/** Of one square tile of the showcase; a low screen leaves small ones, but never none. */
export const showcaseTileSide = (count: number, width: number, height: number) =>
  Math.min(Math.max(Math.sqrt((width * Math.max(height - TAKEN_HEIGHT, 0)) / count), 44), 150);
