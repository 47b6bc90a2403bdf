import { useEffect, useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { MyText } from '@/ui/MyText';

const STEP_MS = 500;
const MOST_DOTS = 3;
/** In place of the dots that are still to come, so that the letters keep their size. */
const NO_BREAK_SPACE = '\u00a0';

type Props = { text: string; isWaiting: boolean; style: StyleProp<TextStyle> };

/** Shows that something is to come. */
export function WaitingTitle({ text, isWaiting, style }: Props) {
  const [dots, setDots] = useState(0);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => setDots((count) => (count + 1) % (MOST_DOTS + 1)), STEP_MS);
    return () => clearInterval(timer);
  }, [isWaiting]);
  return (
    <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={style}>
      {text + '.'.repeat(dots).padEnd(MOST_DOTS, NO_BREAK_SPACE)}
    </MyText>
  );
}
