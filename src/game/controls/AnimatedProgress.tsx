import { interpolateColors, Path, Skia } from '@shopify/react-native-skia';
import { useMemo } from 'react';
import {
  Easing,
  type SharedValue,
  useDerivedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import type { GoalHint } from '@/domain/records/hubs';
import { MyColors } from '@/domain/Theme';
import { Drawing } from '@/ui/Drawing';
import { useCycle } from '@/ui/useCycle';

/** From the lower left over the top to the lower right; 0 degrees point to the right. */
const START_ANGLE = 135;
const SWEEP_ANGLE = 270;
const MARK_ANGLE = 5;
const SPRING = { mass: 1, damping: 20, stiffness: 100 };
const PULSE = { duration: 800, easing: Easing.inOut(Easing.ease) };

type Props = {
  size: number;
  /** Width of the arc's line. */
  width: number;
  /** From 0 to 100; what lies outside is drawn as the nearer of the two. */
  fill: SharedValue<number>;
  goalHint?: GoalHint;
};

function arc(size: number, width: number, from: number, sweep: number) {
  const box = Skia.XYWHRect(width / 2, width / 2, size - width, size - width);
  return Skia.PathBuilder.Make()
    .addArc(box, START_ANGLE + from, sweep)
    .build();
}

/** The arc that fills with the force, with marks at both ends of the advised forces. */
export function AnimatedProgress({ size, width, fill, goalHint }: Props) {
  const track = useMemo(() => arc(size, width, 0, SWEEP_ANGLE), [size, width]);
  const filled = useDerivedValue(() => withSpring(Math.min(100, Math.max(0, fill.get())) / 100, SPRING));
  // The spring may swing past the arc's ends.
  const end = useDerivedValue(() => Math.min(1, Math.max(0, filled.get())));
  const line = { style: 'stroke', strokeWidth: width } as const;
  return (
    <Drawing style={{ width: size, height: size }}>
      <Path path={track} {...line} color="rgba(255,255,255,0.25)" />
      <Path path={track} {...line} end={end} color="rgba(255,255,255,0.75)" />
      {goalHint && <HintMarks size={size} width={width} fill={fill} goalHint={goalHint} />}
    </Drawing>
  );
}

/** Green and steady while the force is as advised, else orange and pulsing. */
function HintMarks({ size, width, fill, goalHint }: Required<Props>) {
  const { minPowerHint, maxPowerHint } = goalHint;
  const marks = useMemo(
    () =>
      [minPowerHint, maxPowerHint].map((force) => arc(size, width, (SWEEP_ANGLE * force) / 100, MARK_ANGLE)),
    [size, width, minPowerHint, maxPowerHint],
  );
  const isInside = useDerivedValue(() => fill.get() >= minPowerHint && fill.get() <= maxPowerHint);
  const greenness = useDerivedValue(() => withTiming(isInside.get() ? 1 : 0, { duration: 250 }));
  const color = useDerivedValue(() =>
    interpolateColors(greenness.get(), [0, 1], [MyColors.orange, '#3cea19']),
  );
  const pulse = useCycle(() => withSequence(withTiming(1, PULSE), withTiming(0, PULSE)));
  const opacity = useDerivedValue(() => (isInside.get() ? 1 : 0.3 + 0.7 * pulse.get()));
  return marks.map((mark, index) => (
    <Path
      // biome-ignore lint/suspicious/noArrayIndexKey: the lower end, then the upper one
      key={index}
      path={mark}
      style="stroke"
      strokeWidth={width}
      color={color}
      opacity={opacity}
    />
  ));
}
