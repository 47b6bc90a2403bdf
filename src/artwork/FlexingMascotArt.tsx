/*
 * Draws the mascot flexing both arms, as layers from back to front. Ground shadow, stance and the
 * first arm come before the ball, which therefore covers them where they meet; the face and the
 * second arm come after it. The figure is drawn in its own coordinates around the ball, then moved
 * to (785, 429) and enlarged 3.33 times. Both arms are one component, the second mirrored.
 */
import Svg, { Ellipse, G, Path, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { MASCOT_COLORS as colors } from './mascot/colors';
import { Eye } from './mascot/face';
import { Puff, type PuffShape } from './mascot/Puff';
import { Stance } from './mascot/Stance';

const ARM: readonly PuffShape[] = [
  ['M-104 26L-150 24', 40],
  ['M-141-8L-128-9', 58],
  ['M-150 22L-182 10L-187-8', 46],
  ['M-187-8L-176-50', 40],
  ['M-176-44L-166-66', 30],
];
const FISTS_PALM: readonly PuffShape[] = [['M-172-92L-146-96L-142-80L-166-74Z', 26]];
/**
 * Each finger is a puff of its own, and its path serves as its React key, so no two may be the
 * same.
 */
const FINGERS: readonly PuffShape[] = [
  ['M-173-100L-170-88', 14],
  ['M-161-104L-158-90', 14],
  ['M-148-104L-146-90', 14],
  ['M-137-99L-135-88', 13],
];
const THUMB: readonly PuffShape[] = [['M-170-76Q-158-80-146-76', 15]];
const MUSCLE_LINES =
  'M-153-34C-160-16-152 4-136 10M-106-16Q-98-6-101 8M-190 22Q-180 32-164 31M-172-38Q-180-26-177-10';

/**
 * Used twice: filled white first, then outlined after the lines between the teeth, so that the
 * outline covers their ends.
 */
const TEETH = 'M-50 16C-26 24 8 20 34 5C30 30 14 48-9 48C-29 48-44 34-50 16Z';

export default function SvgComponent(props: SvgProps) {
  return (
    <Svg width={1520} height={1336} viewBox="0 0 1520 1336" {...props}>
      <Ellipse cx={831.5} cy={1218.5} rx={576.5} ry={74.5} fill={colors.groundShadow} />
      <G transform="translate(785 429) scale(3.33)">
        <Stance colors={colors} x={-14.5} />
        <MuscularArm />
        <Sleeve at={[-90, 32]} />
        <Ball colors={colors} shadeSide="right" />
        <Eye colors={colors} at={[-34, -34]} />
        <G fill="none" stroke={colors.face} strokeWidth={8} strokeLinecap="round">
          <Path d="M-54-66Q-38-86-16-72" />
          <Path d="M2-46Q18-46 36-58" />
        </G>
        <Path
          fill={colors.face}
          d="M-59 7C-30 20 8 16 38-6C42-9 46-6 43-1C40 30 18 54-9 54C-34 54-53 34-59 7Z"
        />
        <Path fill="#FFFFFF" d={TEETH} />
        <G fill="none" stroke="#CAC9CA" strokeWidth={3}>
          <Path d="M-43 31Q-8 40 26 23" />
          <Path d="M-34 21Q-34 32-28 40M-19 22Q-20 34-16 44M-3 21V46M13 17Q13 30 9 42M25 11Q24 22 20 32" />
        </G>
        <Path fill="none" stroke={colors.face} strokeWidth={5} strokeLinejoin="round" d={TEETH} />
        <Path fill={colors.face} d="M5-38Q18-38 31-45C32-24 27-13 18-13S5-24 5-38Z" />
        <G transform="translate(-9 34) scale(-1 1)">
          <MuscularArm />
        </G>
        <Sleeve at={[80, 57]} />
      </G>
    </Svg>
  );
}

/**
 * Drawn for the left side. The mirrored copy turns x into -9 - x and y into y + 34, so the arm's
 * start at (-104, 26) lands at (95, 60).
 */
function MuscularArm() {
  // `as const` keeps `lightOffset` a pair, not a list of any length. Fingers and thumb override it
  // with a smaller one after the spread.
  const skin = {
    outline: colors.outline,
    shade: '#C4A330',
    light: '#FFD851',
    lightOffset: [-3, -5],
  } as const;
  return (
    <>
      <Puff shapes={ARM} {...skin} />
      <Puff shapes={FISTS_PALM} {...skin} />
      {FINGERS.map((finger) => (
        <Puff key={finger[0]} shapes={[finger]} {...skin} lightOffset={[-1, -2]} />
      ))}
      <Puff shapes={THUMB} {...skin} lightOffset={[-1, -2]} />
      <Path d={MUSCLE_LINES} fill="none" stroke={colors.outline} strokeWidth={4} strokeLinecap="round" />
    </>
  );
}

/**
 * Drawn after its arm to hide the arm's inner end: around x = -90 it spans -106 to -74, and the
 * arm starts at -104.
 */
function Sleeve({ at: [cx, cy] }: { at: readonly [number, number] }) {
  return (
    <Ellipse cx={cx} cy={cy} rx={16} ry={33} fill={colors.limb} stroke={colors.outline} strokeWidth={5} />
  );
}
