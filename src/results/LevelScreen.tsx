import { useAtomValue } from 'jotai';
import { useCallback } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ProgressionLevel, ProgressionResult } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, scaledFontSize } from '@/domain/Theme';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { ProgressionLevelsAPI } from '@/services/ProgressionLevelsAPI';
import { GreenButton } from '@/ui/Buttons';
import { ConfettiAnimationOverlay } from '@/ui/ConfettiAnimationOverlay';
import { LevelView } from '@/ui/LevelView';
import { MyText } from '@/ui/MyText';
import { useLoad } from '@/ui/useLoad';
import { barSpan } from './level/gain';
import { FACE_OUTSIDE_BAR, LevelBar } from './level/LevelBar';
import { LevelRewards } from './level/LevelRewards';
import { roozleFace } from './level/roozleFace';
import { useGain } from './level/useGain';

const log = new ZbqLogger('LevelScreen');

/** The face begins behind the text above it. */
const HIDDEN_BY_TEXT = -20;

type Props = {
  isActive: boolean;
  progressionResult: ProgressionResult;
  shouldRenderTutorial: boolean;
  onComplete: () => void;
  /** After a level-up. */
  onUserProgression: () => void;
};

async function fetchLevel(levelNumber: number) {
  try {
    const { data } = await ProgressionLevelsAPI.getProgressionLevelsRange(levelNumber, levelNumber);
    return data?.[0];
  } catch (error) {
    log.error('Error getting Advanced Level data', errorRecord(error));
    throw error;
  }
}

/** The experience gained, and the level it leads to. */
export function LevelScreen(props: Props) {
  const { progressionResult, shouldRenderTutorial, onComplete } = props;
  const texts = useAtomValue(serverTextDictAtom);
  // A new level fills a bar of its own, which ends at the level after it.
  const afterNext = progressionResult.hasAdvancedLevel
    ? (progressionResult.nextLevel?.levelNumber ?? 0) + 1
    : undefined;
  const advanced = useLoad(
    useCallback(async () => (afterNext === undefined ? undefined : fetchLevel(afterNext)), [afterNext]),
  );
  return (
    <View style={styles.page}>
      {advanced.status === 'failed' ? (
        <GainError />
      ) : (
        <Gain {...props} advancedLevel={advanced.status === 'ready' ? advanced.value : undefined} />
      )}
      <View style={styles.space} />
      {shouldRenderTutorial && (
        <GreenButton title={texts[ServerTextKey.DONE]} containerStyle={styles.done} onPress={onComplete} />
      )}
    </View>
  );
}

function Gain({
  progressionResult,
  isActive,
  onUserProgression,
  advancedLevel,
}: Props & { advancedLevel?: ProgressionLevel }) {
  const texts = useAtomValue(serverTextDictAtom);
  const { top, bottom } = useSafeAreaInsets();
  const window = useWindowDimensions();
  const pageHeight = window.height - top - bottom;
  const faceSize = 0.04 * pageHeight;
  const gain = useGain({ progressionResult, isActive, onUserProgression });
  const { makes, hasLevelledUp, path, bar, roll, isRolling, distance, badgeScale } = gain;

  const badge = useAnimatedStyle(() => ({ transform: [{ scale: badgeScale.value }] }));
  const wobble = useAnimatedStyle(() => ({
    transform: [{ rotate: `${interpolate(roll.value, [0, 1 / 3, 2 / 3, 1], [0, -10, 10, 0])}deg` }],
  }));
  const rolling = useAnimatedStyle(() => ({
    opacity: isRolling.value ? 1 : 0,
    transform: [
      { translateX: distance.value.x * roll.value },
      { translateY: interpolate(roll.value, [0, 1], [HIDDEN_BY_TEXT, distance.value.y]) },
      { rotate: `${648 * roll.value}deg` },
    ],
  }));

  const { currentLevel, nextLevel, gainedXP } = progressionResult;
  const unit = texts[(gainedXP ?? 0) < 2 ? ServerTextKey.HOLE : ServerTextKey.HOLES];
  return (
    <>
      <Animated.View style={[styles.badge, badge]}>
        <LevelView
          // A tablet would draw it out of shape.
          width={Math.min(0.6 * window.width, 0.34 * pageHeight)}
          height={pageHeight / 4}
          levelValue={(hasLevelledUp ? nextLevel : currentLevel)?.levelNumber}
          borderWidth={15}
          hasLVLText
        />
      </Animated.View>
      <LevelBar
        bar={bar}
        makes={makes}
        span={barSpan(progressionResult, hasLevelledUp ? advancedLevel : undefined)}
        nextLevel={(hasLevelledUp ? advancedLevel : nextLevel)?.levelNumber}
        pageHeight={pageHeight}
        onLayout={({ nativeEvent: { layout } }) => {
          path.current.to = { x: layout.x - FACE_OUTSIDE_BAR, y: layout.y + (layout.height - faceSize) / 2 };
        }}
      />
      <Animated.View style={[styles.gain, wobble]}>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.gainText}>
          {`+ ${gainedXP} ${unit} ${texts[ServerTextKey.MADE]}!`}
        </MyText>
      </Animated.View>
      <Animated.Image
        source={roozleFace}
        aria-hidden
        style={[{ width: faceSize, height: faceSize }, rolling]}
        onLayout={({ nativeEvent: { layout } }) => {
          path.current.from = { x: layout.x, y: layout.y };
        }}
      />
      {hasLevelledUp && (
        <>
          <ConfettiAnimationOverlay selectedInTheHoleAnimationIndex={0} loop={false} style={styles.clear} />
          <ConfettiAnimationOverlay selectedInTheHoleAnimationIndex={1} style={styles.clear} />
        </>
      )}
      {/* The room waits for them, so that nothing moves when they come. */}
      {!!progressionResult.hasAdvancedLevel && !!nextLevel?.prizes?.length && (
        <View style={styles.rewards}>
          {hasLevelledUp && <LevelRewards prizes={nextLevel.prizes} maxHeight={pageHeight / 4} />}
        </View>
      )}
    </>
  );
}

function GainError() {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View accessibilityRole="alert" style={styles.error}>
      <MyText accessibilityRole="header" style={styles.errorTitle}>
        {texts[ServerTextKey.UH_OH]}
      </MyText>
      <PuzzledMascotArt width={200} height={200} />
      <MyText style={styles.errorText}>{texts[ServerTextKey.LEVELSCREEN_ERROR_TXT]}</MyText>
    </View>
  );
}

const white = { color: MyColors.white, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    paddingTop: 15,
    paddingHorizontal: 15,
    backgroundColor: MyColors.orange,
  },
  gain: { width: '90%', marginTop: 25 },
  gainText: { ...white, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: scaledFontSize(25) },
  rewards: { width: '100%', minHeight: 155, alignItems: 'center' },
  clear: { backgroundColor: 'transparent' },
  // All is in the middle, also above a button.
  badge: { marginTop: 'auto' },
  space: { height: 30, marginBottom: 'auto' },
  done: { width: '100%', marginBottom: 15 },
  error: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
  errorTitle: { ...white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 42 },
  errorText: { ...white, fontSize: scaledFontSize(19) },
});
