import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { PullToRefreshProps } from './PullToRefresh';

const ENOUGH_PX = 70;
const FARTHEST_PX = 90;
const RESTING = 'translateY(-60px)';

/** The toolkit's own indicator does nothing in the browser; this one follows a finger that pulls the list's top. */
export function PullToRefresh({
  onRefresh,
  offset = 0,
  color = '#fff',
  style,
  children,
}: PullToRefreshProps & { style?: StyleProp<ViewStyle>; children?: ReactNode }) {
  const box = useRef<HTMLElement>(null);
  const indicator = useRef<HTMLElement>(null);

  const refresh = useEffectEvent(onRefresh);
  useEffect(() => {
    const list = box.current?.firstElementChild as HTMLElement | null | undefined;
    const sign = indicator.current;
    if (!list || !sign) return;
    list.style.overscrollBehaviorY = 'contain'; // the browser's own pull reloads the page
    let from: number | undefined;
    let pulled = 0;

    const show = () => {
      const way = Math.min(pulled * 0.6, FARTHEST_PX);
      sign.style.transform = pulled > 0 ? `translateY(${way - 40}px) rotate(${way * 4}deg)` : RESTING;
      sign.style.opacity = pulled > 0 ? String(Math.min(1, pulled / ENOUGH_PX)) : '0';
    };
    const start = ({ touches }: TouchEvent) => {
      from = list.scrollTop <= 0 ? touches[0]?.clientY : undefined;
    };
    const move = ({ touches }: TouchEvent) => {
      if (from === undefined) return;
      pulled = list.scrollTop > 0 ? 0 : Math.max(0, (touches[0]?.clientY ?? from) - from);
      show();
    };
    const end = () => {
      const isEnough = pulled >= ENOUGH_PX;
      from = undefined;
      pulled = 0;
      show();
      if (isEnough) refresh();
    };
    const listening = new AbortController();
    const options = { passive: true, signal: listening.signal };
    list.addEventListener('touchstart', start, options);
    list.addEventListener('touchmove', move, options);
    list.addEventListener('touchend', end, options);
    list.addEventListener(
      'touchcancel',
      () => {
        from = undefined;
        pulled = 0;
        show();
      },
      options,
    );
    return () => listening.abort();
  }, []);

  // In the browser a view's handle is its element.
  return (
    <View ref={box as never} style={style}>
      {children}
      <View
        ref={indicator as never}
        aria-hidden
        style={[styles.indicator, { top: offset, borderColor: color, borderTopColor: 'transparent' }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  indicator: {
    position: 'absolute',
    alignSelf: 'center',
    width: 28,
    height: 28,
    borderWidth: 4,
    borderRadius: 14,
    opacity: 0,
    pointerEvents: 'none',
  },
});
