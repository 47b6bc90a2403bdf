import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { cancelAnimation, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const OPENING_MS = 780;
const RISING_MS = 1400;
const ADMIRING_MS = 1400;

/**
 * Opens boxes one after another, each for as long as its motion takes. `at` is the box that is shown, and `count` in
 * the end. The three values run from `at` to `at + 1`: the box moves aside, its prizes rise, and they fade in. They
 * count on, for a phone may draw the next box before it hears of new values.
 */
export function useOpening(count: number, onRisen: () => void) {
  const [at, setAt] = useState(0);
  const [risenAt, setRisenAt] = useState<number>();
  const slide = useSharedValue(0);
  const rise = useSharedValue(0);
  const fade = useSharedValue(0);

  // State is a drawing late, and a tap may come together with the timer: they open one box, not two.
  const current = useRef(0);
  const leave = useEffectEvent((box: number) => {
    if (box !== current.current) return;
    current.current += 1;
    setAt(current.current);
  });

  const finish = useEffectEvent((box: number) => {
    onRisen();
    setRisenAt(box);
  });
  const open = useEffectEvent((box: number) => {
    // The last box's prizes go on rising: their fanfare then greets what follows.
    if (box >= count) return;
    // Not before this box is drawn: the former one would show all its prizes.
    for (const value of [slide, rise, fade]) value.value = box;
    const risen = () => finish(box);
    slide.value = withTiming(box + 1, { duration: OPENING_MS });
    rise.value = withDelay(OPENING_MS, withTiming(box + 1, { duration: RISING_MS }));
    fade.value = withDelay(
      OPENING_MS,
      withTiming(box + 1, { duration: RISING_MS }, (isComplete) => {
        if (isComplete) scheduleOnRN(risen);
      }),
    );
  });
  useEffect(() => open(at), [at]);

  useEffect(() => {
    if (risenAt !== at) return;
    const timer = setTimeout(() => leave(at), ADMIRING_MS);
    return () => clearTimeout(timer);
  }, [risenAt, at]);

  useEffect(
    () => () => {
      for (const value of [slide, rise, fade]) cancelAnimation(value);
    },
    [slide, rise, fade],
  );

  return { at, slide, rise, fade, leave };
}
