/*
 * Draws a mascot that carries a present on both raised hands, amid sparkles. The mascot and the
 * box share one group, drawn in large units and scaled by 0.17, while the sparkles stay outside it
 * in the viewBox's own units. Paint order gives the depth: legs and one arm come before the ball,
 * the other arm after it, then the hands, and last the present, which rests on them.
 */
import Svg, { G, Path, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { Cuff } from './mascot/Cuff';
import { SOFT_MASCOT_COLORS as colors } from './mascot/colors';
import { ClosedEye, OpenSmile } from './mascot/face';
import { Glove } from './mascot/Glove';
import { Limb } from './mascot/Limb';
import type { PuffShape } from './mascot/Puff';
import { ShoulderCap } from './mascot/RestingArm';
import { Shoe } from './mascot/Shoe';
import { Sparkles } from './Sparkles';

/**
 * Drawn about the origin, which CarryingHand moves to the end of an arm. Up is negative y, so the
 * fingers reach up towards the box.
 */
const CARRYING_HAND: readonly PuffShape[] = [
  ['M-14-14L12-16L22-34L-16-32Z', 26],
  ['M18-22L52-34', 20],
  ['M-16-26Q-34-42-36-66', 20],
];

/**
 * Also fills the sparkles, so a change here recolours them together with the lit side of the
 * ribbon.
 */
const GOLD = '#ffcc23';
const GOLD_SHADE = '#c28500';
const RED = '#e6233a';
const RED_SHADE = '#b81e2e';
const PINK = '#ffabb0';

/**
 * Centre x, centre y and width, in viewBox units. The first star spans 7.17 about x = 29.89, from
 * about 26.3 to 33.5.
 */
const SPARKLES = [
  [29.89, 10.95, 7.17],
  [52.37, 4.99, 9.98],
  [9.58, 7.97, 5.7],
  [4.7, 27.74, 8.12],
  [59.14, 21.78, 7.17],
] as const;

export default function SvgComponent(props: SvgProps) {
  // The arms end at (-92, -160) and (68, -160), and the hands are placed at the same two points,
  // so an arm and its hand must move together. The group's transform puts the first at 34.47 - 92
  // × 0.17 = 18.83 across the viewBox.
  return (
    <Svg width={273.885} height={503.715} viewBox="0 0 72.465 133.275" {...props}>
      <Sparkles fill={GOLD} at={SPARKLES} />
      <G transform="translate(34.47 94.51) scale(0.17)">
        <Limb colors={colors} d="M-30 80L-90 150" shadeOffset={[2.5, 2]} />
        <G transform="translate(-88 146) rotate(38)">
          <Shoe colors={colors} ankle={[0, 0]} toe="left" />
        </G>
        <Limb colors={colors} d="M36 78L110 132" shadeOffset={[-2, 2.5]} />
        <G transform="translate(108 129) rotate(-46)">
          <Shoe colors={colors} ankle={[0, 0]} toe="right" />
        </G>
        <Limb colors={colors} d="M56-56C92-86 90-130 68-160" shadeOffset={[-3, 0]} />
        <Ball colors={colors} shadeSide="left" />
        <ClosedEye colors={colors} at={[-28, -48]} />
        <ClosedEye colors={colors} at={[48, -56]} />
        <G transform="translate(9 -4) rotate(-6) scale(1.08)">
          <OpenSmile colors={colors} at={[0, 0]} />
        </G>
        <G transform="translate(-78 -32) rotate(55)">
          <ShoulderCap colors={colors} />
        </G>
        <Limb colors={colors} d="M-78-34C-116-70-116-126-92-160" shadeOffset={[3, 0]} />
        <CarryingHand at={[-92, -160]} side={1} />
        <CarryingHand at={[68, -160]} side={-1} />
        <Present />
      </G>
    </Svg>
  );
}

/**
 * A side of -1 mirrors the hand about its own x, so that one set of shapes serves both arms. The
 * finger that ends at x = 52 lands at -92 + 52 = -40 on one hand and at 68 - 52 = 16 on the other,
 * both pointing inwards.
 */
function CarryingHand({ at: [x, y], side }: { at: readonly [number, number]; side: 1 | -1 }) {
  return (
    <G transform={`translate(${x} ${y}) scale(${side} 1)`}>
      <Glove colors={colors} shapes={CARRYING_HAND} />
      <Cuff colors={colors} at={[0, 0]} turn={194} />
    </G>
  );
}

/** Seen from its front corner; the lid overhangs the box a little. */
function Present() {
  // The group's outline applies to each path that sets no stroke of its own; the shadow strip
  // under the lid turns it off. Faces, lid, ribbon and bow must stay in this order, as each covers
  // edges of the one before. The lid reaches from -147 to 125 and the box from -138 to 116, an
  // overhang of 9 on either side.
  return (
    <G stroke={colors.outline} strokeWidth={5} strokeLinejoin="round">
      <Path fill={RED_SHADE} d="M-138-345L-12-285V-182L-134-238Z" />
      <Path fill={RED} d="M116-345L-12-285V-182L112-240Z" />
      <Path fill={RED_SHADE} stroke="none" d="M114-326L-9.5-268V-250L114-308Z" />
      <Path fill={RED_SHADE} d="M-10-414L125-366L-13-306L-147-362Z" />
      <Path fill={RED_SHADE} d="M-147-362L-13-306V-266L-147-322Z" />
      <Path fill={RED} d="M125-366L-13-306V-266L125-326Z" />
      <Path fill="none" stroke={PINK} strokeWidth={4} d="M-140-355L-13-302L118-359" />
      <Path fill={GOLD_SHADE} d="M-13-362L-62-328V-286L-62-206L-92-219V-300L-94-341L-26-372Z" />
      <Path fill={GOLD} d="M-13-362L0-372L72-344V-302L68-220L38-206L40-288V-330Z" />
      <Path fill={GOLD_SHADE} d="M-14-374C-40-440-104-478-114-452C-124-426-80-376-14-374Z" />
      <Path fill="#facf00" d="M-14-374C-60-436-105-446-115-418C-125-390-70-366-14-374Z" />
      <Path fill={GOLD_SHADE} d="M-10-374C10-440 67-476 77-450C87-424 50-376-10-374Z" />
      <Path fill={GOLD} d="M-10-374C30-436 68-446 78-418C88-390 42-366-10-374Z" />
      <Path fill={GOLD} d="M-33-371A21 15 0 1 1 9-371A21 15 0 1 1-33-371Z" />
      <Path
        fill="none"
        stroke="#fff"
        strokeLinecap="round"
        d="M-98-412Q-84-418-66-404M66-412Q52-418 36-404M60-332V-226"
      />
    </G>
  );
}
