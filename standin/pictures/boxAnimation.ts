/*
 * Builds the animation of a prize box from layers that share one clock and one floor line. The box
 * lands and rattles until frame 46, when the lid flies off, light rises and confetti jumps out.
 * Lid and chest share their squash and their rattle angles, so they move as one until the opening.
 */
import {
  animationDocument,
  box,
  disc,
  FALLING,
  fill,
  group,
  layer,
  line,
  moving,
  RISING,
  SWINGING,
  star,
  still,
  stroke,
} from '@/ui/confetti/animationDocument';

const WIDTH = 390;
const HEIGHT = 422;
const FRAMES = 216;
/**
 * Lid, landing, light and confetti are timed from this frame.
 */
const OPENS = 46;
// The client moves the box to the right while it rattles, so it stands left of the middle.
const X = 0.4 * WIDTH;
/**
 * Heights are subtracted from this line, as y grows downwards.
 */
const FLOOR = 372;
const CONFETTI = ['#ffcc00', '#ff7ac8', '#5fd0ff', '#ffffff', '#2fb344', '#fd8700'];

/**
 * One angle every 6 frames from frame 4, so the last falls on 4 + 7 * 6 = 46. That equals OPENS
 * only by its numbers: change one and the other must follow, since the lid's next turn is keyed at
 * OPENS + 1.
 */
const RATTLE = [0, -4, 5, -6, 7, -7, 6, 0];
const rattling = moving(
  RATTLE.map((angle, at) => [4 + at * 6, angle] as const),
  SWINGING,
);
/**
 * Width and height in percent: it goes wide and flat on impact, then narrow and tall, and squashes
 * once more just before it opens.
 */
const landing = moving(
  [
    [0, [0, 0]],
    [9, [112, 90]],
    [15, [96, 106]],
    [21, [100, 100]],
    [OPENS - 8, [108, 88]],
    [OPENS, [94, 112]],
    [OPENS + 10, [103, 97]],
    [OPENS + 18, [100, 100]],
  ],
  SWINGING,
);

function lid() {
  const bow = [-1, 1].map((side) =>
    group([disc(62, 36), stroke('#ffd35a', still(13))], { p: still([side * 34, -46]), r: still(side * 24) }),
  );
  // The lid dips by 10 at frame 40, is thrown up to the right, and has faded out by frame 90, when
  // its layer ends.
  return layer(
    'lid',
    [
      group([disc(22, 22, 0, -34), fill('#ffb71f')]),
      ...bow,
      group([box(34, 52), fill('#ffd35a')]),
      group([box(218, 12, 4), fill('#ffffff')], { p: still([0, -18]), o: still(28) }),
      group([box(226, 52, 10), fill('#f0629c')]),
    ],
    { from: 0, to: OPENS + 44 },
    {
      p: moving(
        [
          [0, [X, FLOOR - 126]],
          [OPENS - 6, [X, FLOOR - 116]],
          [OPENS, [X, FLOOR - 140]],
          [OPENS + 22, [X + 70, FLOOR - 235]],
          [OPENS + 44, [X + 120, FLOOR - 190]],
        ],
        [SWINGING, RISING, RISING, FALLING],
      ),
      r: moving([
        ...RATTLE.map((angle, at) => [4 + at * 6, angle] as const),
        [OPENS + 1, 0],
        [OPENS + 44, 250],
      ]),
      s: landing,
      o: moving([
        [OPENS + 26, 100],
        [OPENS + 44, 0],
      ]),
    },
  );
}

/**
 * The parts are raised by 56, half their height, so that the layer's origin is the foot and
 * squashing does not lift the chest off the floor.
 */
const chest = () =>
  layer(
    'box',
    [
      group([box(34, 112), fill('#ffd35a')], { p: still([0, -56]) }),
      group([box(18, 112), fill('#ffffff')], { p: still([-90, -56]), o: still(16) }),
      group([box(204, 112, 12), fill('#c9447e')], { p: still([0, -56]) }),
    ],
    { from: 0, to: FRAMES },
    { p: still([X, FLOOR]), r: rattling, s: landing },
  );

/** Bright at the foot, gone at the top. */
const LIGHT = {
  ty: 'gf',
  t: 1,
  s: still([0, 0]),
  e: still([0, -250]),
  g: { p: 2, k: still([0, 1, 0.95, 0.68, 1, 1, 0.85, 0.4, 0, 0.62, 1, 0]) },
  o: still(100),
  r: 1,
};

const light = () =>
  layer(
    'light',
    [0, 1, 2].map((ring) => {
      // Each beam is narrower than the last: half widths at the foot are 96, 82 and 68. Where they
      // overlap, the middle looks brightest.
      const [foot, top] = [96 - ring * 14, 170 - ring * 26];
      return group(
        [
          line(
            [
              [-foot, 0],
              [foot, 0],
              [top, -300],
              [-top, -300],
            ],
            undefined,
            true,
          ),
          LIGHT,
        ],
        { o: still(45) },
      );
    }),
    { from: OPENS, to: FRAMES },
    {
      p: still([X, FLOOR - 108]),
      s: moving(
        [
          [OPENS, [30, 0]],
          [OPENS + 22, [100, 100]],
          [FRAMES, [92, 100]],
        ],
        RISING,
      ),
      o: moving([
        [OPENS, 0],
        [OPENS + 10, 100],
        [FRAMES - 50, 75],
        [FRAMES, 20],
      ]),
    },
  );

/** Paper and stars that jump out of the box, each in an arc of its own, and none beyond the picture's edges. */
const confetti = () =>
  Array.from({ length: 34 }, (_, at) => {
    // Steps of 0.618 spread the angles over -1.1 to 1.1 without neighbours flying alike; the
    // formula is fixed, so every build gives the same burst.
    const angle = ((at * 0.618) % 1) * 2.2 - 1.1;
    const reach = 120 + ((at * 67) % 110);
    const from = OPENS + (at % 5) * 2;
    const top = from + 24 + (at % 7);
    // The latest a piece can end is 54 + 30 + 84 = 168, well before the last frame.
    const to = top + 60 + (at % 9) * 3;
    // The factor 0.65 keeps pieces inside: at the widest angle and a reach of 229 the drift is
    // about 133, plus 18 while falling, which is less than the 156 to the left edge.
    const x = X + 0.65 * Math.sin(angle) * reach;
    const piece = at % 3 ? box(8, 13, 2) : star(10);
    // Sideways and upward movement are separate curves, so the height can rise and fall with its
    // own easing; together they make the arc.
    return layer(
      'paper',
      [piece, fill(CONFETTI[at % CONFETTI.length] ?? '')],
      { from, to },
      {
        p: {
          s: true,
          x: moving(
            [
              [from, X],
              [top, x],
              [to, x + Math.sin(angle) * 20],
            ],
            RISING,
          ),
          y: moving(
            [
              [from, FLOOR - 110],
              [top, FLOOR - 120 - Math.cos(angle) * reach],
              [to, HEIGHT + 20],
            ],
            [RISING, FALLING],
          ),
        },
        r: moving([
          [from, 0],
          [to, at % 2 ? 700 : -560],
        ]),
      },
    );
  });

/** A prize box that lands, rattles and bursts open. */
export const boxAnimation = () =>
  animationDocument('prize box', [WIDTH, HEIGHT], FRAMES, [lid(), ...confetti(), chest(), light()]);
