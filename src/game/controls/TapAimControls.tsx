/*
 * Places an arrow button at the left and right edges and turns taps into steps and holds into a
 * signed speed. One useHold serves both sides, so they share a single held side, and each tap
 * first asks it whether the side is free. The button learns from onTap's answer whether to play
 * its short dip, while a hold keeps it small through isHeld.
 */
import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ControlsConfig } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { haptics } from '@/platform/haptics';
import type { ControlsEnabledStatus } from '../round/gameState';
import type { AvailableGestures } from '../round/viewTypes';
import { AimControlArrow, type AimSide } from './AimControlArrow';
import { CustomPressable } from './CustomPressable';
import { controlLabel } from './controlLabel';
import { useHold } from './useHold';

const SIZE = 100;
/**
 * Used by the push button as well, so a new value changes the speed of its hold, too.
 */
export const AIM_SPEED = 85;
const PRESSED_SCALE = 0.95;
/** Long enough to be seen. */
const DIP_MS = 100;
/**
 * Lets a hold begin in a strip 260 high around the 100 high arrow; a tap must still hit the arrow
 * itself.
 */
const HIT_SLOP = { top: 80, bottom: 80 };

type Props = {
  aimControlsEnabledStatus?: ControlsEnabledStatus['aimControl'];
  enabledGestures?: readonly AvailableGestures[];
  /** 1 to the left, -1 to the right. */
  onNudge(step: number): void;
  onLongPressStart(speed: number): void;
  onLongPressComplete(): void;
  aimControlsConfig?: ControlsConfig | null;
};

/** An arrow at each edge: a tap turns the robot by a step, a hold turns it until the finger leaves. */
export const TapAimControls = memo(function TapAimControls({
  aimControlsEnabledStatus: isEnabled,
  enabledGestures,
  onNudge,
  onLongPressStart,
  onLongPressComplete,
  aimControlsConfig,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Without a status both sides count as off.
  const isOn = (side: AimSide) => !!(side === 'left' ? isEnabled?.aimLeft : isEnabled?.aimRight);
  // The one place where a side gets its sign: a hold on the right starts with -85, a tap there
  // nudges by -1.
  const directionOf = (side: AimSide) => (side === 'left' ? 1 : -1);
  const hold = useHold<AimSide>({
    isOn,
    onStart(side) {
      onLongPressStart(directionOf(side) * AIM_SPEED);
      haptics.tap('medium');
    },
    onEnd: onLongPressComplete,
  });

  return (['left', 'right'] as const).map((side) => (
    <AimButton
      key={side}
      side={side}
      title={
        controlLabel(aimControlsConfig, side === 'left' ? 'AimLeft' : 'AimRight') ?? texts[ServerTextKey.AIM]
      }
      isOn={isOn(side)}
      isHeld={hold.held === side}
      enabledGestures={enabledGestures}
      onTap={() => {
        // The answer false keeps the arrow still, so a refused tap gives neither movement nor
        // haptic feedback.
        if (!hold.isFree(side)) return false;
        onNudge(directionOf(side));
        haptics.tap('medium');
        return true;
      }}
      onLongPress={() => hold.press(side)}
      onPressOut={() => hold.release(side)}
    />
  ));
});

type ButtonProps = {
  side: AimSide;
  title: string;
  isOn: boolean;
  isHeld: boolean;
  enabledGestures?: readonly AvailableGestures[];
  /** Answers whether the tap counted. */
  onTap(): boolean;
  onLongPress(): void;
  onPressOut(): void;
};

/**
 * The tap is taken out of the other gestures because it is wrapped below; the rest reach
 * CustomPressable unchanged, where missing enabledGestures mean both.
 */
function AimButton({ side, title, isOn, isHeld, onTap, ...gestures }: ButtonProps) {
  const { height } = useWindowDimensions();
  const dip = useSharedValue(1);
  // While held the scale ignores dip. Once released it follows dip again, which rests at 1.
  const pressed = useAnimatedStyle(() => ({ transform: [{ scale: isHeld ? PRESSED_SCALE : dip.get() }] }));
  const tap = () => {
    if (!onTap()) return;
    // The first step takes no time, so even the briefest tap shows the small arrow before it grows
    // back.
    dip.set(withSequence(withTiming(PRESSED_SCALE, { duration: 0 }), withTiming(1, { duration: DIP_MS })));
  };
  // Both arrows may bear the same title, so the sign in the accessibility label tells them apart.
  // At a window height of 800 the arrow's top is 350 within its parent.
  return (
    <CustomPressable {...gestures} onTap={tap} hitSlop={HIT_SLOP}>
      <Animated.View
        accessible
        accessibilityRole="button"
        accessibilityLabel={`${title} ${side === 'left' ? '←' : '→'}`}
        accessibilityState={{ disabled: !isOn }}
        style={[styles.button, { [side]: 0, top: (height - SIZE) / 2, opacity: isOn ? 0.9 : 0.5 }, pressed]}
      >
        <AimControlArrow direction={side} size={SIZE} title={title} />
      </Animated.View>
    </CustomPressable>
  );
}

const styles = StyleSheet.create({
  button: { position: 'absolute', width: SIZE, height: SIZE },
});
