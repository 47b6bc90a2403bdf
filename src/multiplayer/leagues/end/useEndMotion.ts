import { useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import {
  cancelAnimation,
  Easing,
  type EasingFunction,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import type { SeasonReport } from './seasonReport';

/** When the next league's picture takes the place of the last one's. */
export const REVEAL_MS = 3000;

type Step = [to: number, durationMs: number, easing?: EasingFunction];

const timing = ([to, duration, easing]: Step) => withTiming(to, easing ? { duration, easing } : { duration });

function start(value: SharedValue<number>, delayMs: number, ...steps: Step[]) {
  value.value = withDelay(delayMs, withSequence(...steps.map(timing)));
}

const outQuad = Easing.out(Easing.quad);
const outExp = Easing.out(Easing.exp);
const HOP: Step[] = [
  [-50, 175, outQuad],
  [0, 160, Easing.sin],
];

/** The report's choreography, played once: the league's picture, the figures one by one, then the title. */
export function useEndMotion({ isDemoted, isPromoted, isMaintained, isAtTop, isSkip }: SeasonReport) {
  const { width } = useWindowDimensions();
  const jump = useSharedValue(0);
  const spin = useSharedValue(0);
  const flash = useSharedValue(0);
  const previousOut = useSharedValue(0);
  const dropIn = useSharedValue(-width);
  const championX = useSharedValue(-width);
  const championY = useSharedValue(0);
  const championSpin = useSharedValue(0);
  const tilt = useSharedValue(0);
  const title = useSharedValue(0);
  const placement = useSharedValue(-width);
  const trophies = useSharedValue(-width);
  const reward = useSharedValue(-width);
  const skipScale = useSharedValue(4);
  const skipOpacity = useSharedValue(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: played once, for the report that it opened with
  useEffect(() => {
    if (isDemoted) {
      start(previousOut, 1000, [width, 1000, Easing.elastic(1)]);
      start(dropIn, 1250, [0, 1000, Easing.elastic(1)]);
    }
    if (isPromoted || isMaintained) {
      start(jump, 1000, [50, 300, outExp], [-100, 700, Easing.elastic(0.3)], [0, 1000, Easing.bounce]);
    }
    if (isPromoted || isAtTop) start(spin, 1300, [1, 1700, Easing.sin]);
    if (isPromoted) start(flash, 1300, [1, 1700, outQuad], [0, 250, Easing.sin]);
    start(placement, 1000, [0, 750, outExp]);
    start(trophies, 1750, [0, 750, outExp]);
    start(reward, 2500, [0, 750, outExp]);
    start(title, 2500, [1, 500, Easing.sin]);
    if (isSkip) {
      start(skipOpacity, 1500, [1, 750, Easing.circle]);
      start(skipScale, 1500, [1, 750, Easing.circle]);
      start(championX, 500, [0, 1000]);
      start(championY, 500, ...HOP, ...HOP, ...HOP, [-150, 1000, outQuad], [0, 500, Easing.exp]);
      start(championSpin, 1500, [1, 1500, outQuad]);
    }
    const swing = ([0, 0.5, 0, -0.5, 0] as const).map((to, at) =>
      timing([to, at % 4 ? 2000 : 1500, Easing.linear]),
    );
    tilt.value = withRepeat(withSequence(...swing), -1);

    const all = [jump, spin, flash, previousOut, dropIn, championX, championY, championSpin];
    const others = [tilt, title, placement, trophies, reward, skipScale, skipOpacity];
    return () => [...all, ...others].forEach(cancelAnimation);
  }, []);

  return {
    icon: useAnimatedStyle(() => ({
      transform: [
        { perspective: 800 },
        { translateY: jump.value },
        { rotateY: `${1080 * spin.value + 50 * tilt.value}deg` },
      ],
    })),
    flash: useAnimatedStyle(() => ({
      opacity: flash.value,
      transform: [{ perspective: 800 }, { translateY: jump.value }, { rotateY: `${1080 * spin.value}deg` }],
    })),
    previousOut: useAnimatedStyle(() => ({
      transform: [{ translateX: previousOut.value }, { rotateY: `${50 * tilt.value}deg` }],
    })),
    dropIn: useAnimatedStyle(() => ({
      transform: [{ translateX: dropIn.value }, { rotateY: `${50 * tilt.value}deg` }],
    })),
    champion: useAnimatedStyle(() => ({
      transform: [
        { translateX: championX.value },
        { translateY: championY.value },
        { rotateY: `${1800 * championSpin.value + 50 * tilt.value}deg` },
      ],
    })),
    title: useAnimatedStyle(() => ({
      opacity: title.value,
      transform: [{ rotate: `${interpolate(title.value, [0, 1], [90, 360])}deg` }],
    })),
    placement: useAnimatedStyle(() => ({ transform: [{ translateX: placement.value }] })),
    trophies: useAnimatedStyle(() => ({ transform: [{ translateX: trophies.value }] })),
    reward: useAnimatedStyle(() => ({ transform: [{ translateX: reward.value }] })),
    skippedTo: useAnimatedStyle(() => ({
      opacity: skipOpacity.value,
      transform: [{ scale: skipScale.value }],
    })),
  };
}
