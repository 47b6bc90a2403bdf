/*
 * Draws a robot mascot on a single wheel, with a putter in one hand and a warning sign. It reuses
 * the mascot's ball in grey and adds a visor, tube arms and joints. Depth comes from paint order:
 * the putter's arm and the wheel go behind the ball, the visor and the other arm in front, and the
 * fingers go over the putter's shaft.
 */
import Svg, { Circle, Ellipse, G, Path, type SvgProps } from 'react-native-svg';
import { Ball } from './mascot/Ball';
import { MASCOT_COLORS } from './mascot/colors';
import { Joint, Tube } from './robot/limbs';
import { Putter } from './robot/Putter';
import { WarningSign } from './robot/WarningSign';

/**
 * Just the ball takes its colours from here; the other parts in this file have theirs written out,
 * so a new outline colour must be changed there too.
 */
const colors = { ...MASCOT_COLORS, outline: '#191919', ball: '#fafafa', ballShade: '#bdbdbd' };

const VISOR =
  'M-44-47C0-55 48-55 76-45C88-36 95-10 94 12C92 31 86 41 71 42C52 43 45 29 18 29S-16 43-36 42C-53 40-59 22-59-2S-56-43-44-47Z';
/**
 * The second eye is the first moved 49 units to the right, -18 becoming 31, so a change to one
 * must be repeated in the other.
 */
const EYES =
  'M-18 4C-18-12-13-21-4-24C5-21 10-12 10 4Q10 12 7 17Q-4 4-15 17Q-18 12-18 4ZM31 4C31-12 36-21 45-24C54-21 59-12 59 4Q59 12 56 17Q45 4 34 17Q31 12 31 4Z';

export default function SvgComponent(props: SvgProps) {
  // Joints are painted after the tubes they cap, to hide the ends. One finger of the free hand
  // follows its joint and so lies over it.
  return (
    <Svg width={430.801} height={306.705} viewBox="0 0 113.983 81.149" {...props}>
      <G transform="translate(50.7 30.4) scale(0.2225)">
        <Ellipse cx={-69} cy={215} rx={72} ry={9} fill="#c7c7c7" />
        <Tube d="M60 44C82 82 126 74 150 44" thickness={19} light={[0.5, -2.2]} />
        <Wheel />
        <Ball colors={colors} shadeSide="left" />
        <Ellipse cx={-82} cy={33} rx={12} ry={19} fill="#fafafa" stroke="#191919" strokeWidth={4} />
        <Path d={VISOR} fill="#282828" />
        <Path d={EYES} fill="#9cff73" />
        <Joint at={[-94, 34]} />
        <Tube d="M-106 46C-128 72-168 66-176 16" thickness={19} light={[1, -2]} />
        <Path d="M-41 95Q-5 68 33 98A104 104 0 0 1-41 95Z" fill="#191919" />
        <Hood />
        <Tube d="M-182 4Q-202-2-216-17" thickness={15} light={[0.5, -1.5]} />
        <Tube d="M-180-2Q-190-24-189-44" thickness={15} light={[-1.5, -0.5]} />
        <Joint at={[-176, 10]} />
        <Tube d="M-166 4Q-152-8-147-24" thickness={15} light={[-1.2, -1]} />
        <Path
          d="M-14 92H13L6 143Q-8 151-22 141Z"
          fill="#282828"
          stroke="#191919"
          strokeWidth={4}
          strokeLinejoin="round"
        />
        <Path d="M-8 95L-15 140" stroke="#3a3a3a" strokeWidth={6} />
        <Joint at={[151, 40]} />
        <Putter />
        {[14, 29, 44].map((y) => (
          <Finger key={y} y={y} />
        ))}
        <WarningSign />
      </G>
    </Svg>
  );
}

/**
 * Centred at (-10, 194), level with the hood's lower edge, so the hood, painted later, covers the
 * upper half. The last path shades the hub: an arc of radius 19 out and a flatter one of radius 24
 * back leave a crescent on the left.
 */
function Wheel() {
  return (
    <G transform="translate(-10 194)">
      <Circle r={33} fill="#191919" />
      <Circle r={19} fill="#c7c7c7" />
      <Path d="M4-18.5A19 19 0 1 0 4 18.5A24 24 0 0 1 4-18.5Z" fill="#7f7f7f" />
    </G>
  );
}

function Hood() {
  // The dark panel must come second: it hides the brown one's lower left corner at x = -40, as its
  // own edge reaches -16. The light rim then covers the foot of both.
  return (
    <G stroke="#191919" strokeWidth={4} strokeLinejoin="round">
      <Path d="M-8 143C18 143 33 162 33 193H-40Z" fill="#946e3a" />
      <Path d="M-8 143C-36 143-54 162-54 193H-16C-18 174-16 156-8 143Z" fill="#45351e" />
      <Path d="M-54 185H33V194H-54Z" fill="#d4a163" />
    </G>
  );
}

/** One of the fingers curled about the putter's shaft. */
function Finger({ y }: { y: number }) {
  // Shifts x by a fifth of y to follow the slant of the shaft: y = 14 starts at 146.8 and y = 44
  // at 152.8.
  const d = `M${144 + y / 5} ${y}L${170 + y / 5} ${y - 1}`;
  // One line stroked four times, from wide to narrow: 18 under 12 leaves an outline of 3 on either
  // side, and the two lighter strokes are nudged up and left as a highlight.
  return (
    <G strokeLinecap="round">
      <Path d={d} stroke="#191919" strokeWidth={18} />
      <Path d={d} stroke="#4c4c4c" strokeWidth={12} />
      <Path d={d} stroke="#858585" strokeWidth={9} transform="translate(-0.6 -1)" />
      <Path d={d} stroke="#bdbdbd" strokeWidth={5} transform="translate(-1 -2)" />
    </G>
  );
}
