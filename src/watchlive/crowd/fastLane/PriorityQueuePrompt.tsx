import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import TokensIcon from '@/artwork/TokensIcon';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { Lottie } from '@/platform/Lottie';
import { MyText } from '@/ui/MyText';
import { Arriving, TapGuard } from '@/ui/TapGuard';
import { TextButtonBase } from '@/ui/TextButtonBase';
import { STOPWATCH_MS, stopwatch, stopwatchColors } from './stopwatch';

export const DEFAULT_PROMPT_SHOW_DELAY = 1500;
const SLIDE = { duration: 300 };
const HIDDEN_OFFSET = 255;
const STOPWATCH_SPEED = 1.1;
/** A phone that can't play the stopwatch still lets the prompt go. */
const LONGEST_PLAY_MS = STOPWATCH_MS / STOPWATCH_SPEED + 500;

type Props = {
  cost: number;
  onConfirm: () => void;
  onDecline: () => void;
  loading: boolean;
  error?: string;
  /** The player is in the fast lane: the stopwatch runs to its check. */
  isJoined: boolean;
  /** The stopwatch has run. */
  animationCallback: () => void;
  shouldExit: boolean;
  onExitComplete: () => void;
  promptShowDelay?: number;
  serverTextDict: ServerTextDict;
};

/** Offers a place ahead for tokens. Takes no tap while it can't be seen. */
export function PriorityQueuePrompt({
  cost,
  onConfirm,
  onDecline,
  loading,
  error,
  isJoined,
  animationCallback,
  shouldExit,
  onExitComplete,
  promptShowDelay = DEFAULT_PROMPT_SHOW_DELAY,
  serverTextDict: texts,
}: Props) {
  const shown = useSharedValue(0);
  const [phase, setPhase] = useState<'hidden' | 'entering' | 'up'>('hidden');
  const left = useEffectEvent(() => onExitComplete());
  const played = useEffectEvent(() => animationCallback());
  const [delayMs] = useState(promptShowDelay);

  useEffect(() => {
    if (shouldExit) {
      shown.value = withTiming(0, SLIDE);
      const timer = setTimeout(left, SLIDE.duration);
      return () => clearTimeout(timer);
    }
    const entering = setTimeout(() => {
      setPhase('entering');
      shown.value = withTiming(1, SLIDE);
    }, delayMs);
    const entered = setTimeout(() => setPhase('up'), delayMs + SLIDE.duration);
    return () => {
      clearTimeout(entering);
      clearTimeout(entered);
    };
  }, [shouldExit, delayMs, shown]);

  useEffect(() => {
    if (!isJoined) return;
    const timer = setTimeout(played, LONGEST_PLAY_MS);
    return () => clearTimeout(timer);
  }, [isJoined]);

  const place = useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [{ translateY: HIDDEN_OFFSET * (1 - shown.value) }],
  }));
  const isOpen = phase === 'up' && !shouldExit;
  return (
    <Animated.View
      accessibilityElementsHidden={!isOpen}
      importantForAccessibility={isOpen ? 'auto' : 'no-hide-descendants'}
      // The chat behind it goes on until then.
      style={[styles.prompt, phase === 'hidden' && styles.hidden, place]}
    >
      <Arriving hasArrived={isOpen}>
        <View style={styles.box}>
          <Lottie
            // Phones start an animation only when it appears.
            key={String(isJoined)}
            source={stopwatch}
            colorFilters={stopwatchColors}
            autoPlay={isJoined}
            loop={false}
            speed={STOPWATCH_SPEED}
            style={styles.stopwatch}
            onAnimationFinish={(isCancelled) => isJoined && !isCancelled && animationCallback()}
          />
          <MyText style={styles.text}>{error || texts[ServerTextKey.JOIN_FAST_LANE]}</MyText>
        </View>
        <TapGuard key={error || cost} isUncalled={delayMs > 0 || !!error} style={styles.buttons}>
          <TextButtonBase
            title={error ? texts[ServerTextKey.CANCEL] : capitalizeEachWord(texts[ServerTextKey.ILL_WAIT])}
            onPress={onDecline}
            disabled={loading && !error}
            containerStyle={[
              styles.button,
              { backgroundColor: loading && !error ? MyColors.redPressed : MyColors.red },
            ]}
            titleStyle={styles.title}
          />
          {!error && (
            <TextButtonBase
              icon={<TokensIcon width={24} height={24} />}
              title={`${cost} ${texts[ServerTextKey.TOKENS]}`}
              subTitle={capitalizeEachWord(texts[ServerTextKey.TO_JOIN])}
              onPress={onConfirm}
              disabled={loading || shouldExit}
              loading={loading}
              containerStyle={[
                styles.button,
                { backgroundColor: loading ? MyColors.greenPressed : MyColors.green },
              ]}
              titleStyle={styles.title}
              subTitleStyle={styles.subTitle}
            />
          )}
        </TapGuard>
      </Arriving>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  prompt: { position: 'absolute', top: '35%', width: '80%', alignSelf: 'center', zIndex: 2 },
  hidden: { pointerEvents: 'none' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    paddingBottom: 28,
    borderWidth: 3,
    borderColor: MyColors.white,
    borderRadius: 18,
    // Chat and picture go on behind it.
    backgroundColor: 'rgba(0, 0, 0, 0.88)',
  },
  stopwatch: { width: 33, height: 33 },
  text: { flex: 1, color: MyColors.white, fontSize: 16 },
  buttons: { flexDirection: 'row', gap: 10, marginTop: -15, paddingHorizontal: 14 },
  button: {
    flex: 1,
    width: undefined,
    height: 48,
    margin: 0,
    marginVertical: 0,
    paddingHorizontal: 0,
    borderRadius: 24,
  },
  title: { fontSize: 16 },
  subTitle: { fontSize: 12 },
});
