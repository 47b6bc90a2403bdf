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

/** iPhones reuse a view as it was left, even while it plays. */
const reset = (view: LottieView | null) => view?.reset();

export function Lottie(props: LottieProps) {
  // Otherwise a document that names pictures but has none ends the app on Android.
  return <LottieView ref={props.autoPlay ? undefined : reset} enableSafeModeAndroid {...props} />;
}
