/** A stream player that is taken off the screen while it stops can take the app with it. */
export const RTMP_DELAY_BEFORE_UNMOUNT_MS = 100;
