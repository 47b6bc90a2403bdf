import LottieView, { type LottieViewProps } from 'lottie-react-native';

export type LottieDocument = Exclude<LottieViewProps['source'], string | { uri: string }>;

export type LottieProps = Pick<
  LottieViewProps,
  'loop' | 'autoPlay' | 'speed' | 'progress' | 'colorFilters' | 'resizeMode' | 'style' | 'onAnimationFinish'
> & {
  /** A document, or where one lies. Colour filters are for documents only. */
  source: LottieDocument | { uri: string };
  /** Nothing that could be played was found there. */
  onAnimationFailure?: () => void;
};

export function Lottie(props: LottieProps) {
  return <LottieView {...props} />;
}
