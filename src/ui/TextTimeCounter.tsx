import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, type TextProps } from 'react-native';
import { FittingText } from '@/platform/FittingText';
import { DEFAULT_MAX_SCALE } from './MyText';
import { clockOf, useCountdown } from './useCountdown';

type Props = TextProps & {
  /** Seconds to count down, where they are not simply those until `endsAt`. */
  until?: number;
  /** The real end in milliseconds since 1970, before which `onFinish` never comes. */
  endsAt?: number;
  onFinish?: () => void;
  /** A moment worth telling, in seconds before the end. */
  specificTimeInSecond?: number;
  onSpecificTimeEvent?: () => void;
  /** Leaves out leading hours and minutes that are 0. */
  removeZeroTimeValue?: boolean;
  pauseCounter?: boolean;
  onUnmountCounter?: (secondsLeft: number) => void;
};

export function TextTimeCounter({
  until,
  endsAt,
  onFinish,
  specificTimeInSecond = 0,
  onSpecificTimeEvent,
  removeZeroTimeValue = false,
  pauseCounter,
  onUnmountCounter,
  style,
  ...text
}: Props) {
  const secondsLeft = useCountdown({
    until,
    endsAt,
    paused: pauseCounter,
    onFinish,
    onTick: (left, before) => {
      if (left <= specificTimeInSecond && specificTimeInSecond < before) onSpecificTimeEvent?.();
    },
    onReturn: (left) => {
      if (left <= specificTimeInSecond) onSpecificTimeEvent?.();
    },
  });

  const unmounted = useEffectEvent(() => onUnmountCounter?.(secondsLeft));
  useEffect(() => () => unmounted(), []);

  const { hours, minutes, seconds } = clockOf(secondsLeft);
  const parts = [hours, minutes, seconds];
  if (removeZeroTimeValue && secondsLeft < 3600) parts.shift();
  if (removeZeroTimeValue && secondsLeft < 60) parts.shift();
  return (
    <FittingText maxFontSizeMultiplier={DEFAULT_MAX_SCALE} {...text} style={[styles.text, style]}>
      {parts.join(':')}
    </FittingText>
  );
}

const styles = StyleSheet.create({ text: { includeFontPadding: false } });
