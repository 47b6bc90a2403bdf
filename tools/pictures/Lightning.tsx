import Svg, { Path } from 'react-native-svg';

/** A bolt: more power for the moment. */
export default function Lightning() {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 100 100">
      <Path
        d="M60 6L18 56H44L36 94L82 40H54Z"
        fill="#ffd42e"
        stroke="#b35c00"
        strokeWidth={6}
        strokeLinejoin="round"
      />
      <Path d="M56 16L30 50H42Z" fill="#fff3a8" />
    </Svg>
  );
}
