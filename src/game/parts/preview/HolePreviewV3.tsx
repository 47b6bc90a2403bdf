import { FlashList, type ListRenderItemInfo } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { PlayingStatus } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { MyTimeCounter } from '@/ui/MyTimeCounter';
import { PS_PLAYING_POSITION } from '../../constants';
import { EarnedPoints } from '../../EarnedPoints';
import { HolePreviewHoleRow } from '../../HolePreviewHoleRow';
import type { HolePreviewV3Props, PreviewedHole } from '../../round/viewTypes';
import { IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP, IN_GAME_MENU_BUTTON_WIDTH } from '../InGameButtonsView';
import { queueTexts } from './queueTexts';
import { roundScores } from './roundScores';

/** The wait for the robot, before the first hole and between holes. */
export function HolePreviewV3({
  courses,
  status,
  holePreviewDelaySeconds,
  score,
  getPlayingStatus,
  ...round
}: HolePreviewV3Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const insets = useSafeAreaInsets();
  const scores = roundScores(round, useAtomValue(userIdAtom));
  const currentIndex = scores.indexOf(undefined);
  const { main, wait } = useQueueTexts(status);
  const [hasFinished, setHasFinished] = useState(false);
  const secondsLeft = status?.callerWaitTimeEstimateSeconds ?? holePreviewDelaySeconds;
  const isInQueue = (status?.callerPosition ?? PS_PLAYING_POSITION) > PS_PLAYING_POSITION;

  const endWait = () => {
    setHasFinished(true);
    getPlayingStatus(round.holeViewModelList[currentIndex]?.id);
  };
  const renderRow = ({ item, index }: ListRenderItemInfo<PreviewedHole>) => (
    <HolePreviewHoleRow
      item={item}
      index={index}
      currentHoleNumber={currentIndex < 0 ? undefined : currentIndex + 1}
      totalScore={scores[index] ?? 0}
    />
  );

  return (
    <View style={[styles.screen, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <View style={[styles.share, styles.courses]}>
        {courses.map(({ id, profileImageUrl }) => (
          <Image
            key={id}
            source={{ uri: profileImageUrl ?? undefined }}
            resizeMode="contain"
            style={styles.course}
          />
        ))}
      </View>
      <View style={styles.scoreCard}>
        <FlashList
          data={round.holeViewModelList}
          extraData={scores.join()}
          initialScrollIndex={Math.max(0, currentIndex)}
          keyExtractor={({ id }, index) => (isNullOrEmptyGuid(id) ? String(index) : id)}
          renderItem={renderRow}
        />
      </View>
      <View style={[styles.share, styles.total]}>
        <MyText maxScale={1} style={styles.totalTitle}>
          {capitalizeEachWord(texts[ServerTextKey.TOTAL_SCORE])}
        </MyText>
        <EarnedPoints points={score} />
      </View>
      <View style={styles.share}>
        <MyText
          numberOfLines={2}
          adjustsFontSizeToFit
          accessibilityLiveRegion="polite"
          style={styles.mainText}
        >
          {main}
        </MyText>
      </View>
      <View style={[styles.share, styles.queue]}>
        {isInQueue && secondsLeft >= 1 && !hasFinished ? (
          <>
            <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.text}>
              {wait}
            </MyText>
            <MyTimeCounter
              until={secondsLeft}
              size={35}
              timeToShow={['M', 'S']}
              showSeparator
              renderTimeLabels
              timeLabels={{ m: 'Mins', s: 'Secs' }}
              digitStyle={styles.digitBox}
              digitTxtStyle={styles.white}
              timeLabelStyle={styles.white}
              separatorStyle={styles.white}
              onFinish={endWait}
            />
          </>
        ) : (
          <>
            <MySpinner color={MyColors.white} />
            <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.text}>
              {texts[ServerTextKey.CONNECTING_YOU_TO_ROBOT]}
            </MyText>
          </>
        )}
      </View>
    </View>
  );
}

/** The player's place in words. Some news leave one of the two texts as it was. */
function useQueueTexts(status: PlayingStatus | undefined) {
  const texts = useAtomValue(serverTextDictAtom);
  const [shown, setShown] = useState({
    status: undefined as PlayingStatus | undefined,
    main: texts[ServerTextKey.CALCULATING],
    wait: texts[ServerTextKey.YOU_ARE_FEW_SECONDS],
  });
  if (status && status !== shown.status) setShown({ ...shown, ...queueTexts(status, texts), status });
  return shown;
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: MyColors.orange },
  share: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 16 },
  // Beside the round's menu button, not under it.
  courses: {
    flexDirection: 'row',
    gap: 6,
    paddingVertical: 6,
    paddingHorizontal: IN_GAME_MENU_BUTTON_WIDTH + 2 * IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP,
  },
  course: { flex: 1, height: 100, maxHeight: '100%' },
  scoreCard: { flex: 3 },
  // The clock keeps its height on the smallest phones.
  queue: { minHeight: 112 },
  total: {
    marginHorizontal: 16,
    marginTop: 10,
    borderWidth: 2,
    borderRadius: 12,
    borderColor: MyColors.yellow,
    backgroundColor: '#FFFFFF33',
  },
  totalTitle: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
  mainText: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 22, textAlign: 'center' },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  digitBox: { backgroundColor: MyColors.orange },
  white: { color: MyColors.white },
});
