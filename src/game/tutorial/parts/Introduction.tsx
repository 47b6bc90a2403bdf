import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { FadeOut } from 'react-native-reanimated';
import PhoneMascotArt from '@/artwork/PhoneMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { PulsingLine } from './PulsingLine';
import { WordBox } from './WordBox';

const MASCOT_HEIGHT = 160;

export function Introduction({ onStart }: { onStart(): void }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <Animated.View exiting={FadeOut} style={styles.layer}>
      <Pressable accessibilityRole="button" style={styles.whole} onPress={onStart}>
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
  whole: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  lowerHalf: { width: 290, height: '50%', gap: 30 },
  mascot: { position: 'absolute', right: 6, top: 20 - MASCOT_HEIGHT },
});
