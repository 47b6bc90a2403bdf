/*
 * Paints a face in layers, each over the one before: ground, ears, head, markings, shading, eyes,
 * mouth and hat. The name picks a costume, whose shapes are path strings in the head's own units
 * and are scaled to the picture here. The context is left moved and scaled, so each avatar needs a
 * fresh one.
 */
import { Path2D, type SKRSContext2D } from '@napi-rs/canvas';
import { MASCOT_COLORS as colors } from '@/artwork/mascot/colors';
import { EYE, MOUTH, SHADE_AND_DIMPLES, TEETH, TONGUE } from '@/artwork/mascot/shapes';
import { hue, shade } from './palette';

/** Fill and outline, measured against a ball of radius 100 about the origin. */
type Shape = readonly [fill: string, d: string];

/**
 * Every part may be missing: no fur means the plain ball's colour, and an empty costume is the
 * bare mascot.
 */
type Costume = {
  fur?: string;
  /** On the right; the left side mirrors them. */
  ears?: readonly Shape[];
  markings?: readonly Shape[];
  /**
   * Drawn once and unmirrored, so it has to span both sides itself.
   */
  hat?: readonly Shape[];
};

const oval = (x: number, y: number, rx: number, ry = rx) =>
  `M${x - rx} ${y}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0Z`;

/**
 * Alternates tips at radius 121 with notches at 100, a fourteenth of a half turn apart: M121.0
 * 0.0, then L97.5 22.3. The head of radius 100 later covers all but the spikes.
 */
const SPIKES = Array.from({ length: 28 }, (_, i) => {
  const [angle, reach] = [(i * Math.PI) / 14, i % 2 ? 100 : 121];
  return `${i ? 'L' : 'M'}${(Math.cos(angle) * reach).toFixed(1)} ${(Math.sin(angle) * reach).toFixed(1)}`;
});

const NOSE: Shape = [colors.face, oval(0, -3, 11, 7.5)];

const COSTUMES: readonly Costume[] = [
  // Fox
  {
    fur: '#F7923A',
    ears: [
      ['#F7923A', 'M22-88Q46-128 74-124Q90-96 84-46Z'],
      ['#5A3520', 'M50-86Q58-108 70-110Q76-92 74-66Z'],
    ],
    markings: [['#FFF6EA', 'M0 2Q40-8 100-20V100H0Z'], NOSE],
  },
  // Owl
  {
    fur: '#A9754A',
    ears: [['#7C5230', 'M26-92Q60-104 88-122Q92-84 78-52Z']],
    markings: [
      ['#FBEBCF', oval(34, -34, 37, 40)],
      ['#FFB52E', 'M-10-12H10L0 7Z'],
    ],
  },
  // Otter
  {
    fur: '#96684A',
    ears: [
      ['#96684A', oval(76, -76, 23)],
      ['#E9C7A6', oval(76, -76, 11)],
    ],
    markings: [['#F6E3CC', oval(0, 40, 70, 50)], NOSE],
  },
  // Hedgehog
  {
    fur: '#F3D9B8',
    ears: [['#7A5A46', `${SPIKES.join('')}Z`]],
    markings: [['#7A5A46', 'M0-110V-72L16-84L28-64L46-76L56-52L74-58L80-30L120-40V-110Z'], NOSE],
  },
  // Cap
  {
    hat: [
      ['#E6233A', 'M-84-62Q-78-130 0-130T84-62Q0-92-84-62Z'],
      ['#B81E2E', 'M-92-58Q0-104 92-58Q0-80-92-58Z'],
    ],
  },
  // Crown
  { hat: [['#FFCC02', 'M-58-76L-68-122L-34-102L0-134L34-102L68-122L58-76Q0-92-58-76Z']] },
  // Headband
  { hat: [['#2D6FD6', 'M-98-32Q0-90 98-32L92-54Q0-110-92-54Z']] },
  {},
];

/** The mascot's face, bare or dressed up, on a round ground: screens show the picture as it is. */
export function drawAvatar(c: SKRSContext2D, name: string) {
  // Digits at the end of the name choose the costume: a name ending in 10 gives 10 % 8 = 2, the
  // otter. Other names go by their shade.
  const number = Number(/\d+$/.exec(name)?.[0] ?? shade(name));
  const { fur = colors.ball, ears = [], markings = [], hat = [] } = COSTUMES[number % COSTUMES.length] ?? {};
  const fill = (colour: string, d: string) => {
    c.fillStyle = colour;
    c.fill(new Path2D(d), 'evenodd');
  };
  // The stroke comes first, so the fill hides its inner half and a width of 12 shows as 6.
  const outlined = ([colour, d]: Shape) => {
    c.stroke(new Path2D(d));
    fill(colour, d);
  };
  const onBothSides = (draw: () => void) => {
    for (const side of [1, -1]) {
      c.save();
      c.scale(side, 1);
      draw();
      c.restore();
    }
  };

  // Still in canvas pixels; from the next line on, everything is measured from the head's centre,
  // and its radius of 100 becomes 178 pixels.
  fill(hue(name), oval(256, 256, 256));
  c.translate(256, 280);
  c.scale(1.78, 1.78);
  c.strokeStyle = colors.outline;
  c.lineWidth = 12;
  c.lineJoin = 'round';
  onBothSides(() => ears.forEach(outlined));
  outlined([fur, oval(0, 0, 100)]);

  // Keeps the markings and shading within the head. The restore also ends the multiply mode, which
  // would otherwise darken the eyes and the hat.
  c.save();
  c.clip(new Path2D(oval(0, 0, 100)));
  onBothSides(() => {
    for (const [colour, d] of markings) fill(colour, d);
  });
  c.globalCompositeOperation = 'multiply';
  fill(colors.ballShade, SHADE_AND_DIMPLES);
  c.restore();

  onBothSides(() => {
    c.translate(29, -36);
    fill(colors.face, EYE);
  });
  // Not mirrored: both glints sit to the left of their eye's centre, as if lit from one side.
  for (const x of [-29, 29]) fill(colors.ball, oval(x - 3.75, -44, 4.75, 7));
  c.translate(0, 12);
  c.lineWidth = 5;
  outlined([colors.face, MOUTH]);
  fill(colors.tongue, TONGUE);
  fill(colors.glove, TEETH);
  // Takes back the mouth's shift, so that the hat sits in the head's coordinates again.
  c.translate(0, -12);
  c.lineWidth = 10;
  hat.forEach(outlined);
}
