/*
 * Shows at most one strip of news tucked under the play button. A ball bonus goes before an
 * expiry, and with neither the component renders nothing. Both variants put their content into
 * SubPlayButton, which places and animates it, at a size worked out from the measured layout of
 * the play button. When the expiry countdown ends, control goes back to the caller through
 * onExpire.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { Image, type LayoutRectangle, StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { CourseAggregate } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { LabelledTimeCounter } from '@/ui/LabelledTimeCounter';
import { MyText } from '@/ui/MyText';
import { SubPlayButton } from './SubPlayButton';

const lightning = require('../../../assets/lightning.png');

type Props = {
  course: CourseAggregate;
  /**
   * Just the width and height are read from this layout, so a shift of x or y alone changes
   * nothing here.
   */
  playButton: LayoutRectangle;
  hasBallBonus: boolean;
  hasPlayExpiry: boolean;
  onExpire: () => unknown;
};

/** News about the next round, below the play button: a bonus, or until when it has to be played. */
export function PlayPanel({ course, playButton, hasBallBonus, hasPlayExpiry, onExpire }: Props) {
  // Hooks have to run in the same order on each render, so this stands before the early returns.
  const texts = useAtomValue(serverTextDictAtom);
  // A button 200 wide and 100 high gives a panel 188 wide that slides down by 80. The 12 is twice
  // the left offset of 6 in SubPlayButton, which leaves 6 on both sides when panel and button
  // start at the same left edge.
  const place = { endY: playButton.height - 20, width: playButton.width - 12 };
  if (hasBallBonus) {
    // A course without a multiplier is announced as 1.
    const winnings = fillText(texts[ServerTextKey.X_X_WINNINGS], course.ballColorBonusMultiplier ?? 1);
    return (
      <SubPlayButton {...place}>
        <Image source={lightning} resizeMode="contain" style={styles.lightning} />
        <MyText numberOfLines={2} adjustsFontSizeToFit style={[styles.text, styles.wide]}>
          {`${capitalizeEachWord(texts[ServerTextKey.BONUS_BALL_ACTIVE])}\n${capitalizeEachWord(winnings)}`}
        </MyText>
      </SubPlayButton>
    );
  }
  if (!hasPlayExpiry) return null;
  const endsAt = Date.parse(course.coursePricingDTO?.expiryDate ?? '');
  return (
    <SubPlayButton {...place}>
      <LinearGradient
        colors={[MyColors.defaultTopGradient, MyColors.defaultBottomGradient]}
        style={styles.badge}
      >
        <MaterialCommunityIcons name="timer-outline" size={20} color={MyColors.white} />
      </LinearGradient>
      <MyText numberOfLines={2} adjustsFontSizeToFit style={[styles.text, styles.wide]}>
        {`${capitalizeEachWord(texts[ServerTextKey.THIS_PLAY_EXPIRES_IN])}:`}
      </MyText>
      <LabelledTimeCounter
        endsAt={endsAt}
        size={10}
        digitStyle={styles.narrow}
        separatorStyle={styles.white}
        timeLabelStyle={styles.white}
        onFinish={onExpire}
      />
    </SubPlayButton>
  );
}

/**
 * The wide style takes the room that the icon and the counter leave, and adjustsFontSizeToFit
 * shrinks the text to fit it. The badge is a circle because its radius of 15 is half of its side.
 */
const styles = StyleSheet.create({
  lightning: { width: 25, height: 25 },
  badge: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  text: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Tiny,
    textAlign: 'center',
  },
  wide: { flex: 1 },
  narrow: { paddingHorizontal: 0 },
  white: { color: MyColors.white },
});
