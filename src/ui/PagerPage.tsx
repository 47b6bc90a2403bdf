import { createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DOUBLE_TAP_MS } from './TapGuard';

export const InFront = createContext(true);

/** Whether the page around the widget is the one on show; outside of pagers everything is. */
export const useIsInFront = () => useContext(InFront);

/** A page beside the one on show rests, and screen readers pass it by. */
export function PagerPage({ isInFront, children }: { isInFront: boolean; children: ReactNode }) {
  const isSeen = useIsInFront() && isInFront;
  return (
    <View collapsable={false} aria-hidden={!isInFront} style={styles.page}>
      <InFront value={isSeen}>{children}</InFront>
    </View>
  );
}

/** True while a page turns and shortly after: a double tap must not press what has just come under the finger. */
export const Turning = createContext(false);

export function useTurning() {
  const [isTurning, setIsTurning] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const turn = () => {
    setIsTurning(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setIsTurning(false), DOUBLE_TAP_MS);
  };
  return { isTurning, turn };
}

const styles = StyleSheet.create({ page: { flex: 1 } });
