/*
 * Draws two bars for a streak: one that fills towards a target day with a trophy at its end, and a
 * grey one with a lock. The caller chooses between them. Both share one frame, with the track
 * stretched across it and the end icon hanging over the edge.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { Image, StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { useCycle } from '@/ui/useCycle';

const face = require('../../assets/roozleFace.png');

/** How far it is to the next milestone. */
export function MilestoneBar({ day, target }: { day: number; target: number }) {
  const texts = useAtomValue(serverTextDictAtom);
  // The timing runs evenly towards day for 1.5 seconds, while the text below shows day itself from
  // the start.
  const reached = useCycle(() => withTiming(day, { duration: 1500, easing: Easing.linear }), false);
  // Day 9 of 14 gives about 64%; a day past the target stops at 100%.
  const fill = useAnimatedStyle(() => ({ width: `${Math.min((reached.value / target) * 100, 100)}%` }));
  return (
    <View style={styles.bar}>
      <View style={styles.track}>
        <Animated.View style={[styles.fill, fill]} />
      </View>
      <MyText style={styles.text}>
        {texts[ServerTextKey.DAY]} {day}/{target}
      </MyText>
      <Image source={face} aria-hidden style={styles.face} />
      <View style={styles.end}>
        <FontAwesome name="trophy" size={34} color={MyColors.yellow} />
      </View>
    </View>
  );
}

/** In its place while no milestone is set. */
export function LockedBar() {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <>
      <MyText style={styles.text}>{capitalizeEachWord(texts[ServerTextKey.MILESTONES_COMING])}</MyText>
      <View style={styles.bar}>
        <View style={[styles.track, { backgroundColor: MyColors.gray }]} />
        <View style={styles.end}>
          <FontAwesome name="lock" size={32} color="#d3d3d3" />
        </View>
      </View>
    </>
  );
}

/**
 * The track lies absolutely behind the text: 36 high less 6 above and below leaves 24. It clips
 * the fill to its rounded ends, so face and end must stay outside it to hang over the sides.
 */
const styles = StyleSheet.create({
  bar: { width: '80%', height: 36, justifyContent: 'center' },
  track: {
    ...StyleSheet.absoluteFill,
    marginVertical: 6,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: MyColors.white,
  },
  fill: { height: '100%', backgroundColor: MyColors.orange },
  text: {
    color: MyColors.white,
    textAlign: 'center',
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
  face: { position: 'absolute', left: -18, width: 40, height: 40 },
  end: { position: 'absolute', right: -16 },
});
