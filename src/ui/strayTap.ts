import type { GestureResponderEvent } from 'react-native';

const FINGER_WIDTH = 50;
/** Shorter than between two taps that are both meant, as on Back. */
const STRAY_MS = 300;

let changedAt = 0;
let last = { pageX: -FINGER_WIDTH, pageY: -FINGER_WIDTH };
let isStray = false;

/** From now on something else may lie under the finger. */
export const noteChange = () => {
  changedAt = performance.now();
};

/** Gestures don't ask who has the touch, so those that cost something ask here. */
export const isStrayTap = () => isStray;

/**
 * Takes the second half of a double tap away from what the first one has brought or laid bare. It goes to nobody: while
 * a view has the touch, lists above and below it don't scroll on iPhones.
 */
export function catchStrayTap(event: GestureResponderEvent) {
  const { pageX, pageY } = event.nativeEvent;
  const isNear = Math.hypot(pageX - last.pageX, pageY - last.pageY) < FINGER_WIDTH;
  isStray = isNear && performance.now() - changedAt < STRAY_MS;
  last = { pageX, pageY };
  if (isStray) event.stopPropagation();
  return false;
}
