import LottieView, { type LottieViewProps } from 'lottie-react-native';

export type LottieProps = Pick<
  LottieViewProps,
  'loop' | 'autoPlay' | 'speed' | 'progress' | 'colorFilters' | 'resizeMode' | 'style' | 'onAnimationFinish'
> & { source: Exclude<LottieViewProps['source'], string | { uri: string }> };

export function Lottie(props: LottieProps) {
  return <LottieView {...props} />;
}
