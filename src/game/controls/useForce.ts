import { useEffect, useEffectEvent, useRef } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import type { GoalHint } from '@/domain/records/hubs';
import { every } from '@/domain/utils/every';
import { haptics } from '@/platform/haptics';
import type { ControlsEnabledStatus } from '../round/gameState';
import { type HintRangeStatus, hintRangeOf } from './hintRange';
import type { ForceSide } from './PowerControlShapes';
import { useHold } from './useHold';

const STEP_MS = 25;
/** The robot follows while the force still changes. */
const STEPS_PER_SEND = 4;

export type ForceInputs = {
  /** The least force that may be putted with. */
  forceMinimum?: number | null;
  forceMaximum?: number;
  /** The robot's own force; each new value is where the player goes on from. */
  currentForceValueAfterReset: number;
  forceControlsEnabledStatus?: ControlsEnabledStatus['forceControl'];
  goalHint?: GoalHint;
  tapForceDispatch(force: number): void;
  /** Whether there is enough force to putt. */
  setActionVisible(isShown: boolean): void;
  onHintRangeStatusChange(status: HintRangeStatus | undefined): void;
  onLongPressStart?(): void;
  onLongPressComplete?(): void;
  onTapComplete?(): void;
};

/** The force as the player sets it: by one with a tap, step by step while a button is held. */
export function useForce({
  forceMinimum,
  forceMaximum = 100,
  currentForceValueAfterReset,
  forceControlsEnabledStatus: isEnabled,
  goalHint,
  tapForceDispatch,
  setActionVisible,
  onHintRangeStatusChange,
  onLongPressStart,
  onLongPressComplete,
  onTapComplete,
}: ForceInputs) {
  const minimum = forceMinimum ?? 1;
  const force = useRef(0);
  const lastSent = useRef(0);
  const gaugeFill = useSharedValue(0);

  const show = (value: number) => {
    force.current = value;
    gaugeFill.set(value);
    onHintRangeStatusChange(goalHint && hintRangeOf(value, goalHint));
  };
  const change = (side: ForceSide) => {
    const next = force.current + (side === 'up' ? 1 : -1);
    if (next < 0 || next > forceMaximum) return;
    show(next);
    setActionVisible(next >= minimum);
  };
  const sendIfChanged = () => {
    if (force.current === lastSent.current) return;
    lastSent.current = force.current;
    tapForceDispatch(force.current);
  };

  const isOn = (side: ForceSide) => !!(side === 'up' ? isEnabled?.forceUp : isEnabled?.forceDown);
  const hold = useHold<ForceSide>({
    isOn,
    onStart() {
      haptics.tap('medium');
      onLongPressStart?.();
    },
    onEnd() {
      sendIfChanged();
      onLongPressComplete?.();
    },
  });

  const step = useEffectEvent((side: ForceSide, count: number) => {
    if (!hold.isHolding(side)) return;
    change(side);
    const isSendDue = count > 1 && count % STEPS_PER_SEND === 1;
    // The last step up is sent when the finger leaves.
    if (isSendDue && force.current < forceMaximum) sendIfChanged();
  });
  const { held } = hold;
  useEffect(() => {
    if (!held) return;
    let count = 0;
    return every(STEP_MS, () => {
      count += 1;
      step(held, count);
    });
  }, [held]);

  const reset = useEffectEvent((value: number) => {
    // The robot has this force already, and needs to be told of any other.
    lastSent.current = value;
    show(value);
    if (value > 0 && value >= minimum) setActionVisible(true);
  });
  useEffect(() => reset(currentForceValueAfterReset), [currentForceValueAfterReset]);

  const hint = useEffectEvent(() => show(force.current));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another hint judges the same force anew
  useEffect(() => hint(), [goalHint]);

  return {
    gaugeFill,
    held,
    isOn,
    press: hold.press,
    release: hold.release,
    tap(side: ForceSide) {
      if (!hold.isFree(side)) return;
      change(side);
      sendIfChanged();
      haptics.tap('medium');
      onTapComplete?.();
    },
  };
}
