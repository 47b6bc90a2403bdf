/*
 * Counts an offer down and makes its last seconds stand out in red. TextTimeCounter does the
 * counting; this component reacts to its events, and keeps just one state of its own, whether the
 * end is near. That flag colours the time and is handed to the cycle behind the pulse. When the
 * counter unmounts, the flag leaves together with the seconds left, and both come back as the
 * clock of the next mount.
 */
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, interpolate, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { TextTimeCounter } from '@/ui/TextTimeCounter';
import { useCycle } from '@/ui/useCycle';

/**
 * In seconds left; the counter reports when it reaches this mark.
 */
const ALMOST_OVER_S = 5;

/**
 * A countdown's state between two mounts: the seconds left, and whether the mark near the end was
 * already reached.
 */
export type OfferClock = { seconds: number; isAlmostOver: boolean };

type Props = {
  clock: OfferClock;
  onFinish: () => void;
  /** It goes with the offer's content, and goes on from here when that is back. */
  onPause: (clock: OfferClock) => void;
};

export function OfferCountdown({ clock, onFinish, onPause }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // The clock only sets the first value. A countdown resumed at 3 seconds is past the mark of 5
  // already, so the flag has to be carried over to keep the time red from the first frame.
  const [isAlmostOver, setIsAlmostOver] = useState(clock.isAlmostOver);
  // One beat takes a second, quick at first and slower towards its end.
  const beat = () => withTiming(1, { duration: 1000, easing: Easing.out(Easing.sin) });
  const second = useCycle(beat, true, isAlmostOver);
  // The size swells and returns within one beat: progress 0.25 gives 1.1, 0.5 gives 1.2, and 1
  // gives 1 again. Since it starts and ends at 1, beats can follow each other without a jump.
  const pulse = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(second.value, [0, 0.5, 1], [1, 1.2, 1]) }],
  }));
  return (
    <View style={styles.box}>
      <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.label}>
        {capitalizeEachWord(texts[ServerTextKey.OFFER_ENDS])}
      </MyText>
      <Animated.View style={pulse}>
        <TextTimeCounter
          until={clock.seconds}
          specificTimeInSecond={ALMOST_OVER_S}
          onSpecificTimeEvent={() => setIsAlmostOver(true)}
          removeZeroTimeValue
          onFinish={onFinish}
          onUnmountCounter={(seconds) => onPause({ seconds, isAlmostOver })}
          allowFontScaling={false}
          style={[styles.time, isAlmostOver && styles.almostOver]}
        />
      </Animated.View>
    </View>
  );
}

/**
 * Digits of equal width keep the time from shifting sideways as it changes.
 */
const styles = StyleSheet.create({
  box: { flex: 1, alignItems: 'center' },
  label: { color: MyColors.redAlt, fontSize: ThemeFontSizes.Medium },
  time: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    fontVariant: ['tabular-nums'],
  },
  almostOver: { color: MyColors.red },
});
