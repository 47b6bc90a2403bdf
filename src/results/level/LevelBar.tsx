/*
 * Draws the progress bar towards the next level, with the waiting face at its left end, the next
 * level's badge at its right and a counter on top. The fill follows the shared value `bar` without
 * a React render, while the counter shows the plain number `makes`, so the caller has to keep the
 * two in step.
 */
import { useAtomValue } from 'jotai';
import { Image, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { LevelView } from '@/ui/LevelView';
import { MyText } from '@/ui/MyText';
import { barShare } from './gain';
import { roozleFace } from './roozleFace';
import { shadowed } from './shadowed';

/** How far the waiting face stands out at the bar's beginning. */
export const FACE_OUTSIDE_BAR = 15;

type Props = {
  /** The fill, in makes. */
  bar: SharedValue<number>;
  /**
   * Whole makes for the counter, in the same unit as `bar`.
   */
  makes: number;
  /**
   * Makes that fill the bar. At 0 or less the bar is full and the counter shows `makes` without a
   * slash.
   */
  span: number;
  /**
   * Turning from a number to null or back remounts the badge through its key; one number after
   * another doesn't.
   */
  nextLevel?: number | null;
  /** Height of the page, which all measures follow. */
  pageHeight: number;
  /**
   * Reports the bar's place within its parent, again after each change of layout.
   */
  onLayout: (event: LayoutChangeEvent) => void;
};

export function LevelBar({ bar, makes, span, nextLevel, pageHeight, onLayout }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Runs again whenever `bar` changes, which works because `barShare` is a worklet. With 30 of 120
  // makes the width is 25%, and values beyond either end stop at 0% or 100%.
  const filled = useAnimatedStyle(() => ({ width: `${100 * barShare(bar.value, span)}%` }));
  // Larger than the bar's 0.0325: on a page 800 high the face measures 32 and the bar 26.
  const face = 0.04 * pageHeight;
  return (
    <View style={[styles.bar, { height: 0.0325 * pageHeight }]} onLayout={onLayout}>
      <View style={styles.track}>
        <Animated.View style={[styles.fill, filled]}>
          <View style={[styles.gleam, { height: 0.01 * pageHeight }]} />
        </Animated.View>
      </View>
      <Image source={roozleFace} aria-hidden style={[styles.face, { width: face, height: face }]} />
      <View style={styles.next}>
        <LevelView
          // It would keep the number of the level before.
          key={String(nextLevel == null)}
          width={50}
          height={0.055 * pageHeight}
          levelValue={nextLevel}
          borderWidth={4}
        />
      </View>
      <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.counter}>
        {`${span > 0 ? `${makes}/${span}` : makes} ${texts[ServerTextKey.MAKES]}`}
      </MyText>
    </View>
  );
}

/**
 * Only the track clips, so the fill keeps to the rounded ends while the face and the badge can
 * stand out beyond them.
 */
const styles = StyleSheet.create({
  bar: { width: '80%', marginTop: 30, justifyContent: 'center' },
  track: {
    ...StyleSheet.absoluteFill,
    overflow: 'hidden',
    borderWidth: 3,
    borderRadius: 20,
    borderColor: MyColors.white,
    backgroundColor: MyColors.lightGray,
  },
  fill: { height: '100%', borderRadius: 20, backgroundColor: '#fb6310' },
  gleam: { marginTop: 2, marginHorizontal: 8, borderRadius: 10, backgroundColor: '#fac06d' },
  face: { position: 'absolute', left: -FACE_OUTSIDE_BAR },
  next: { position: 'absolute', right: -25, top: -12 },
  counter: { ...shadowed, marginHorizontal: 30, fontSize: ThemeFontSizes.Medium },
});
