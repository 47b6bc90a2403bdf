import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { serverNow } from '@/domain/serverClock';
import { useAppState } from '@/domain/useAppState';
import { every } from '@/domain/utils/every';

type Countdown = {
  /** Seconds to count, where they are not simply those until `endsAt`. A new number starts the count afresh. */
  until?: number;
  /** The real end by the backend's clock, in milliseconds since 1970: whole seconds may run out earlier, but `onFinish` then waits for it. */
  endsAt?: number;
  paused?: boolean;
  onFinish?: () => void;
  onTick?: (secondsLeft: number, before: number) => void;
  /** The app is back and time is left. */
  onReturn?: (secondsLeft: number) => void;
};

const secondsOf = ({ until, endsAt = 0 }: Countdown) =>
  Math.max(0, until ?? Math.floor((endsAt - serverNow()) / 1000)) || 0;

/**
 * Seconds left. It ticks in the foreground only; time away is subtracted on return, whether or not the
 * screen around it has the focus.
 */
export function useCountdown(countdown: Countdown) {
  const { until, endsAt, paused = false, onFinish, onTick, onReturn } = countdown;
  const [shown, setShown] = useState(() => secondsOf(countdown));
  // A busy app may tick twice before it draws, so the count itself does not wait for drawing.
  const left = useRef(shown);
  const leftAt = useRef<number>(undefined);

  const ending = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(ending.current), []);
  const finish = useEffectEvent(() => {
    clearTimeout(ending.current);
    const earlyMs = (endsAt ?? 0) - serverNow();
    if (earlyMs > 0) ending.current = setTimeout(() => finish(), earlyMs);
    else onFinish?.();
  });

  const set = (secondsLeft: number) => {
    left.current = secondsLeft;
    setShown(secondsLeft);
  };

  const appState = useAppState(
    () => {
      const awayMs = leftAt.current === undefined ? 0 : Date.now() - leftAt.current;
      leftAt.current = undefined;
      if (paused || awayMs <= 0 || left.current === 0) return;
      set(Math.floor(Math.max(0, left.current - awayMs / 1000)));
      if (left.current === 0) finish();
      else onReturn?.(left.current);
    },
    () => {
      // Phones report leaving twice, first as inactive.
      leftAt.current ??= Date.now();
    },
  );
  const running = appState === 'active' && !paused;

  const restart = useEffectEvent(() => {
    // Drawn while the app is away.
    if (appState !== 'active') leftAt.current ??= Date.now();
    clearTimeout(ending.current);
    if (running) set(secondsOf(countdown));
    // Less than a second is left: there is nothing to count, yet the end is still to come.
    if (left.current === 0 && endsAt !== undefined && endsAt > serverNow()) finish();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new end restarts the count, nothing else does
  useEffect(() => restart(), [until, endsAt]);

  const tick = useEffectEvent(() => {
    const before = left.current;
    if (before === 0) return;
    set(Math.max(0, before - 1));
    onTick?.(left.current, before);
    if (left.current === 0) finish();
  });
  const ticking = running && shown > 0;
  useEffect(() => {
    if (ticking) return every(1000, () => tick());
  }, [ticking]);

  return shown;
}

const twoDigits = (count: number) => String(Math.floor(count)).padStart(2, '0');

/** Hours are not reduced to days: three days are 72 hours. */
export const clockOf = (secondsLeft: number) => ({
  hours: twoDigits(secondsLeft / 3600),
  minutes: twoDigits((secondsLeft / 60) % 60),
  seconds: twoDigits(secondsLeft % 60),
});
