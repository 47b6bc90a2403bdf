export const HOLE_PREVIEW_DURATION_MS = 3000;

/** The game can do without the picture; the player's time at the robot can't wait for it. */
export const VIDEO_PATIENCE_MS = 8000;

/** The place in a hole's queue whose player is at the robot. */
export const PS_PLAYING_POSITION = 0;

/** From the upper edge of the screen or the picture to what the game lays there. */
export const GAP_ABOVE_OVERLAYS = 5;

/** Most connections are back before anybody has read that they are lost. */
export const LOSS_SHOWN_AFTER_MS = 400;
