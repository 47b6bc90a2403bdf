import lottie, { type AnimationItem } from 'lottie-web/build/player/lottie_light';
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { LottieProps } from './Lottie';
import { tinted } from './tinted';

/** Keep `source` and `colorFilters` the same objects: another one starts the animation anew. */
export function Lottie({
  source,
  loop = true,
  autoPlay = false,
  speed = 1,
  progress,
  colorFilters,
  resizeMode = 'contain',
  style,
  onAnimationFinish,
}: LottieProps) {
  const host = useRef<View>(null);
  const item = useRef<AnimationItem>(null);
  const finish = useRef(onAnimationFinish);
  useEffect(() => {
    finish.current = onAnimationFinish;
  });

  const plays = autoPlay && progress === undefined;
  useEffect(() => {
    if (!host.current) return;
    const animation = lottie.loadAnimation({
      container: host.current as unknown as Element,
      renderer: 'svg',
      loop,
      autoplay: plays,
      // The player writes into its document.
      animationData: tinted(source, colorFilters),
      rendererSettings: { preserveAspectRatio: resizeMode === 'cover' ? 'xMidYMid slice' : 'xMidYMid meet' },
    });
    animation.addEventListener('complete', () => finish.current?.(false));
    item.current = animation;
    return () => {
      item.current = null;
      animation.destroy();
    };
  }, [source, colorFilters, loop, plays, resizeMode]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new animation needs its speed and place again
  useEffect(() => {
    item.current?.setSpeed(speed);
    if (item.current && progress !== undefined)
      item.current.goToAndStop(progress * (item.current.totalFrames - 1), true);
  }, [speed, progress, source, colorFilters, loop, resizeMode]);

  return <View ref={host} style={style} />;
}
