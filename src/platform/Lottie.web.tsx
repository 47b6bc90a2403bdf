import lottie, { type AnimationItem } from 'lottie-web/build/player/lottie_light';
import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import type { LottieProps } from './Lottie';
import { tinted } from './tinted';

/** Keep a document and `colorFilters` the same objects: another one starts the animation anew. */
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
  onAnimationFailure,
}: LottieProps) {
  const address = 'uri' in source ? source.uri : undefined;
  const document = 'uri' in source ? undefined : source;
  const host = useRef<View>(null);
  const item = useRef<AnimationItem>(null);
  const finished = useEffectEvent(() => onAnimationFinish?.(false));
  const failed = useEffectEvent(() => onAnimationFailure?.());

  const plays = autoPlay && progress === undefined;
  useEffect(() => {
    if (!host.current) return;
    let animation: AnimationItem;
    try {
      animation = lottie.loadAnimation({
        container: host.current as unknown as Element,
        renderer: 'svg',
        loop,
        autoplay: plays,
        path: address,
        // The player writes into its document.
        animationData: document && tinted(document, colorFilters),
        rendererSettings: {
          preserveAspectRatio: resizeMode === 'cover' ? 'xMidYMid slice' : 'xMidYMid meet',
        },
      });
    } catch {
      failed();
      return;
    }
    animation.addEventListener('complete', () => finished());
    for (const event of ['data_failed', 'error'] as const) animation.addEventListener(event, () => failed());
    item.current = animation;
    return () => {
      item.current = null;
      animation.destroy();
    };
  }, [address, document, colorFilters, loop, plays, resizeMode]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new animation needs its speed and place again
  useEffect(() => {
    item.current?.setSpeed(speed);
    if (item.current && progress !== undefined)
      item.current.goToAndStop(progress * (item.current.totalFrames - 1), true);
  }, [speed, progress, address, document, colorFilters, loop, resizeMode]);

  return <View ref={host} style={style} />;
}
