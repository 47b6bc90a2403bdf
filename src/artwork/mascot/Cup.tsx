/*
 * Paints the cup from back to front: both handles, one wide outline for the whole body, the gold,
 * its shaded left side and finally the highlight and the seams. The origin lies at the foot, so
 * the cup extends upwards into negative y.
 */
import { G, Path } from 'react-native-svg';
import { MASCOT_COLORS as colors } from './colors';

export const GOLD = '#FFCC02';
const GOLD_SHADE = '#B39130';

/**
 * The right handle; the left one is this path mirrored by `scale(-1 1)`.
 */
const HANDLE = 'M48-182C96-196 92-118 34-112';
/**
 * Bowl, stem and base are closed and each starts with an absolute M, so their strings can be
 * joined. Filling after stroking hides the outlines where they meet.
 */
const BOWL = 'M-56-204H56C58-140 42-96 16-82H-16C-42-96-58-140-56-204Z';
const STEM = 'M-12-86H12Q8-40 28-12H-28Q-8-40-12-86Z';
const BASE = 'M-38-12H38Q42-12 42-8V0Q42 4 38 4H-38Q-42 4-42 0V-8Q-42-12-38-12Z';

/** The cup stands on the origin. */
export function Cup() {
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
