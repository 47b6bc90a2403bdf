/*
 * Lays a ring over the ball and turns a tap or a hold on it into a putt. The config decides
 * whether it appears and in which form; visible chooses between the ring and a hint that takes no
 * touches. The two gestures exclude each other, so one touch putts once at most.
 */
import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ControlsTypeLocal } from '@/domain/LocalEnums';
import type { ControlsConfig } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, TEXT_SIZE_BIG } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { haptics } from '@/platform/haptics';
import { MyText } from '@/ui/MyText';
import type { ControlPosition } from './calculateControlPosition';
import { controlLabel } from './controlLabel';
import { HintRangeStatus } from './hintRange';

const HOLD_AFTER_MS = 100;
const MAX_WANDERING = 300;
const LINE_COLOR = 'rgba(255,255,255,0.5)';

type Props = {
  onPutt(): void;
  controlPosition: ControlPosition;
  /** There is enough force to putt. */
  visible: boolean;
  /** Until then a hint stands in its place. */
  shouldRenderPuttTutorial: boolean;
  actionControlConfig?: ControlsConfig | null;
  hintRangeStatus?: HintRangeStatus;
};

/** The ring around the ball. Tapping it putts. */
export const ActionControls = memo(function ActionControls({
  onPutt,
  controlPosition: { x, y, width, height, circleDiameter, circleBorderWidth },
  visible,
  shouldRenderPuttTutorial,
  actionControlConfig,
  hintRangeStatus,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const type = actionControlConfig?.controlsType;
  const hasCrosshairs = type === ControlsTypeLocal.Crosshairs;
  if (type !== ControlsTypeLocal.Circle && !hasCrosshairs) return null;
  // With enough force the ring always wins; the tutorial flag matters only without it.
  if (!visible && !shouldRenderPuttTutorial) return null;

  const scale = actionControlConfig?.scalingFactor ?? 1;
  const diameter = circleDiameter * scale;
  // The ring sits at the bottom of the box, so the top is reckoned back from it. With y 400,
  // diameter 80, height 120 and border 2 the box goes from 322 to 442 and the ring's middle is at
  // 402. At a scale of 1.5 it goes from 282 to 462, and the middle stays at 402.
  const box = {
    top: y + diameter / 2 - height * scale + circleBorderWidth,
    left: x - (width * scale) / 2 + circleBorderWidth / 2,
    width: width * scale,
    height: height * scale,
  };
  const circle = { width: diameter, height: diameter };
  // The empty view is as large as the ring, so the hint stands where the label will be.
  if (!visible) {
    return (
      <View style={[styles.box, styles.untouchable, box]}>
        <MyText style={styles.label}>{capitalizeEachWord(texts[ServerTextKey.ADD_MORE_POWER])}</MyText>
        <View style={circle} />
      </View>
    );
  }

  // Advice on the force goes before the configured label, and the general text comes last. Only
  // null or undefined falls through to it.
  const label =
    hintRangeStatus === HintRangeStatus.More
      ? capitalizeEachWord(texts[ServerTextKey.ADD_MORE_POWER])
      : hintRangeStatus === HintRangeStatus.Less
        ? capitalizeEachWord(texts[ServerTextKey.LESS_POWER_TO_PUTT])
        : (controlLabel(actionControlConfig, 'DisplayLabel') ??
          capitalizeEachWord(texts[ServerTextKey.TAP_BALL_TO_PUTT]));
  // runOnJS keeps the callbacks on the JavaScript thread, where onPutt and the haptics can be
  // called directly.
  const tap = Gesture.Tap()
    .runOnJS(true)
    .onEnd((_event, isTap) => {
      if (!isTap) return;
      onPutt();
      haptics.tap('heavy');
    });
  // Exclusive gives the tap precedence, so this starts only once the tap has failed. The phone
  // buzzes at the start, but the putt waits for the release. The finger may leave the ring
  // meanwhile, within the allowed distance.
  const hold = Gesture.LongPress()
    .runOnJS(true)
    .minDuration(HOLD_AFTER_MS)
    .maxDistance(MAX_WANDERING)
    .shouldCancelWhenOutside(false)
    .onStart(() => haptics.tap('heavy'))
    .onEnd((_event, isDone) => {
      if (isDone) onPutt();
    });
  return (
    <GestureDetector gesture={Gesture.Exclusive(tap, hold)}>
      <View accessible accessibilityRole="button" accessibilityLabel={label} style={[styles.box, box]}>
        {/* Android's texts take touches, whatever they are told. */}
        <View style={styles.untouchable}>
          <MyText style={styles.label}>{label}</MyText>
        </View>
        <View style={[styles.circle, circle, { borderRadius: diameter / 2, borderWidth: circleBorderWidth }]}>
          {hasCrosshairs && <View style={[styles.line, { width: diameter, height: 1 }]} />}
          {hasCrosshairs && <View style={[styles.line, { width: 1, height: diameter }]} />}
        </View>
      </View>
    </GestureDetector>
  );
});

/**
 * The crosshair lines are absolute, so both are centered in the circle instead of being stacked.
 */
const styles = StyleSheet.create({
  box: { position: 'absolute', alignItems: 'center', justifyContent: 'flex-end' },
  untouchable: { pointerEvents: 'none' },
  // Wider than what is touched: long words, and scripts that break anywhere, stay whole.
  label: {
    width: 180,
    color: MyColors.white,
    fontSize: TEXT_SIZE_BIG,
    textAlign: 'center',
  },
  circle: { alignItems: 'center', justifyContent: 'center', borderColor: LINE_COLOR },
  line: { position: 'absolute', backgroundColor: LINE_COLOR },
});
