/** As many as a match has; courses have fewer. */
export const MOST_HOLES = 4;

/** The film of a putt at the hole of that number. */
export const replayClip = (holeNumber: number, isHoled: boolean) =>
  `clips/${isHoled ? 'holed' : 'missed'}-${holeNumber}.mp4`;
