import { cloneElement, type ReactElement } from 'react';
import type { ViewProps } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { AvailableGestures } from '../round/viewTypes';

/** A shorter press is a tap. */
const HOLD_AFTER_MS = 100;
/** A thumb may wander while it holds. */
const MAX_WANDERING = 500;

const BOTH = Object.values(AvailableGestures);

type Props = {
  onTap(): void;
  onLongPress(): void;
  /** The finger of a long press has left. */
  onPressOut(): void;
  /** Room around the button where a hold may begin, too. */
  hitSlop?: { top?: number; bottom?: number; left?: number; right?: number };
  enabledGestures?: readonly AvailableGestures[];
  /** A view that takes touches. */
  children: ReactElement<ViewProps>;
};

/** Tells a tap from a hold, which the toolkit's own buttons do only after half a second. */
export function CustomPressable({
  onTap,
  onLongPress,
  onPressOut,
  hitSlop,
  enabledGestures = BOTH,
  children,
}: Props) {
  const hold = Gesture.LongPress()
    .runOnJS(true)
    .enabled(enabledGestures.includes(AvailableGestures.LONG_PRESS))
    .minDuration(HOLD_AFTER_MS)
    .maxDistance(MAX_WANDERING)
    .shouldCancelWhenOutside(false)
    .onStart(onLongPress)
    .onFinalize(onPressOut);
  if (hitSlop) hold.hitSlop(hitSlop);
  const tap = Gesture.Tap()
    .runOnJS(true)
    .enabled(enabledGestures.includes(AvailableGestures.TAP))
    .maxDuration(HOLD_AFTER_MS)
    .hitSlop(0)
    .onEnd((_event, isTap) => {
      if (isTap) onTap();
    });
  return (
    <GestureDetector gesture={Gesture.Exclusive(hold, tap)}>
      {/* On iPhones a gesture begins only where its view takes touches. */}
      {cloneElement(children, { hitSlop })}
    </GestureDetector>
  );
}
