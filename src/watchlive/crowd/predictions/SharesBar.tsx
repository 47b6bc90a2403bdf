import FontAwesome5 from '@expo/vector-icons/FontAwesome5';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { OUTCOME_COLORS, OUTCOME_SHADOWS } from './outcomeColors';

const SPRING = { mass: 1, damping: 21, stiffness: 166 };
const SMALLEST = 8;

/** Neither colour gets too thin to be seen. */
function barOf(left: number, total: number) {
  if (!total) return 50;
  return left === 0 || left === 100 ? left : Math.min(Math.max(left, SMALLEST), 100 - SMALLEST);
}

type Props = {
  predictionId?: string;
  leftPercentage: number;
  rightPercentage: number;
  totalPredictions: number;
  isRunning: boolean;
};

/** How the watchers are divided. */
export function SharesBar({
  predictionId,
  leftPercentage: left,
  rightPercentage: right,
  totalPredictions: total,
  isRunning,
}: Props) {
  const target = barOf(left, total);
  const width = useSharedValue(target);
  const shownId = useRef(predictionId);
  useEffect(() => {
    // Another prediction starts level, at once.
    if (shownId.current !== predictionId) width.value = 50;
    shownId.current = predictionId;
    if (total) width.value = withSpring(target, SPRING);
  }, [predictionId, target, total, width]);

  const leftWidth = useAnimatedStyle(() => ({ width: `${width.value}%` }));
  const joint = useAnimatedStyle(() => ({ left: `${width.value}%` }));
  const isWhole = left === 100 || right === 100;
  const tilt = left > right ? '-left' : left < right ? '-right' : '';
  return (
    <View style={!isRunning && styles.faint}>
      <View style={styles.shares}>
        <MyText style={[styles.share, styles.left]}>{`${Math.floor(left)}%`}</MyText>
        <MyText style={styles.total}>{total}</MyText>
        <MyText style={[styles.share, styles.right]}>{`${Math.floor(right)}%`}</MyText>
      </View>
      <View>
        <View style={styles.track}>
          <Animated.View style={leftWidth}>
            <Segment side={0} />
          </Animated.View>
          <View style={styles.rest}>
            <Segment side={1} />
          </View>
        </View>
        {!isWhole && (
          <Animated.View style={[styles.joint, joint]}>
            <FontAwesome5 name={`balance-scale${tilt}`} size={18} color={MyColors.white} />
          </Animated.View>
        )}
      </View>
    </View>
  );
}

const Segment = ({ side }: { side: 0 | 1 }) => (
  <LinearGradient
    colors={[OUTCOME_SHADOWS[side], OUTCOME_COLORS[side], OUTCOME_COLORS[side], OUTCOME_SHADOWS[side]]}
    style={styles.segment}
  />
);

const styles = StyleSheet.create({
  faint: { opacity: 0.5 },
  shares: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', height: 22 },
  share: { width: 60, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 16 },
  // The blue of the bar is too dark to be read on the panel.
  left: { color: '#6BA4FF' },
  right: { color: '#FF7A72', textAlign: 'right' },
  total: { color: MyColors.white, fontSize: 14 },
  track: { flexDirection: 'row', height: 24, borderRadius: 12, overflow: 'hidden' },
  rest: { flex: 1 },
  segment: { flex: 1 },
  joint: { position: 'absolute', top: 3, width: 30, marginLeft: -15, alignItems: 'center' },
});
