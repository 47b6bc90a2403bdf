/*
 * Lays out the daily streak screen: a banner, a header with progress and boost, the grid of days
 * and a collect button. What they show comes from the StreakView passed in, and no state is kept
 * here. Heights are shares of the safe height, so the cell height is worked out first and passed
 * to each DailyRewardButton. Today's cell and the large button lead to the same onCollect, and the
 * button is there even while a spinner stands in for empty cells.
 */
import { useAtomValue } from 'jotai';
import { Image, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { RibbonBanner } from '@/ui/RibbonBanner';
import { SoundId, Sounds } from '@/ui/Sounds';
import { PulsingButton } from '../parts/PulsingButton';
import { useSafeSize } from '../parts/useSafeSize';
import { DailyRewardButton } from './DailyRewardButton';
import { LockedBar, MilestoneBar } from './MilestoneBar';
import { cellState, type StreakView } from './streakRules';

const lightning = require('../../assets/lightning.png');
/**
 * The cell height is worked out for this many rows, whatever the number of cells. Three narrow
 * cells fill a row; a wide one takes a row alone.
 */
const ROWS = 3;
/**
 * Used in two places that must agree: as the cell's padding and in the height taken off the grid.
 */
const MARGIN = { vertical: 5, horizontal: 2 };

/** The week's grid, with today's rewards waiting to be collected. */
export function DailyRewards({ streak, onCollect }: { streak: StreakView; onCollect: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  const window = useWindowDimensions();
  const { height } = useSafeSize();
  const { day, milestoneDay, boost, isBoosted, cells } = streak;
  // A boost moves 0.05 of the height from grid to header, whose minimum grows from 0.1 to 0.15.
  const gridHeight = (isBoosted ? 0.55 : 0.6) * height;
  // For a height of 700 without a boost, 420 less 30 of padding leaves 390, so 130 a cell; with a
  // boost, 385 gives 118. Rounding down keeps three rows within the grid's share.
  const cellHeight = Math.floor((gridHeight - 2 * MARGIN.vertical * ROWS) / ROWS);
  const collect = upperCase(texts[ServerTextKey.COLLECT]);

  return (
    <>
      <View style={{ height: 0.1 * height, marginTop: 8 }}>
        <RibbonBanner
          screenWidth={window.width}
          bodyHeight={0.1 * height}
          title={upperCase(texts[ServerTextKey.DAILY])}
          subtitle={upperCase(texts[ServerTextKey.REWARDS])}
          titleFontSize={ThemeFontSizes.ExtraLarge}
          subtitleFontSize={ThemeFontSizes.ExtraLarge}
        />
      </View>
      <ScrollView style={styles.list} contentContainerStyle={styles.content}>
        <View style={[styles.header, { minHeight: (isBoosted ? 0.15 : 0.1) * height }]}>
          <Progress streak={streak} />
          {boost && (
            <View style={styles.boost}>
              <Image source={lightning} aria-hidden style={styles.lightning} />
              <MyText style={styles.text}>
                {capitalizeEachWord(fillText(texts[ServerTextKey.X_X_REWARDS_ACTIVE], boost))}
              </MyText>
            </View>
          )}
        </View>
        {cells.length === 0 ? (
          <View style={[styles.empty, { height: 0.5 * height }]}>
            <MySpinner color={MyColors.white} />
            <MyText style={styles.text}>{texts[ServerTextKey.LOADING]}...</MyText>
          </View>
        ) : (
          <View style={styles.grid}>
            {cells.map((reward, at) => {
              // isWide gives the wrapper the full row and makes the button keep its prizes side by
              // side. The cells zoom in one after another, the first after 700 ms, the seventh
              // after 1060. Where an id is empty the position serves as key, since equal keys
              // would collide.
              const { isWide } = cellState(reward, day, milestoneDay);
              return (
                <Animated.View
                  key={isNullOrEmptyGuid(reward.id) ? at : reward.id}
                  entering={ZoomIn.delay(700 + 60 * at).duration(250)}
                  style={[styles.cell, isWide && styles.wide]}
                >
                  <DailyRewardButton
                    height={cellHeight}
                    reward={reward}
                    currentDay={day}
                    nextMilestoneDay={milestoneDay}
                    isLastItem={isWide}
                    onPress={onCollect}
                  />
                </Animated.View>
              );
            })}
          </View>
        )}
        <PulsingButton
          title={boost ? `${collect} ${boost}x` : collect}
          height={0.08 * height}
          pressSound={Sounds[SoundId.ClaimReward]}
          onPress={onCollect}
        />
      </ScrollView>
    </>
  );
}

/**
 * hasMilestone matters only once isPastDayThree is set; before that a text stands in for either
 * bar.
 */
function Progress({ streak }: { streak: StreakView }) {
  const texts = useAtomValue(serverTextDictAtom);
  if (!streak.isPastDayThree)
    return <MyText style={styles.text}>{texts[ServerTextKey.COME_BACK_DAILY_TXT]}</MyText>;
  return streak.hasMilestone ? <MilestoneBar day={streak.day} target={streak.barTarget} /> : <LockedBar />;
}

const styles = StyleSheet.create({
  list: { flex: 1, width: '100%' },
  content: { flexGrow: 1, justifyContent: 'space-evenly' },
  header: { alignItems: 'center', justifyContent: 'center', gap: 4, paddingHorizontal: 12 },
  text: {
    color: MyColors.white,
    textAlign: 'center',
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  boost: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  lightning: { width: 28, height: 28 },
  empty: { alignItems: 'center', justifyContent: 'center', gap: 12 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '33.33%', paddingVertical: MARGIN.vertical, paddingHorizontal: MARGIN.horizontal },
  wide: { width: '100%' },
});
