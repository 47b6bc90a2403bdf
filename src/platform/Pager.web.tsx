import {
  Children,
  type CSSProperties,
  type PointerEvent,
  useEffect,
  useImperativeHandle,
  useRef,
} from 'react';
import { View } from 'react-native';
import type { PagerProps, PagerScrollState } from './Pager';

/** The browser reports no end of a scroll that it animates itself, so stillness counts as one. */
const STILL_MS = 80;
/** A turn that hasn't begun by then won't. */
const BEGIN_MS = 500;
const DRAG_START = 8;
const SNAP = 'x mandatory';

export function Pager({
  ref,
  children,
  initialPage = 0,
  scrollEnabled = true,
  style,
  onPageSelected,
  onScroll,
  onScrollStateChanged,
}: PagerProps) {
  const strip = useRef<HTMLDivElement>(null);
  const page = useRef(initialPage);
  const state = useRef<PagerScrollState>('idle');
  const still = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Where the strip turns by itself. */
  const target = useRef<number>(undefined);
  const mouse = useRef<{ from: number; scrolled: number; isDragging: boolean }>(undefined);

  const enter = (next: PagerScrollState) => {
    if (next === state.current) return;
    state.current = next;
    onScrollStateChanged?.(next);
  };
  const place = () => (strip.current?.clientWidth ? strip.current.scrollLeft / strip.current.clientWidth : 0);
  const go = (index: number, behavior: ScrollBehavior) =>
    strip.current?.scrollTo({ left: index * strip.current.clientWidth, behavior });

  const select = (index: number) => {
    if (index === page.current) return;
    page.current = index;
    onPageSelected?.(index);
  };
  const settle = () => {
    if (mouse.current?.isDragging || !strip.current?.clientWidth) return;
    strip.current.style.scrollSnapType = SNAP;
    // Browsers break a turn off when the page's layout changes meanwhile.
    if (target.current !== undefined) go(target.current, 'instant');
    target.current = undefined;
    enter('idle');
    select(Math.round(place()));
  };
  const turnTo = (index: number) => {
    target.current = index;
    enter('settling');
    go(index, 'smooth');
    clearTimeout(still.current);
    still.current = setTimeout(settle, BEGIN_MS);
  };
  const letGo = () => {
    target.current = undefined;
  };
  const followScroll = () => {
    if (!strip.current?.clientWidth) return;
    onScroll?.(place());
    enter(state.current === 'idle' ? 'dragging' : state.current);
    clearTimeout(still.current);
    still.current = setTimeout(settle, STILL_MS);
  };

  useImperativeHandle(ref, () => ({
    setPage: (index) => {
      turnTo(index);
      select(index);
    },
    setPageWithoutAnimation: (index) => {
      letGo();
      go(index, 'instant');
      select(index);
    },
  }));

  useEffect(() => {
    const box = strip.current;
    if (!box) return;
    // A page keeps its place when the window changes its width, and a hidden strip has none yet.
    const observer = new ResizeObserver(() => {
      box.scrollTo({ left: page.current * box.clientWidth, behavior: 'instant' });
    });
    observer.observe(box);
    return () => {
      observer.disconnect();
      clearTimeout(still.current);
    };
  }, []);

  // Whether it can be swiped often changes with the page, which breaks the turn off.
  // biome-ignore lint/correctness/useExhaustiveDependencies: begins the turn anew after that change
  useEffect(() => {
    if (target.current !== undefined) go(target.current, 'smooth');
  }, [scrollEnabled]);

  // Fingers and wheels scroll by themselves; a mouse has to be followed.
  const press = ({ pointerType, button, clientX }: PointerEvent) => {
    if (pointerType !== 'mouse' || button !== 0 || !scrollEnabled || !strip.current) return;
    mouse.current = { from: clientX, scrolled: strip.current.scrollLeft, isDragging: false };
  };
  const drag = ({ clientX, pointerId }: PointerEvent) => {
    if (!mouse.current || !strip.current) return;
    const way = mouse.current.from - clientX;
    if (!mouse.current.isDragging) {
      if (Math.abs(way) < DRAG_START) return;
      mouse.current.isDragging = true;
      letGo();
      strip.current.setPointerCapture(pointerId);
      strip.current.style.scrollSnapType = 'none';
      enter('dragging');
    }
    strip.current.scrollLeft = mouse.current.scrolled + way;
  };
  const release = ({ type, clientX }: PointerEvent) => {
    // A finger has taken the strip along.
    if (type === 'pointercancel') letGo();
    const dragged = mouse.current;
    mouse.current = undefined;
    if (!dragged?.isDragging || !strip.current) return;
    const way = (dragged.from - clientX) / strip.current.clientWidth;
    const step = Math.abs(way) > 0.2 ? Math.sign(way) : 0;
    const last = Children.count(children) - 1;
    turnTo(Math.max(0, Math.min(last, page.current + step)));
  };

  return (
    <View style={style}>
      <div
        ref={strip}
        onScroll={followScroll}
        onWheel={letGo}
        onPointerDown={press}
        onPointerMove={drag}
        onPointerUp={release}
        onPointerCancel={release}
        style={{ ...stripStyle, overflowX: scrollEnabled ? 'auto' : 'hidden' }}
      >
        {Children.map(children, (child) => (
          <div style={pageStyle}>{child}</div>
        ))}
      </div>
    </View>
  );
}

const stripStyle: CSSProperties = {
  position: 'absolute',
  inset: 0,
  display: 'flex',
  overflowY: 'hidden',
  scrollSnapType: SNAP,
  overscrollBehaviorX: 'contain',
  userSelect: 'none',
};
const pageStyle: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  flex: '0 0 100%',
  minWidth: 0,
  height: '100%',
  scrollSnapAlign: 'start',
  scrollSnapStop: 'always',
};
