/*
 * Picks the controls for a hole by the controlsType of its configs and lays them over the picture.
 * One position, worked out from the picture's layout and the action control's percentages, is
 * shared by the putt action, the gauge and the push button. The gauge reports upwards through two
 * state setters, and the action controls read that state on the next render. The aim arrows and
 * the aim line do not depend on tapForceVisible; the other controls do.
 */
import { memo, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ControlsTypeLocal } from '@/domain/LocalEnums';
import { GameScreenZIndexEnum } from '../round/gameState';
import type { InGameControlsViewProps } from '../round/viewTypes';
import { ActionControls } from './ActionControls';
import { calculateControlPosition } from './calculateControlPosition';
import type { HintRangeStatus } from './hintRange';
import { PowerMeterCrescent } from './PowerMeterCrescent';
import { PushButton } from './PushButton';
import { TapAimControls } from './TapAimControls';
import { TargetingControls } from './TargetingControls';

/**
 * Two enum members bear the names of imported components, so they are renamed here; without that
 * the declarations would clash.
 */
const { AimLine, LeftRightArrows, PowerMeterCrescent: Gauge, PushButton: Push } = ControlsTypeLocal;
const GaugeWithoutDown = ControlsTypeLocal.PowerMeterCrescentDownDisabled;

/** The controls that a hole asks for, over its live picture. */
export const InGameControlsView = memo(function InGameControlsView({
  currentHoleControls,
  webRTCLayout,
  controlsEnabledStatus,
  tapForceVisible,
  elevationIsVisible,
  shouldRenderPuttTutorial,
  forceAimEnabledGestures,
  handleAimNudge,
  handleAimLongPressStart,
  handleAimLongPressComplete,
  handleTapForceLongPressStart,
  handleTapForceLongPressComplete,
  handleTapForceTapComplete,
  onTapPutt,
  ...force
}: InGameControlsViewProps) {
  const insets = useSafeAreaInsets();
  // Both states are written only through the gauge's callbacks. With a push button in its place
  // nothing sets canPutt, so it keeps the value it had, false at first.
  const [canPutt, setCanPutt] = useState(false);
  const [hintRangeStatus, setHintRangeStatus] = useState<HintRangeStatus>();
  const { imageRatioXY, actionControlConfig, forceControlConfig, aimControlConfig, targetingGuideConfig } =
    currentHoleControls;
  const { xPositionPercent, yPositionPercent } = actionControlConfig ?? {};
  // A steady object matters to the memoized push button, which compares controlPosition by
  // reference; a new one at each render would make it draw again.
  const controlPosition = useMemo(
    () => calculateControlPosition(webRTCLayout, xPositionPercent, yPositionPercent, imageRatioXY),
    [webRTCLayout, xPositionPercent, yPositionPercent, imageRatioXY],
  );
  const forceType = forceControlConfig?.controlsType;
  // Shared by the arrows and the push button, so a push is sent through the aim handlers, not the
  // force handlers. The object is new at each render, but it is spread into single props, so memo
  // still compares the handlers one by one.
  const aim = {
    onNudge: handleAimNudge,
    onLongPressStart: handleAimLongPressStart,
    onLongPressComplete: handleAimLongPressComplete,
  };
  // The aim line stays outside the layer: it is not hidden with the elevation, and it adds the top
  // inset itself. The layer is only made invisible, not unmounted, so its controls keep their
  // state. In the gauge, the props written after the spread win over those of the same name in
  // force.
  return (
    <>
      {targetingGuideConfig?.controlsType === AimLine && (
        <TargetingControls
          webRTCLayoutWidth={webRTCLayout?.width}
          webRTCLayoutHeight={webRTCLayout?.height}
          safeAreaInsetsTop={insets.top}
          targetingGuideConfig={targetingGuideConfig}
        />
      )}
      <View
        style={[
          styles.layer,
          { top: insets.top, bottom: insets.bottom },
          elevationIsVisible && styles.hidden,
        ]}
      >
        {tapForceVisible && (
          <ActionControls
            onPutt={onTapPutt}
            controlPosition={controlPosition}
            visible={canPutt}
            shouldRenderPuttTutorial={shouldRenderPuttTutorial && forceType === Gauge}
            actionControlConfig={actionControlConfig}
            hintRangeStatus={hintRangeStatus}
          />
        )}
        {tapForceVisible && (forceType === Gauge || forceType === GaugeWithoutDown) && (
          <PowerMeterCrescent
            {...force}
            onLongPressStart={handleTapForceLongPressStart}
            onLongPressComplete={handleTapForceLongPressComplete}
            onTapComplete={handleTapForceTapComplete}
            controlPosition={controlPosition}
            forceControlsEnabledStatus={controlsEnabledStatus.forceControl}
            forceControlConfig={forceControlConfig}
            enabledGestures={forceAimEnabledGestures}
            setActionVisible={setCanPutt}
            onHintRangeStatusChange={setHintRangeStatus}
          />
        )}
        {tapForceVisible && forceType === Push && (
          <PushButton {...aim} controlPosition={controlPosition} forceControlConfig={forceControlConfig} />
        )}
        {aimControlConfig?.controlsType === LeftRightArrows && (
          <TapAimControls
            {...aim}
            aimControlsEnabledStatus={controlsEnabledStatus.aimControl}
            enabledGestures={forceAimEnabledGestures}
            aimControlsConfig={aimControlConfig}
          />
        )}
      </View>
    </>
  );
});

/**
 * With box-none the layer lets touches fall through to the picture while its children still take
 * theirs. The hidden style comes later in the array, so its 'none' replaces that.
 */
const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    right: 0,
    left: 0,
    zIndex: GameScreenZIndexEnum.InGameControls,
    pointerEvents: 'box-none',
  },
  // What can't be seen can't be pressed.
  hidden: { opacity: 0, pointerEvents: 'none' },
});
