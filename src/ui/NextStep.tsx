import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

const DOUBLE_TAP_MS = 400;
const SURPRISE_MS = 1000;

type Props = {
  /** Nobody asked for the dialog: it takes longer until the player has seen it. */
  isUncalled?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** What appears where the finger still is, whose next tap must not press it: it may cost tokens, or skip a prize. */
export function NextStep({ isUncalled = false, style, children }: Props) {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsReady(true), isUncalled ? SURPRISE_MS : DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [isUncalled]);
  return <View style={[style, { pointerEvents: isReady ? 'auto' : 'none' }]}>{children}</View>;
}
