import {
  animationDocument,
  box,
  disc,
  fill,
  layer,
  line,
  moving,
  RISING,
  SWINGING,
  still,
  stroke,
  trim,
} from '@/ui/confetti/animationDocument';

const FRAMES = 110;
const CHECK_AT = 70;
const span = { from: 0, to: FRAMES };
const WHITE = '#ffffff';
const middle = still([50, 56]);

const hand = (name: string, length: number, width: number, turns: number) =>
  layer(
    name,
    [
      line([
        [0, 0],
        [0, -length],
      ]),
      stroke(WHITE, still(width)),
    ],
    { from: 0, to: CHECK_AT },
    {
      p: middle,
      r: moving(
        [
          [8, 0],
          [CHECK_AT - 6, 360 * turns],
        ],
        SWINGING,
      ),
    },
  );

/** The hands run round, then a check takes their place. */
export const stopwatch = animationDocument('stopwatch', [100, 100], FRAMES, [
  layer(
    'complete_check 2',
    [
      line([
        [-17, 1],
        [-5, 13],
        [18, -12],
      ]),
      trim(
        still(0),
        moving(
          [
            [CHECK_AT, 0],
            [CHECK_AT + 16, 100],
          ],
          RISING,
        ),
      ),
      stroke(WHITE, still(8)),
    ],
    { from: CHECK_AT, to: FRAMES },
    { p: middle },
  ),
  layer('center Outlines', [disc(9), fill(WHITE)], { from: 0, to: CHECK_AT }, { p: middle }),
  hand('hand_small Outlines', 16, 6, 1),
  hand('hand_big Outlines', 25, 5, 3),
  layer('button Outlines', [box(18, 11, 3), fill(WHITE)], span, {
    p: moving([
      [0, [50, 9]],
      [4, [50, 13]],
      [9, [50, 9]],
    ]),
  }),
  layer('body Outlines', [disc(74), stroke(WHITE, still(8))], span, { p: middle }),
]);

export const STOPWATCH_MS = (FRAMES / 60) * 1000;
/** All in white on the dark offer. */
export const stopwatchColors = [
  'center Outlines',
  'complete_check 2',
  'hand_small Outlines',
  'hand_big Outlines',
  'button Outlines',
  'body Outlines',
].map((keypath) => ({ keypath, color: '#FFFFFF' }));
