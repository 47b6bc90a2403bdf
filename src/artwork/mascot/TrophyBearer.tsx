/*
 * Composes the winner with his cup. The raised arm is painted before the ball, which hides its
 * shoulder end, and the resting arm after it. Within the tilted group the cup comes between palm
 * and fingers, so that the hand seems to close around it.
 */
import { G } from 'react-native-svg';
import { Sparkles } from '../Sparkles';
import { Ball } from './Ball';
import { Cuff } from './Cuff';
import { Cup, GOLD } from './Cup';
import { CurledFingers } from './CurledFingers';
import { MASCOT_COLORS as colors } from './colors';
import { Eye, OpenSmile } from './face';
import { Glove } from './Glove';
import { Limb } from './Limb';
import type { PuffShape } from './Puff';
import { RestingArm } from './RestingArm';
import { Stance } from './Stance';

const PALM: readonly PuffShape[] = [['M-28-40L-24-56L-4-56L-2-34L-18-30Z', 26]];
const THUMB: readonly PuffShape[] = [['M-28-56Q-20-78 4-76', 19]];
/**
 * In units of the picture, since the sparkles stand outside the scaled group.
 */
const SPARKLES = [
  [203, 38, 28],
  [258, 26, 42],
  [309, 42, 24],
  [166, 96, 28],
  [338, 108, 34],
] as const;

/** The beaming winner with a gold cup held high; both trophy pictures show it. */
export function TrophyBearer() {
  // Arm and hand are placed separately and must move together: the cuff's [-44, -40], turned by -6
  // degrees and moved by (212, -12), lands near (164, -47), where the arm ends at (164, -46).
  return (
    <>
      <G transform="translate(134.6 200.3) scale(0.624)">
        <Limb colors={colors} d="M80 2Q138 4 164-46" shadeOffset={[1.5, 2.8]} />
        <Stance colors={colors} x={-11} />
        <Ball colors={colors} shadeSide="left" />
        <Eye colors={colors} at={[-13, -46]} />
        <Eye colors={colors} at={[42, -46]} />
        <OpenSmile colors={colors} at={[12, 0]} />
        <RestingArm colors={colors} shoulder={[-92, 16]} side="left" />
        <G transform="translate(212 -12) rotate(-6)">
          <Glove colors={colors} shapes={PALM} />
          <Cup />
          <CurledFingers colors={colors} at={[3, -42]} />
          <Glove colors={colors} shapes={THUMB} />
          <Cuff colors={colors} at={[-44, -40]} turn={-112} />
        </G>
      </G>
      <Sparkles fill={GOLD} at={SPARKLES} />
    </>
  );
}
