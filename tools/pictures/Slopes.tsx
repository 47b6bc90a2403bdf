/*
 * Draws a square picture of four nested patches, green at the rim through yellow to red, with two
 * white arrows pointing inward. Later paths paint over earlier ones, so the patches must run from
 * the largest to the smallest and the arrows must stay last to remain visible.
 */
import Svg, { Path } from 'react-native-svg';

/** Contour lines of a green, with the way the ball takes. */
export default function Slopes() {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 100 100">
      <Path
        d="M50 4C78 4 96 24 94 52C92 80 74 96 48 96C20 96 4 76 6 48C8 22 24 4 50 4Z"
        fill="#2fa84f"
        stroke="#fff"
        strokeWidth={5}
      />
      <Path
        d="M54 20C72 20 82 34 80 52C78 70 66 80 48 80C30 80 20 68 21 50C22 32 36 20 54 20Z"
        fill="#8fd14f"
      />
      <Path
        d="M58 34C68 34 70 44 69 52C67 62 60 66 50 65C40 64 35 58 36 50C38 40 48 34 58 34Z"
        fill="#ffd42e"
      />
      <Path d="M56 43C61 43 62 48 61 52C59 57 54 58 50 57C46 55 45 51 47 48Z" fill="#f2552c" />
      <Path d="M14 80L34 66M34 66L24 65M34 66L31 76" stroke="#fff" strokeWidth={5} strokeLinecap="round" />
      <Path d="M88 22L70 36M70 36L80 37M70 36L73 26" stroke="#fff" strokeWidth={5} strokeLinecap="round" />
    </Svg>
  );
}
