export const HOLE_PREVIEW_DURATION_MS = 3000;

/** The place in a hole's queue whose player is at the robot. */
export const PS_PLAYING_POSITION = 0;
