import { type GestureResponderEvent, StyleSheet } from 'react-native';
import { Easing, useAnimatedStyle, withDelay, withSequence, withTiming } from 'react-native-reanimated';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import type { Sound } from '@/ui/Sounds';
import { useCycle } from '@/ui/useCycle';

const DEPTH = 8;
const half = { duration: 500, easing: Easing.linear };

type Props = {
  title: string;
  height: number;
  pressSound?: Sound;
  onPress: (event: GestureResponderEvent) => void;
};

/** A green button that sinks and rises by itself until somebody takes the hint. */
export function PulsingButton({ title, height, pressSound, onPress }: Props) {
  const pulse = useCycle(() => withSequence(withDelay(1000, withTiming(1, half)), withTiming(0, half)));
  const sunk = useAnimatedStyle(() => ({
    marginTop: -DEPTH * (1 - pulse.value),
    paddingBottom: DEPTH * (1 - pulse.value),
  }));
  return (
    <GameButton
      colorPrimary={MyColors.green}
      colorShadow={MyColors.greenPressed}
      shadowHeight={DEPTH}
      pressSound={pressSound}
      onPress={onPress}
      animatedStyle={sunk}
      style={[styles.button, { height }]}
    >
      <MyText numberOfLines={1} maxScale={1} style={styles.title}>
        {title}
      </MyText>
    </GameButton>
  );
}

const styles = StyleSheet.create({
  button: { width: '90%', marginBottom: 8, alignSelf: 'center' },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: ThemeFontSizes.Large },
});
