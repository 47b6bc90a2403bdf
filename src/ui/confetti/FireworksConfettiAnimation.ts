import {
  animationDocument,
  composition,
  group,
  instance,
  layer,
  line,
  moving,
  RISING,
  still,
  stroke,
  trim,
} from './animationDocument';

const ORANGE = '#ff9a1f';
const SIZE = [64, 128] as const;
const TOP = [32, 30] as const;

const rocket = layer(
  'trail',
  [
    line([[32, 124], TOP]),
    trim(
      moving(
        [
          [0, 0],
          [22, 100],
        ],
        RISING,
      ),
      moving(
        [
          [0, 0],
          [16, 100],
        ],
        RISING,
      ),
    ),
    stroke(ORANGE, still(1.6)),
  ],
  { from: 0, to: 22 },
);

const rays = Array.from({ length: 9 }, (_, ray) =>
  group(
    [
      line([
        [0, -4],
        [0, -29],
      ]),
      trim(
        moving(
          [
            [20, 0],
            [54, 92],
          ],
          RISING,
        ),
        moving(
          [
            [18, 0],
            [42, 100],
          ],
          RISING,
        ),
      ),
      stroke(
        ORANGE,
        moving([
          [18, 0.4],
          [30, 3],
          [56, 0],
        ]),
      ),
    ],
    { r: still(ray * 40) },
  ),
);
const burst = layer('burst', rays, { from: 18, to: 60 }, { p: still(TOP) });

const fireworks = (
  [
    [64, 64, 100],
    [96, 96, 50],
    [37.333, 85.334, 66.667],
    [76, 76.8, 80],
  ] as const
).map(([x, y, scale], turn) =>
  instance(
    'firework',
    SIZE,
    { from: turn * 60, to: (turn + 1) * 60 },
    {
      a: still([32, 64]),
      p: still([x, y]),
      s: still([scale, scale]),
    },
  ),
);

/** Four fireworks, one a second. */
export const FireworksConfettiAnimation = animationDocument('fireworks', [128, 128], 240, fireworks, [
  composition('firework', [burst, rocket]),
]);
