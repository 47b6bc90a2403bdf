/*
 * Joins the outlines of any number of stars into the data of one Path, so they share one fill.
 */
import { Path } from 'react-native-svg';

type Props = { fill: string; at: readonly (readonly [x: number, y: number, width: number])[] };

/** Four-pointed stars whose sides are quarter circles. */
export function Sparkles({ fill, at }: Props) {
  const stars = at.map(([x, y, width]) => {
    const r = width / 2;
    // The last flag, 0, bends the sides inwards; with 1 the four arcs would form a circle.
    const side = `a${r} ${r} 0 0 0`;
    // Starts at the top point and goes clockwise round the centre: [30, 10, 6] gives r = 3 and the
    // points (30, 7), (33, 10), (30, 13) and (27, 10).
    return `M${x} ${y - r}${side} ${r} ${r}${side} ${-r} ${r}${side} ${-r} ${-r}${side} ${r} ${-r}Z`;
  });
  return <Path fill={fill} d={stars.join('')} />;
}
