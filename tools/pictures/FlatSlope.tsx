import Svg, { Circle, Path } from 'react-native-svg';

/** A green without any slope. */
export default function FlatSlope() {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 100 100">
      <Path
        d="M50 4C78 4 96 24 94 52C92 80 74 96 48 96C20 96 4 76 6 48C8 22 24 4 50 4Z"
        fill="#2fa84f"
        stroke="#fff"
        strokeWidth={5}
      />
      <Path d="M20 62H80" stroke="#fff" strokeWidth={6} strokeLinecap="round" />
      <Circle cx={50} cy={47} r={11} fill="#fff" />
    </Svg>
  );
}
