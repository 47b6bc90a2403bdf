import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';

const DOUBLE_TAP_MS = 400;

/** A dialog in the place of the one before, whose double tap must not press what has just appeared: it may cost tokens. */
export function NextStep({ children }: { children: ReactNode }) {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsReady(true), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return <View style={{ pointerEvents: isReady ? 'auto' : 'none' }}>{children}</View>;
}
