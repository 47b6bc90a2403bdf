/*
 * Draws a yellow warning triangle with an exclamation mark; its borders are strokes of one path,
 * painted widest first.
 */
import { Circle, G, Path } from 'react-native-svg';

/**
 * Stroke widths of 38, 30, 21 and 9 leave visible bands of 4, 4.5 and 6 around the yellow.
 */
const TRIANGLE = 'M-156 124L-107 209H-205Z';

export function WarningSign() {
  return (
    <G>
      <G strokeLinejoin="round">
        <Path d={TRIANGLE} fill="#000" stroke="#000" strokeWidth={38} />
        <Path d={TRIANGLE} fill="#fff" stroke="#fff" strokeWidth={30} />
        <Path d={TRIANGLE} fill="#000" stroke="#000" strokeWidth={21} />
        <Path d={TRIANGLE} fill="#fc0" stroke="#fc0" strokeWidth={9} />
      </G>
      <Circle cx={-156} cy={201} r={8.6} fill="#000" />
      <Path d="M-166 150Q-166 141-156 141T-146 150L-150.5 184Q-151.5 189-156 189T-161.5 184Z" fill="#000" />
    </G>
  );
}
