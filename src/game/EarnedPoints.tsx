/*
 * Shows earned points beside a coin and, if a bonus was awarded, a second line that names it.
 * AnimatedCount runs up to the total and reports its end, which stores the total it reached. The
 * sparkles compare that stored number with the present total, so a new total brings them back
 * without a reset.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { Lottie } from '@/platform/Lottie';
import { AnimatedCount } from '@/ui/AnimatedCount';
import { MyText } from '@/ui/MyText';
import { sparkles, spinningCoin } from './parts/preview/coins';

type Props = {
  points: number;
  coinSize?: number;
  /**
   * Comes after the score's own style, so it wins where both set the same property.
   */
  scoreStyle?: StyleProp<TextStyle>;
  firstRoundBonusAwarded?: boolean;
  firstRoundBonusPoints?: number;
  /** Step of the count-up. */
  customIncrement?: number;
};

/** A score that counts up beside a turning coin. */
export function EarnedPoints({
  points,
  coinSize = 40,
  scoreStyle,
  firstRoundBonusAwarded = false,
  firstRoundBonusPoints = 0,
  customIncrement,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // With 120 points and a bonus of 50 the count runs to 170 if the bonus is awarded, else to 120.
  const total = firstRoundBonusAwarded ? points + firstRoundBonusPoints : points;
  // The total whose count is over, not a mere flag. Undefined until the first one ends, which
  // equals no number, so the sparkles start at once for points above zero.
  const [counted, setCounted] = useState<number>();
  // Changes only with the total, so a redraw for another reason hands AnimatedCount the same
  // function.
  const stopSparkles = useCallback(() => setCounted(total), [total]);
  return (
    <View style={styles.column}>
      <View style={styles.row}>
        <Lottie source={spinningCoin} autoPlay loop style={{ width: coinSize, height: coinSize }} />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.score, scoreStyle]}>
          <AnimatedCount number={total} customIncrement={customIncrement} onFinish={stopSparkles} />{' '}
          {texts[points + firstRoundBonusPoints === 1 ? ServerTextKey.SINGULAR_POINT : ServerTextKey.POINTS]}
        </MyText>
        {points > 0 && counted !== total && (
          <Lottie source={sparkles} autoPlay loop resizeMode="cover" style={styles.sparkles} />
        )}
      </View>
      {firstRoundBonusAwarded && (
        <View style={styles.row}>
          <View style={[styles.popper, styles.turned]}>
            <PartyPopper />
          </View>
          <MyText style={styles.thanks}>
            {`${texts[ServerTextKey.FIRST_TOURNAMENT_BONUS_TXT]} `}
            <MyText style={styles.bonus}>
              {`${fillText(texts[ServerTextKey.X_BONUS_POINTS], firstRoundBonusPoints)}!`}
            </MyText>
          </MyText>
          <View style={styles.popper}>
            <PartyPopper />
          </View>
        </View>
      )}
    </View>
  );
}

// Drawn, since not every browser has a font for the emoji.
const PartyPopper = () => (
  <MaterialCommunityIcons name="party-popper" size={40} color={MyColors.yellow} aria-hidden />
);

/**
 * Digits of equal width keep the line from trembling while it counts. The sparkles are absolute
 * and take no touches, so they neither push the score aside nor cover anything that can be
 * pressed.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 8, maxWidth: '100%' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, maxWidth: '100%' },
  score: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    fontVariant: ['tabular-nums'],
  },
  sparkles: { position: 'absolute', top: 4, right: 0, width: 100, height: '70%', pointerEvents: 'none' },
  popper: { flex: 1, alignItems: 'center' },
  turned: { transform: [{ rotate: '270deg' }] },
  thanks: { flex: 2, color: MyColors.white, textAlign: 'center', fontSize: ThemeFontSizes.Medium },
  bonus: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
});
