import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import PagerView from 'react-native-pager-view';

export type PagerHandle = { setPage(index: number): void; setPageWithoutAnimation(index: number): void };
/** "idle" when the pager rests. */
export type PagerScrollState = 'idle' | 'dragging' | 'settling';

export type PagerProps = {
  ref?: Ref<PagerHandle>;
  /** One view per page. */
  children: ReactNode;
  initialPage?: number;
  scrollEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
  onPageSelected?: (index: number) => void;
  /** `place` is a page number with the fraction of the way to the next. */
  onScroll?: (place: number) => void;
  onScrollStateChanged?: (state: PagerScrollState) => void;
};

export function Pager({ ref, onPageSelected, onScroll, onScrollStateChanged, ...pager }: PagerProps) {
  return (
    <PagerView
      {...pager}
      ref={ref as Ref<PagerView>}
      onPageSelected={({ nativeEvent }) => onPageSelected?.(nativeEvent.position)}
      onPageScroll={({ nativeEvent }) => onScroll?.(nativeEvent.position + nativeEvent.offset)}
      onPageScrollStateChanged={({ nativeEvent }) => onScrollStateChanged?.(nativeEvent.pageScrollState)}
    />
  );
}
