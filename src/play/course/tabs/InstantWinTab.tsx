/*
 * Lists a course's instant win prizes under a button for the latest winning replay. The button
 * stands outside the scroll view, so it stays put while the top golfer's prize and the rows move.
 * Whether the rows name their hole is decided once for the whole list and handed to each
 * InstantWinRow. The component keeps no state: the end of a timer and a press on the button both
 * go to the parent.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserInstantWinViewModel } from '@/domain/records/course';
import type { Prize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { MyText } from '@/ui/MyText';
import { InstantWinRow } from './InstantWinRow';

type Props = {
  /**
   * A row is keyed by its id. Where the id is null or the empty GUID, the position serves as key,
   * so such a row keeps its state by place and not by prize.
   */
  userInstantWinViewModelList: UserInstantWinViewModel[];
  /**
   * The number of holes on the course, not of the prizes in the list.
   */
  courseTotalHoleNumber: number;
  /**
   * Left out, there is no crown box above the rows.
   */
  currentTopGolferPrize?: Prize;
  /** A prize can be won again. */
  onFinishTimer: () => unknown;
  /** Opens the latest winning replay. */
  showModal: () => void;
};

/** Whether the rows need no hole above them. */
export const areOfOneHole = (wins: readonly UserInstantWinViewModel[], holeCount: number) =>
  holeCount === 1 || (wins.length > 1 && wins.every(({ holeNumber }) => holeNumber === wins[0]?.holeNumber));

/** What the player can win on the spot, hole by hole. */
export function InstantWinTab({
  userInstantWinViewModelList: wins,
  courseTotalHoleNumber,
  currentTopGolferPrize,
  onFinishTimer,
  showModal,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Two prizes that are both on hole 4 need no hole line, nor does any list on a course with a
  // single hole. One lone prize on a course of nine holes does keep its line, because nothing else
  // would tell the player where it is. An empty list on such a course gives false, which has no
  // effect as there are no rows.
  const hasSameHoleName = areOfOneHole(wins, courseTotalHoleNumber);
  return (
    <View style={styles.page}>
      <Pressable
        accessibilityRole="button"
        style={({ pressed }) => [styles.replay, pressed && styles.pressed]}
        onPress={showModal}
      >
        <MaterialCommunityIcons name="play-circle" size={26} color={MyColors.white} aria-hidden />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
          {capitalizeEachWord(texts[ServerTextKey.LATEST_WINNING_REPLAY])}
        </MyText>
      </Pressable>
      <ScrollView alwaysBounceVertical={false} nestedScrollEnabled contentContainerStyle={styles.list}>
        {currentTopGolferPrize && (
          <View style={styles.topPrize}>
            <MaterialCommunityIcons name="crown" size={32} color={MyColors.yellow} />
            <View style={styles.topPrizeTexts}>
              <MyText numberOfLines={1} style={styles.text}>
                {capitalizeEachWord(texts[ServerTextKey.DAILY_TOP_PRIZE])}
              </MyText>
              <MyText numberOfLines={2} style={styles.prizeName}>
                {currentTopGolferPrize.name}
              </MyText>
            </View>
          </View>
        )}
        {wins.map((win, index) => (
          <InstantWinRow
            key={isNullOrEmptyGuid(win.id) ? index : win.id}
            userInstantWinViewModel={win}
            hasSameHoleName={hasSameHoleName}
            onFinishTimer={onFinishTimer}
          />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The page has no padding at the bottom, so rows run to its edge while scrolling; the 12 at the
 * end of the list keeps the last row clear of it. The replay button is a pill, its radius of 20
 * being half of its minimum height.
 */
const styles = StyleSheet.create({
  page: { flex: 1, padding: 8, paddingBottom: 0 },
  replay: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 40,
    paddingHorizontal: 12,
    borderRadius: 20,
    backgroundColor: '#FFFFFF44',
  },
  pressed: { backgroundColor: '#FFFFFF66' },
  list: { gap: 8, paddingTop: 8, paddingBottom: 12 },
  topPrize: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 8,
    borderRadius: 10,
    backgroundColor: '#FFFFFF33',
  },
  topPrizeTexts: { flex: 1 },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
  prizeName: { color: MyColors.white, fontSize: ThemeFontSizes.Small },
});
