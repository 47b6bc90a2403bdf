import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY, MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { AnimatedCount } from '@/ui/AnimatedCount';
import { MyText } from '@/ui/MyText';

const TEXT_SIZE = 24;
const WINNING_TEXT_SIZE = 26;
/** All rows of a match together. */
const REVEAL_MS = 800;

type Props = {
  index: number;
  holeName: string;
  playerOneScore?: number;
  playerTwoScore?: number;
  /** Without the total's row. */
  holeCount: number;
  /** Asks for the rows up to this one. */
  updateIndex: (index: number) => void;
  headerStyle?: StyleProp<TextStyle>;
};

/** Both players' scores beside a hole's name. They count up, and the higher one grows. */
export function ScoreRankRow({
  index,
  holeName,
  playerOneScore,
  playerTwoScore,
  holeCount,
  updateIndex,
  headerStyle,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [delayMs] = useState(REVEAL_MS / (holeCount + 1));
  const growth = useSharedValue(0);
  const finish = useEffectEvent(() => updateIndex(index + 1));
  useEffect(() => {
    const report = () => finish();
    growth.value = withDelay(
      delayMs,
      withTiming(1, undefined, (hasGrown) => {
        if (hasGrown) scheduleOnRN(report);
      }),
    );
    return () => cancelAnimation(growth);
  }, [delayMs, growth]);
  const winning = useAnimatedStyle(() => ({
    fontSize: TEXT_SIZE + (WINNING_TEXT_SIZE - TEXT_SIZE) * growth.value,
    fontFamily: growth.value === 1 ? MY_FONT_FAMILY_EXTRA_BOLD : MY_FONT_FAMILY,
  }));

  const [one, two] = [playerOneScore ?? 0, playerTwoScore ?? 0];
  const score = (value: number | undefined, wins: boolean) => (
    <Animated.Text allowFontScaling={false} numberOfLines={1} style={[styles.score, wins && winning]}>
      {value === undefined ? texts[ServerTextKey.DNP] : <AnimatedCount number={value} />}
    </Animated.Text>
  );
  const spoken = [playerOneScore, playerTwoScore].map((value) => value ?? texts[ServerTextKey.DNP]);
  return (
    <View accessible accessibilityLabel={`${holeName}: ${spoken.join(', ')}`} style={styles.row}>
      {score(playerOneScore, one >= two)}
      <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.name, headerStyle]}>
        {holeName}
      </MyText>
      {score(playerTwoScore, two >= one)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
  score: {
    flex: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY,
    fontSize: TEXT_SIZE,
    includeFontPadding: false,
    textAlign: 'center',
  },
  name: {
    flex: 2,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: TEXT_SIZE,
    textAlign: 'center',
  },
});
