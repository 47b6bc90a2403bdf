import { type RefObject, useEffect, useRef, useState } from 'react';
import type { LayoutRectangle, View } from 'react-native';

const isNear = (a: LayoutRectangle | undefined, b: LayoutRectangle) =>
  !!a && (['x', 'y', 'width', 'height'] as const).every((side) => Math.abs(a[side] - b[side]) < 0.5);

/**
 * Where a view lies within the one that gets `within`, such as a tutorial's overlay. No event tells of a view that is
 * pushed aside by its neighbours, so it is looked at with each frame; none while it is not there.
 */
export function usePlace(target: RefObject<View | null>) {
  const within = useRef<View>(null);
  const [place, setPlace] = useState<LayoutRectangle>();

  useEffect(() => {
    let frame = 0;
    const look = () => {
      frame = requestAnimationFrame(look);
      if (!target.current) return setPlace(undefined);
      within.current?.measureInWindow((left, top) => {
        target.current?.measureInWindow((x, y, width, height) => {
          const now = { x: x - left, y: y - top, width, height };
          setPlace((before) => (isNear(before, now) ? before : now));
        });
      });
    };
    look();
    return () => cancelAnimationFrame(frame);
  }, [target]);

  return { within, place };
}
