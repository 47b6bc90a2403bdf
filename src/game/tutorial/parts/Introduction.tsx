import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import PhoneMascotArt from '@/artwork/PhoneMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { PulsingLine } from './PulsingLine';
import { WordBox } from './WordBox';

const MASCOT_HEIGHT = 160;
const FADE_MS = 300;

type Props = { onStart(): void; onGone(): void };

export function Introduction({ onStart, onGone }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [isLeaving, setIsLeaving] = useState(false);
  const opacity = useSharedValue(1);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.value }));

  const start = () => {
    setIsLeaving(true);
    opacity.value = withTiming(0, { duration: FADE_MS }, () => scheduleOnRN(onGone));
    onStart();
  };
  return (
    // While it fades, a quick thumb is already at the controls below.
    <Animated.View style={[styles.layer, fading, isLeaving && styles.gone]}>
      <Pressable accessibilityRole="button" style={styles.whole} onPress={start}>
        <View style={styles.lowerHalf}>
          <View style={styles.mascot}>
            <PhoneMascotArt height={MASCOT_HEIGHT} width={MASCOT_HEIGHT * 0.83} />
          </View>
          <WordBox text={texts[ServerTextKey.START_FIRST_ROUND_TXT]} />
          <PulsingLine text={texts[ServerTextKey.TAP_TO_CONTINUE]} />
        </View>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: StyleSheet.absoluteFill,
  gone: { pointerEvents: 'none' },
  whole: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  lowerHalf: { width: 304, height: '50%', gap: 30 },
  mascot: { position: 'absolute', right: 6, top: 20 - MASCOT_HEIGHT },
});
