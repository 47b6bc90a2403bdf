import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export const DOUBLE_TAP_MS = 400;
const SURPRISE_MS = 1000;

/** Whether all that slides in around it has come to rest. */
export const Arrived = createContext(true);

type GuardProps = { hasArrived: boolean; style?: StyleProp<ViewStyle>; children?: ReactNode };

/** What slides in takes no taps until it has come to rest: nobody could read what they press. */
export function Arriving({ hasArrived, style, children }: GuardProps) {
  const isAroundStill = useContext(Arrived);
  return (
    <View collapsable={false} style={[style, { pointerEvents: hasArrived ? 'auto' : 'none' }]}>
      <Arrived value={isAroundStill && hasArrived}>{children}</Arrived>
    </View>
  );
}

/** For what slides in by itself: whether the slide is over. */
export function useArrival(slideMs: number) {
  const [hasArrived, setHasArrived] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setHasArrived(true), slideMs);
    return () => clearTimeout(timer);
  }, [slideMs]);
  return hasArrived;
}

type Props = {
  /** Nobody asked for it: it takes longer until the player has seen it. */
  isUncalled?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/**
 * What appears where the finger still is, whose next tap must not press it: it may cost tokens, or skip a prize. The
 * time counts from when it has come to rest.
 */
export function TapGuard({ isUncalled = false, style, children }: Props) {
  const hasArrived = useContext(Arrived);
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    if (!hasArrived) return;
    const timer = setTimeout(() => setIsReady(true), isUncalled ? SURPRISE_MS : DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [hasArrived, isUncalled]);
  return (
    <View collapsable={false} style={[style, { pointerEvents: isReady ? 'auto' : 'none' }]}>
      {children}
    </View>
  );
}
