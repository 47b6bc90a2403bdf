import {
  animationDocument,
  disc,
  fill,
  layer,
  moving,
  SWINGING,
  star,
  still,
  stroke,
} from '@/ui/confetti/animationDocument';

const SIZE = 100;
const TURN = 70;
const centre = still([SIZE / 2, SIZE / 2]);

const turning = moving(
  [
    [0, [100, 100]],
    [TURN / 2, [6, 100]],
    [TURN, [100, 100]],
  ],
  SWINGING,
);

/** A coin that turns about itself. */
export const spinningCoin = animationDocument('spinning coin', [SIZE, SIZE], TURN, [
  layer('star', [star(24), fill('#FFF3A8')], { from: 0, to: TURN }, { p: centre, s: turning }),
  layer(
    'coin',
    [disc(84), fill('#FFC21A'), stroke('#B35C00', still(6))],
    { from: 0, to: TURN },
    { p: centre, s: turning },
  ),
]);

const SHOWER = 60;
const SPARKS = [
  [20, 18, 0],
  [78, 10, 14],
  [50, 34, 26],
  [92, 40, 38],
] as const;

/** Sparks over a score that grows. */
export const sparkles = animationDocument(
  'sparkles',
  [SIZE, 50],
  SHOWER,
  SPARKS.map(([x, y, start]) =>
    layer(
      'spark',
      [star(8, 4), fill('#FFF3A8')],
      { from: start, to: start + 22 },
      {
        p: still([x, y]),
        s: moving([
          [start, [0, 0]],
          [start + 10, [100, 100]],
          [start + 21, [0, 0]],
        ]),
      },
    ),
  ),
);
