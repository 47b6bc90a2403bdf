/** The size at which a text that is `width` wide at `baseSize` keeps within `room`; never above `baseSize`. */
export function shrinkToRoom(width: number, room: number, baseSize: number) {
  if (width === 0 || width === room) return baseSize;
  return Math.min(baseSize, Math.floor((room * baseSize) / width));
}

/** The size at which a text fills its room; a short text grows, at most to `maxSize`. */
export function fillRoom(width: number, room: number, baseSize: number, maxSize = Number.POSITIVE_INFINITY) {
  if (width === 0 || width === room) return baseSize;
  if (width > room) return Math.fround((room / width) * baseSize);
  return Math.min(Math.floor((room * baseSize) / width), maxSize);
}
