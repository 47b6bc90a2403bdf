import {
  animationDocument,
  disc,
  FALLING,
  fill,
  layer,
  line,
  moving,
  RISING,
  SWINGING,
  still,
  stroke,
} from './confetti/animationDocument';

const SIZE = 225;
const FRAMES = 110;
const always = { from: 0, to: FRAMES };

const CUP_X = 160;
const GROUND_Y = 160;

const hops = moving([
  [0, 44],
  [30, 86],
  [60, 128],
  [82, CUP_X],
  [FRAMES, CUP_X],
] as const);
const heights = moving(
  [
    [0, GROUND_Y - 10],
    [15, 78],
    [30, GROUND_Y - 10],
    [45, 96],
    [60, GROUND_Y - 10],
    [71, 118],
    [82, GROUND_Y - 4],
    [FRAMES, GROUND_Y - 4],
  ] as const,
  [RISING, FALLING, RISING, FALLING, RISING, FALLING],
);

/** A golf ball hops over a small green into its hole, again and again. */
export const hoppingBall = animationDocument('hopping ball', [SIZE, SIZE], FRAMES, [
  layer('ball', [disc(22), fill('#FFFFFF')], always, {
    p: { s: true, x: hops, y: heights },
    s: moving([
      [0, [0, 0]],
      [8, [100, 100]],
      [82, [100, 100]],
      [88, [0, 0]],
      [FRAMES, [0, 0]],
    ]),
  }),
  layer(
    'flag',
    [
      line(
        [
          [0, 0],
          [-44, 15],
          [0, 30],
        ],
        undefined,
        true,
      ),
      fill('#CF2D25'),
    ],
    always,
    {
      p: still([CUP_X, 48]),
      r: moving(
        [
          [0, 0],
          [28, 5],
          [56, 0],
          [84, 0],
          [92, -14],
          [100, 8],
          [FRAMES, 0],
        ],
        SWINGING,
      ),
    },
  ),
  layer(
    'pole',
    [
      line([
        [CUP_X, 46],
        [CUP_X, GROUND_Y],
      ]),
      stroke('#FFFFFF', still(5)),
    ],
    always,
  ),
  layer('cup', [disc(34, 12, CUP_X, GROUND_Y), fill('#12492D')], always),
  layer('green', [disc(206, 54, SIZE / 2, GROUND_Y + 4), fill('#7ED957')], always),
  layer('earth', [disc(206, 54, SIZE / 2, GROUND_Y + 14), fill('#1E8E5A')], always),
]);
