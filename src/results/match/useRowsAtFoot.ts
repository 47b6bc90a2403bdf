import { useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

/**
 * Keeps a growing list at its end, but never cuts the row on top in half: a row without room goes whole, and the list
 * gets as much more room at its foot. The last row stays on top, however high it is.
 */
export function useRowsAtFoot() {
  const list = useRef<ScrollView>(null);
  const tops = useRef<number[]>([]);
  const heights = useRef({ list: 0, rows: 0 });
  const top = useRef(0);
  const [footHeight, setFootHeight] = useState(0);

  const scroll = () => list.current?.scrollTo({ y: top.current, animated: true });
  const settle = () => {
    const excess = Math.max(0, heights.current.rows - heights.current.list);
    top.current = tops.current.find((one) => one >= excess) ?? tops.current.at(-1) ?? 0;
    setFootHeight(Math.max(0, top.current - excess));
    scroll();
  };
  const measure =
    (of: 'list' | 'rows') =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      heights.current[of] = layout.height;
      settle();
    };
  return {
    list: { ref: list, onLayout: measure('list'), onContentSizeChange: scroll },
    onRowsLayout: measure('rows'),
    onRowLayout:
      (index: number) =>
      ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
        tops.current[index] = layout.y;
        settle();
      },
    footHeight,
  };
}
