/*
 * Draws a row of dots that follow a shared value. Each dot compares its own page with `place` in
 * an animated style, so a swipe moves them without a React render.
 */
import { StyleSheet, View } from 'react-native';
import Animated, {
  interpolate,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { MyColors } from '@/domain/Theme';

/**
 * `place` counts pages from 0 and may lie between two of them.
 */
type Props = { count: number; place: SharedValue<number>; activeColor: string };

/** One dot per page; the one in view is long. */
export function PageDots({ count, place, activeColor }: Props) {
  return (
    <View style={styles.row}>
      {Array.from({ length: count }, (_, page) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place
        <Dot key={page} page={page} place={place} activeColor={activeColor} />
      ))}
    </View>
  );
}

function Dot({ page, place, activeColor }: Omit<Props, 'count'> & { page: number }) {
  const stretched = useAnimatedStyle(() => {
    // Capped at 1, so dots further off all look alike. At 1.25, dot 1 is 25 wide with opacity 0.8
    // and dot 2 is 15 wide with 0.4; together they stay 40, so the row keeps its width.
    const away = Math.min(1, Math.abs(place.value - page));
    return {
      width: interpolate(away, [0, 1], [30, 10]),
      opacity: interpolate(away, [0, 1], [1, 0.2]),
      backgroundColor: interpolateColor(away, [0, 1], [activeColor, MyColors.white]),
    };
  });
  return <Animated.View style={[styles.dot, stretched]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', paddingVertical: 8 },
  dot: { height: 10, marginHorizontal: 5, borderRadius: 5 },
});
