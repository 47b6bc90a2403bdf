/*
 * Stacks the two force buttons on a dark disc and lays the progress arc beneath them. The gauge's
 * size comes from the room below the ball, and the inner measures are scaled from it. Gestures go
 * to useForce, which hands back the fill for the arc, the held side and whether each side is on.
 * Props not named here, among them the callbacks that tell the parent about the putt and the hint
 * range, pass straight through to useForce.
 */
import { useAtomValue } from 'jotai';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ControlsConfig } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { upperCase } from '@/domain/utils/text';
import type { AvailableGestures } from '../round/viewTypes';
import { AnimatedProgress } from './AnimatedProgress';
import { CustomPressable } from './CustomPressable';
import { type ControlPosition, sizeBelowBall } from './calculateControlPosition';
import { controlLabel } from './controlLabel';
import { PowerControlShapes } from './PowerControlShapes';
import { type ForceInputs, useForce } from './useForce';

/** The sizes below are those of a gauge this large. */
export const FULL_GAUGE_SIZE = 170;
export const SMALLEST_GAUGE_SIZE = 130;
/**
 * They add up to FULL_GAUGE_SIZE, so the two buttons fill the gauge's height exactly; change one
 * and the other must follow.
 */
const HEIGHTS = { down: 68, up: 102 };
/**
 * Not scaled with the gauge. It widens the area for holds only, as CustomPressable gives its tap
 * gesture no slop.
 */
const HIT_SLOP = { left: 50, right: 50 };

type Props = ForceInputs & {
  controlPosition: ControlPosition;
  forceControlConfig?: ControlsConfig | null;
  enabledGestures?: readonly AvailableGestures[];
  /** Shown in place of the player's force. */
  managedForceValue?: SharedValue<number>;
};

/** The force gauge at the bottom: an arc that fills with the force, around a button for less and one for more. */
export function PowerMeterCrescent({
  controlPosition,
  forceControlConfig,
  enabledGestures,
  managedForceValue,
  ...inputs
}: Props) {
  const { gaugeFill, held, isOn, press, release, tap } = useForce(inputs);
  const power = upperCase(useAtomValue(serverTextDictAtom)[ServerTextKey.POWER]);
  const size = sizeBelowBall(controlPosition, useWindowDimensions().height, SMALLEST_GAUGE_SIZE);
  // A size of 136 gives 0.8: an arc 8 wide, a margin of 12 and buttons 54.4 and 81.6 high.
  const scale = size / FULL_GAUGE_SIZE;
  // The fallback is used only for a null or undefined label; an empty one would be kept.
  const labels = {
    down: controlLabel(forceControlConfig, 'PowerDown') ?? `- ${power}`,
    up: controlLabel(forceControlConfig, 'PowerUp') ?? `+ ${power}`,
  };
  // The negative margin of half the size centres the gauge on left: 50%. A managed value replaces
  // the fill of the arc and the colour of its marks, but the buttons still drive useForce. A
  // dimmed side still sends it gestures, too.
  return (
    <View style={[styles.gauge, { width: size, height: size, marginLeft: -size / 2 }]}>
      <View style={styles.disc} />
      <View style={styles.arc}>
        <AnimatedProgress
          size={size}
          width={10 * scale}
          fill={managedForceValue ?? gaugeFill}
          goalHint={inputs.goalHint}
        />
      </View>
      {(['down', 'up'] as const).map((side) => (
        <CustomPressable
          key={side}
          hitSlop={HIT_SLOP}
          enabledGestures={enabledGestures}
          onTap={() => tap(side)}
          onLongPress={() => press(side)}
          onPressOut={() => release(side)}
        >
          <View
            accessible
            accessibilityRole="button"
            accessibilityLabel={labels[side]}
            accessibilityState={{ disabled: !isOn(side) }}
            style={{ opacity: isOn(side) ? 0.9 : 0.5 }}
          >
            <PowerControlShapes
              direction={side}
              pressed={held === side}
              width={size}
              height={HEIGHTS[side] * scale}
              margin={15 * scale}
              buttonText={labels[side]}
            />
          </View>
        </CustomPressable>
      ))}
    </View>
  );
}

/**
 * Disc and arc are absolute, so they take no room in the column and the buttons start at the
 * gauge's top. At size 170 the disc is 180 wide; a radius beyond 90 makes it a circle.
 */
const styles = StyleSheet.create({
  gauge: { position: 'absolute', bottom: 0, left: '50%' },
  disc: {
    position: 'absolute',
    top: -5,
    right: -5,
    bottom: -5,
    left: -5,
    borderRadius: FULL_GAUGE_SIZE,
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
  arc: { position: 'absolute' },
});
