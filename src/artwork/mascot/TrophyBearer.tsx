import { G, Path } from 'react-native-svg';
import { Sparkles } from '../Sparkles';
import { Ball } from './Ball';
import { Cuff } from './Cuff';
import { CurledFingers } from './CurledFingers';
import { MASCOT_COLORS as colors } from './colors';
import { Eye, OpenSmile } from './face';
import { Glove } from './Glove';
import { Limb } from './Limb';
import type { PuffShape } from './Puff';
import { RestingArm } from './RestingArm';
import { Stance } from './Stance';

const GOLD = '#FFCC02';
const GOLD_SHADE = '#B39130';

const PALM: readonly PuffShape[] = [['M-28-40L-24-56L-4-56L-2-34L-18-30Z', 26]];
const THUMB: readonly PuffShape[] = [['M-28-56Q-20-78 4-76', 19]];
const SPARKLES = [
  [203, 38, 28],
  [258, 26, 42],
  [309, 42, 24],
  [166, 96, 28],
  [338, 108, 34],
] as const;

/** The beaming winner with a gold cup held high; both trophy pictures show it. */
export function TrophyBearer() {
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

const HANDLE = 'M48-182C96-196 92-118 34-112';
const BOWL = 'M-56-204H56C58-140 42-96 16-82H-16C-42-96-58-140-56-204Z';
const STEM = 'M-12-86H12Q8-40 28-12H-28Q-8-40-12-86Z';
const BASE = 'M-38-12H38Q42-12 42-8V0Q42 4 38 4H-38Q-42 4-42 0V-8Q-42-12-38-12Z';

/** The cup stands on the origin. */
function Cup() {
  return (
    <G strokeLinecap="round" strokeLinejoin="round">
      {[1, -1].map((side) => (
        <G key={side} fill="none" transform={`scale(${side} 1)`}>
          <Path d={HANDLE} stroke={colors.outline} strokeWidth={21} />
          <Path d={HANDLE} stroke={GOLD} strokeWidth={12} />
          <Path
            d={HANDLE}
            stroke={side > 0 ? colors.glove : GOLD_SHADE}
            strokeWidth={3.5}
            transform={side > 0 ? 'translate(3 -1.5)' : 'translate(-3 1.5)'}
          />
        </G>
      ))}
      <Path stroke={colors.outline} strokeWidth={9} d={STEM + BASE + BOWL} />
      <Path fill={GOLD} d={STEM + BASE + BOWL} />
      <Path fill={GOLD_SHADE} d="M-56-204H-36C-38-150-28-100-4-82H-16C-42-96-58-140-56-204Z" />
      <Path
        fill={GOLD_SHADE}
        d="M-12-82H-3Q-2-40-14-12H-28Q-8-40-12-82ZM-38-12H-18V4H-38Q-42 4-42 0V-8Q-42-12-38-12Z"
      />
      <Path fill="none" stroke={colors.glove} strokeWidth={7} d="M38-190Q38-150 26-122" />
      <Path fill="none" stroke={colors.outline} strokeWidth={4.5} d="M-28-12H28M-15-82H15" />
    </G>
  );
}
