/*
 * Shows the winner's cup by itself, with four sparkles in its own gold.
 */
import Svg, { type SvgProps } from 'react-native-svg';
import { Cup, GOLD } from './mascot/Cup';
import { Sparkles } from './Sparkles';

/**
 * In the cup's units, whose origin lies inside the frame: the first star is centred 33 from the
 * left edge and 34 from the top.
 */
const SPARKLES = [
  [-92, -196, 30],
  [96, -206, 40],
  [-84, -66, 24],
  [88, -72, 32],
] as const;

/** The cup that the winner holds high, by itself. */
export default function SvgComponent(props: SvgProps) {
  return (
    <Svg width={250} height={250} viewBox="-125 -230 250 250" {...props}>
      <Cup />
      <Sparkles fill={GOLD} at={SPARKLES} />
    </Svg>
  );
}
