import { useLayoutEffect, useRef, useState } from 'react';

type Hold<Side> = {
  isOn(side: Side): boolean;
  onStart(side: Side): void;
  onEnd(side: Side): void;
};

/**
 * Which of some neighbouring buttons is held: one at a time, whatever other fingers do. A button that is switched off
 * or disappears under the finger lets go at that moment, and the finger's later end means nothing.
 */
export function useHold<Side extends string>({ isOn, onStart, onEnd }: Hold<Side>) {
  // The state is a render late, and timers and second fingers are not.
  const holding = useRef<Side>(undefined);
  const [held, setHeld] = useState<Side>();
  const take = (side?: Side) => {
    holding.current = side;
    setHeld(side);
  };

  const isLost = held !== undefined && !isOn(held);
  useLayoutEffect(() => {
    if (!isLost) return;
    holding.current = undefined;
    setHeld(undefined);
  }, [isLost]);
  useLayoutEffect(
    () => () => {
      holding.current = undefined;
    },
    [],
  );

  return {
    held,
    isHolding: (side: Side) => holding.current === side,
    /** Neither off nor blocked by a held neighbour. */
    isFree: (side: Side) => isOn(side) && !holding.current,
    press(side: Side) {
      if (holding.current || !isOn(side)) return;
      take(side);
      onStart(side);
    },
    release(side: Side) {
      if (holding.current !== side) return;
      take(undefined);
      if (isOn(side)) onEnd(side);
    },
  };
}
