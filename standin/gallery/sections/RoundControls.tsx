/*
 * Shows the in-game controls over a plain green area, with no game running behind them. A wrapper
 * measures the area, passes its size to the controls and writes every action they report as a word
 * at the top. The exported samples are that wrapper with a few props replaced, so they share its
 * layout and log and differ only in the controls they show.
 */
import { useState } from 'react';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import { ControlsTypeLocal } from '@/domain/LocalEnums';
import { MyColors } from '@/domain/Theme';
import { InGameControlsView } from '@/game/controls/InGameControlsView';
import { ALL_CONTROLS_ENABLED } from '@/game/round/gameState';
import type { CurrentHoleControls, InGameControlsViewProps } from '@/game/round/viewTypes';
import { MyText } from '@/ui/MyText';

const { Circle, Crosshairs, PowerMeterCrescent, PushButton, LeftRightArrows, AimLine } = ControlsTypeLocal;

/**
 * The action control and the targeting guide are given the same position, half way across and 65
 * percent down, so that the aim line belongs to the same spot as the circle.
 */
const putter: CurrentHoleControls = {
  imageRatioXY: 0.5625,
  actionControlConfig: { controlsType: Circle, xPositionPercent: 0.5, yPositionPercent: 0.65 },
  forceControlConfig: { controlsType: PowerMeterCrescent },
  aimControlConfig: { controlsType: LeftRightArrows },
  targetingGuideConfig: { controlsType: AimLine, xPositionPercent: 0.5, yPositionPercent: 0.65 },
};

/**
 * The caller's props are spread after the defaults and the logging actions, so a sample can
 * override either.
 */
function Hole(props: Partial<InGameControlsViewProps>) {
  // Undefined until the first layout is reported, and the controls are given undefined until then.
  // Afterwards x and y are set to 0, because the measured position is relative to the parent while
  // the controls are drawn inside this very view.
  const [layout, setLayout] = useState<LayoutRectangle>();
  const [heard, setHeard] = useState<string[]>([]);
  // Created once, so the controls get the same functions on each render. This works because the
  // log is extended through an updater, which receives the latest list instead of one captured at
  // the start.
  const [actions] = useState(() => {
    // Builds a handler that logs its name followed by the value it was called with, or the name
    // alone without one. A force of 45, for instance, is written as "force45".
    const hear =
      (name: string) =>
      (value: number | '' = '') =>
        setHeard((before) => [...before, `${name}${value}`]);
    return {
      handleAimNudge: hear('nudge'),
      handleAimLongPressStart: hear('turn'),
      // Wrapped so that whatever arguments the control passes are dropped and only the bare word
      // is logged. The putt handler does the same.
      handleAimLongPressComplete: () => hear('stop')(),
      tapForceDispatch: hear('force'),
      onTapPutt: () => hear('putt')(),
    };
  });
  return (
    <View style={styles.hole} onLayout={({ nativeEvent }) => setLayout(nativeEvent.layout)}>
      <MyText style={styles.heard}>{heard.join(' ')}</MyText>
      <InGameControlsView
        currentHoleControls={putter}
        webRTCLayout={layout && { ...layout, x: 0, y: 0 }}
        controlsEnabledStatus={ALL_CONTROLS_ENABLED}
        tapForceVisible
        elevationIsVisible={false}
        forceMinimum={10}
        currentForceValueAfterReset={0}
        shouldRenderPuttTutorial={false}
        {...actions}
        {...props}
      />
    </View>
  );
}

export const Putter = () => <Hole shouldRenderPuttTutorial />;

/**
 * The force of 45 lies inside the advised range of 40 to 60. Only raising the force and aiming
 * right are enabled, so each pair of controls shows one active and one disabled side. The action
 * control is changed to crosshairs but keeps its position through the inner spread.
 */
export const AdvisedForce = () => (
  <Hole
    currentForceValueAfterReset={45}
    goalHint={{ holeId: '', minPowerHint: 40, maxPowerHint: 60 }}
    currentHoleControls={{
      ...putter,
      actionControlConfig: { ...putter.actionControlConfig, controlsType: Crosshairs },
    }}
    controlsEnabledStatus={{
      ...ALL_CONTROLS_ENABLED,
      forceControl: { forceDown: false, forceUp: true },
      aimControl: { aimLeft: false, aimRight: true },
    }}
  />
);

/**
 * Swaps the power meter for a push button. The object is copied with one field replaced, which
 * leaves the shared putter untouched for the other samples.
 */
export const Pusher = () => (
  <Hole currentHoleControls={{ ...putter, forceControlConfig: { controlsType: PushButton } }} />
);

const styles = StyleSheet.create({
  heard: { margin: 16, color: MyColors.white },
  hole: { height: 800, marginHorizontal: -16, overflow: 'hidden', backgroundColor: MyColors.hillGreen },
});
