import { Path } from '@shopify/react-native-skia';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { MY_FONT_FAMILY_BOLD, scaledFontSize } from '@/domain/Theme';
import { every } from '@/domain/utils/every';
import { Drawing } from '@/ui/Drawing';
import { MyText } from '@/ui/MyText';

const WHITE = '#FFFFFF';
const ORANGE = '#FF6A00';
const RED = '#FE0003';

const colorAt = (seconds: number) => (seconds >= 12 ? WHITE : seconds >= 6 ? ORANGE : RED);

// From the top against the clock's way, so that the time that is over opens a gap in its way.
const RING = 'M30 3A27 27 0 1 0 30.01 3';

type Props = {
  maxSeconds: number;
  /** As the server last told them. */
  currentSeconds: number;
  countingDown: boolean;
  enableColorChange?: boolean;
};

/** Counts by itself between the server's reports, so nothing around it is drawn again for a second that went by. */
export function CountDown({ maxSeconds, currentSeconds, countingDown, enableColorChange = true }: Props) {
  const reported = Math.max(0, Math.floor(currentSeconds));
  const [shown, setShown] = useState(reported);
  const stopTicking = useRef<() => void>(undefined);
  const lastReported = useRef<number>(undefined);
  const timeLeft = useSharedValue(1);
  const pulse = useSharedValue(0);

  useEffect(() => {
    const isNews = reported !== lastReported.current;
    lastReported.current = reported;

    const stand = () => {
      stopTicking.current?.();
      stopTicking.current = undefined;
      cancelAnimation(timeLeft);
    };
    const show = () => {
      setShown(reported);
      timeLeft.value = maxSeconds > 0 ? Math.min(1, reported / maxSeconds) : 1;
    };
    const run = () => {
      timeLeft.value = withTiming(0, { duration: reported * 1000, easing: Easing.linear });
      let left = reported;
      stopTicking.current = every(1000, () => {
        if (left === 0) return;
        left -= 1;
        setShown(left);
        pulse.value = withSequence(withTiming(1, { duration: 500 }), withTiming(0, { duration: 0 }));
      });
    };

    if (!countingDown) {
      if (stopTicking.current) stand();
      else if (isNews) show();
    } else if (maxSeconds > 0 && (isNews || !stopTicking.current)) {
      stand();
      show();
      run();
    }
  }, [reported, countingDown, maxSeconds, timeLeft, pulse]);
  useEffect(() => () => stopTicking.current?.(), []);

  const beat = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(pulse.value, [0, 0.5, 1], [1, 1.2, 1]) }],
  }));
  const color = enableColorChange ? colorAt(shown) : WHITE;
  return (
    <View style={styles.box}>
      <Animated.View style={beat}>
        <MyText maxScale={1} style={[styles.digits, { color }]}>
          {shown}
        </MyText>
      </Animated.View>
      <Drawing style={StyleSheet.absoluteFill}>
        <Path path={RING} style="stroke" strokeWidth={5} color={WHITE} opacity={0.25} />
        <Path path={RING} style="stroke" strokeWidth={5} strokeCap="round" color={color} end={timeLeft} />
      </Drawing>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: 60, height: 60, alignItems: 'center', justifyContent: 'center' },
  digits: {
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: scaledFontSize(24),
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
  },
});
