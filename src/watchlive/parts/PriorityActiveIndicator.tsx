import Ionicons from '@expo/vector-icons/Ionicons';
import { memo, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

const DELAY_MS = 2000;
const SLIDE_MS = 300;

/** Slides in once the player has the fast lane. */
export const PriorityActiveIndicator = memo(function PriorityActiveIndicator({
  activeText,
}: {
  activeText: string;
}) {
  const x = useSharedValue(-200);
  useEffect(() => {
    x.value = withDelay(DELAY_MS, withTiming(2, { duration: SLIDE_MS }));
  }, [x]);
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: x.value }] }));
  return (
    <Animated.View style={[styles.chip, place]}>
      <Ionicons name="stopwatch" size={16} color={MyColors.white} />
      <MyText style={styles.text}>{activeText}</MyText>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  chip: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 9,
    height: 28,
    borderRadius: 10,
    backgroundColor: 'rgba(13, 135, 0, 0.8)',
  },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Tiny },
});
