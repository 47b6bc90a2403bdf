import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Text } from 'react-native';
import { numberWithCommas } from '@/domain/utils/numbers';

type Props = { number: number; customIncrement?: number; onFinish?: () => void };

/** Counts up to a number. The text takes the style of the text around it. */
export function AnimatedCount({ number, customIncrement, onFinish }: Props) {
  const [shown, setShown] = useState(0);
  const count = useRef(0);
  const finished = useEffectEvent(() => onFinish?.());

  useEffect(() => {
    const oneDigit = String(number).length === 1;
    const step = customIncrement || (oneDigit ? 1 : Math.ceil(number / 45));
    const timer = setInterval(
      () => {
        const next = count.current + step;
        count.current = Math.min(next, number);
        setShown(count.current);
        if (next <= number) return;
        clearInterval(timer);
        finished();
      },
      oneDigit ? 50 : 15,
    );
    return () => {
      clearInterval(timer);
      // Whoever waits for the end hears of it even if the count is cut short.
      finished();
    };
  }, [number, customIncrement]);

  return <Text>{numberWithCommas(shown)}</Text>;
}
