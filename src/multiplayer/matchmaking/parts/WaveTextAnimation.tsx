import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
} from 'react-native-reanimated';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { useAppState } from '@/domain/useAppState';
import { baseText, MyText } from '@/ui/MyText';

const MEASURED_SIZE = 28;
const STEP_MS = 200;
const LEAP = 15;
const LIGHT = { mass: 0.1, damping: 4, stiffness: 40, energyThreshold: 1e-4 };

/** A line that fills its width, with a bounce running through its letters. */
export function WaveTextAnimation({ text, width }: { text: string; width: number }) {
  const [measured, setMeasured] = useState({ text: '', width: 0 });
  const isAway = useAppState() === 'background';
  const letters = [...measured.text];
  const fontSize = measured.width && Math.floor((width / measured.width) * MEASURED_SIZE);
  return (
    <View accessible accessibilityLabel={text} accessibilityLiveRegion="polite" style={{ width }}>
      <View style={styles.ruler} aria-hidden>
        <MyText
          key={text}
          allowFontScaling={false}
          numberOfLines={1}
          style={[styles.letter, { fontSize: MEASURED_SIZE }]}
          onLayout={({ nativeEvent }) => setMeasured({ text, width: nativeEvent.layout.width })}
        >
          {text}
        </MyText>
      </View>
      {fontSize > 0 && (
        <View key={measured.text} aria-hidden style={styles.line}>
          {letters.map((letter, index) => (
            <Letter
              // biome-ignore lint/suspicious/noArrayIndexKey: a letter is its place in the text
              key={index}
              letter={letter}
              index={index}
              count={letters.length}
              fontSize={fontSize}
              isStill={isAway}
            />
          ))}
        </View>
      )}
    </View>
  );
}

type LetterProps = { letter: string; index: number; count: number; fontSize: number; isStill: boolean };

function Letter({ letter, index, count, fontSize, isStill }: LetterProps) {
  const height = useSharedValue(0);
  useEffect(() => {
    if (isStill) return;
    const leap = () => withSequence(withSpring(-1, LIGHT), withSpring(0, LIGHT));
    const pause = Math.max(0, count - 2) * STEP_MS;
    height.value = withSequence(withDelay(index * STEP_MS, leap()), withRepeat(withDelay(pause, leap()), -1));
    return () => {
      cancelAnimation(height);
      height.value = 0;
    };
  }, [height, index, count, isStill]);
  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: LEAP * height.value }] }));
  return (
    <Animated.Text allowFontScaling={false} style={[baseText, styles.letter, { fontSize }, lifted]}>
      {letter === ' ' ? '\u00a0' : letter}
    </Animated.Text>
  );
}

const styles = StyleSheet.create({
  // Wide enough for any line: a text that wraps has no width of its own.
  ruler: { position: 'absolute', flexDirection: 'row', width: 4000, opacity: 0, pointerEvents: 'none' },
  line: { flexDirection: 'row', justifyContent: 'center' },
  letter: {
    paddingRight: 4,
    marginRight: -4,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 2, height: 2 },
    textShadowRadius: 2,
  },
});
