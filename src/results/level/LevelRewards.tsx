/*
 * Shows a level's prizes in a box that springs in when it mounts. The heading stays in place while
 * the prizes below it wrap into rows of up to three and scroll once the box reaches `maxHeight`.
 * The number of prizes decides both the wording of the heading and the width of the cells.
 */
import { useAtomValue } from 'jotai';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { Prize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { PrizePicture } from '@/prizes/PrizePicture';
import { MyText } from '@/ui/MyText';
import { shadowed } from './shadowed';

/**
 * Further prizes wrap onto the next row instead of making the cells narrower.
 */
const MOST_COLUMNS = 3;

/** What the new level brings. */
export function LevelRewards({ prizes, maxHeight }: { prizes: readonly Prize[]; maxHeight: number }) {
  const texts = useAtomValue(serverTextDictAtom);
  // The plural needs at least two prizes.
  const title = prizes.length > 1 ? ServerTextKey.LEVEL_UP_REWARDS : ServerTextKey.LEVEL_UP_REWARD;
  // One prize takes 100%, two take 50% each, and three or more take a third each. Five make a row
  // of three and a centred row of two. `as const` keeps the type a percentage, which the style
  // asks for, where a plain string would be refused.
  const width = `${100 / Math.min(prizes.length, MOST_COLUMNS)}%` as const;
  return (
    <Animated.View
      entering={ZoomIn.springify().mass(1).damping(11).stiffness(100)}
      style={[styles.box, { maxHeight }]}
    >
      <MyText
        accessibilityRole="header"
        numberOfLines={1}
        adjustsFontSizeToFit
        maxScale={1}
        style={styles.title}
      >
        {capitalizeEachWord(texts[title])}
      </MyText>
      <ScrollView nestedScrollEnabled style={styles.list} contentContainerStyle={styles.grid}>
        {prizes.map((prize, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a level may give the same prize twice, and its list stays
          <View key={index} style={[styles.cell, { width }]}>
            <PrizePicture prize={prize} style={styles.picture} />
            <MyText numberOfLines={2} adjustsFontSizeToFit maxScale={1} style={styles.name}>
              {prize.name}
            </MyText>
          </View>
        ))}
      </ScrollView>
    </Animated.View>
  );
}

/**
 * `flexGrow: 0` on the list undoes the scroll view's own growing, so a few prizes make a low box.
 * The cells have a fixed height because the picture's 60% needs one to measure against.
 */
const styles = StyleSheet.create({
  box: {
    width: '90%',
    marginTop: 10,
    paddingTop: 10,
    borderRadius: 14,
    backgroundColor: '#ca6c00',
  },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  list: { flexGrow: 0 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  cell: { height: 100, alignItems: 'center', padding: 4 },
  picture: { width: '100%', height: '60%' },
  name: { ...shadowed, fontSize: ThemeFontSizes.Small },
});
