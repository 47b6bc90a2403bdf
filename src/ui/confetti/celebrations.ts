// Eight celebrations, drawn for a phone held upright. Whatever flies ends out of sight, so they can be repeated.
import {
  type AnimationDocument,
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
  trim,
} from './animationDocument';

/**
 * Positions below are in these units, with y growing downwards: what rises goes from HEIGHT plus a
 * margin to a y below 0.
 */
const WIDTH = 390;
const HEIGHT = 844;
/**
 * The white at the end is left out wherever a colour is taken with `% 6`; `pick(PARTY)` can draw
 * it.
 */
const PARTY = ['#fd8700', '#ffcc00', '#2fb344', '#2293f4', '#e8417a', '#9b5de5', '#ffffff'];

/** Numbers that look random and are the same each time. */
function dice(seed: number) {
  // Each roll moves this on, so the order of the calls is part of the drawing: one roll more or
  // less in a celebration changes what is rolled after it. A new `dice` with the same seed starts
  // over.
  let state = seed;
  const roll = (from = 0, to = 1) => {
    // `>>> 0` brings the sum back to a whole number from 0 to 2 ** 32 - 1, whatever its sign or
    // size.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return from + ((to - from) * state) / 2 ** 32;
  };
  return {
    roll,
    // A roll stays below its upper bound, so seven colours give an index from 0 to 6. An empty
    // list yields the first party colour.
    pick: (colours: readonly string[]) => colours[Math.floor(roll(0, colours.length))] ?? PARTY[0] ?? '',
  };
}

/**
 * Calls `make` in order from 0 to count - 1, so the rolls for one piece are all drawn before those
 * for the next.
 */
const many = <T>(count: number, make: (at: number) => T) =>
  Array.from({ length: count }, (_, at) => make(at));
const celebration = (name: string, frames: number, layers: ReturnType<typeof layer>[]) =>
  animationDocument(name, [WIDTH, HEIGHT], frames, layers);

/** Turns over in the air: seen from the edge twice a turn. */
const flutter = (from: number, to: number, turns: number) =>
  moving(
    many(
      turns * 2 + 1,
      (half) => [from + ((to - from) * half) / (turns * 2), [100, half % 2 ? -100 : 100]] as const,
    ),
    SWINGING,
  );

/**
 * The latest piece starts at frame 85 and takes 145, so all are out of sight by 230 of the 240
 * frames. Longer rolls need more frames.
 */
function paperRain() {
  const { roll, pick } = dice(11);
  return celebration(
    'paper rain',
    240,
    many(64, () => {
      const from = Math.round(roll(0, 85));
      const to = from + Math.round(roll(110, 145));
      const x = roll(0, WIDTH);
      const sway = roll(15, 45);
      // Five keys a quarter apart swing x from side to side: with x 200 and sway 30 it goes 170,
      // 230, 170, 230, 170. The fifth key falls on `to`.
      const quarter = (to - from) / 4;
      return layer(
        'paper',
        [box(roll(9, 15), roll(14, 23), 1), fill(pick(PARTY))],
        { from, to },
        {
          p: {
            s: true,
            x: moving(
              many(5, (at) => [from + quarter * at, x + (at % 2 ? sway : -sway)] as const),
              SWINGING,
            ),
            y: moving([
              [from, -25],
              [to, HEIGHT + 25],
            ]),
          },
          r: moving([
            [from, roll(0, 180)],
            [to, roll(200, 500)],
          ]),
          s: flutter(from, to, 4),
        },
      );
    }),
  );
}

/**
 * At the latest a piece is gone by 10 + 45 + 48 + 90 = 193 of 200 frames.
 */
function cannons() {
  const { roll, pick } = dice(23);
  return celebration(
    'cannons',
    200,
    many(56, (at) => {
      const isLeft = at % 2 === 0;
      // Two volleys, each from both sides: pieces 0 and 1 go at once, 2 and 3 wait 45 frames, 4
      // and 5 go at once again. With `at % 2` here each side would fire only one.
      const from = Math.round(roll(0, 10)) + (at % 4 < 2 ? 0 : 45);
      const top = from + Math.round(roll(32, 48));
      const to = top + Math.round(roll(65, 90));
      const start = isLeft ? -10 : WIDTH + 10;
      // The sign sends pieces from the right edge leftwards. A reach of 200 from the left takes x
      // from -10 over 114 at `top` to 190.
      const reach = roll(60, 380) * (isLeft ? 1 : -1);
      // A disc takes one roll and a box two, so another share of discs also changes the pieces
      // that follow.
      const piece = at % 3 === 0 ? disc(roll(8, 13)) : box(roll(7, 11), roll(13, 19), 1);
      return layer(
        'paper',
        [piece, fill(pick(PARTY))],
        { from, to },
        {
          p: {
            s: true,
            x: moving(
              [
                [from, start],
                [top, start + reach * 0.62],
                [to, start + reach],
              ],
              RISING,
            ),
            y: moving(
              [
                [from, HEIGHT * 0.86],
                [top, roll(60, 430)],
                [to, HEIGHT + 30],
              ],
              [RISING, FALLING],
            ),
          },
          r: moving([
            [from, 0],
            [to, roll(-900, 900)],
          ]),
          s: flutter(from, to, 3),
        },
      );
    }),
  );
}

/**
 * The last balloon is gone by 50 + 158 = 208 of 210 frames.
 */
function balloons() {
  const { roll } = dice(5);
  return celebration(
    'balloons',
    210,
    many(15, (at) => {
      const from = Math.round(roll(0, 50));
      const to = from + Math.round(roll(120, 158));
      // 97 and 330 have no common factor, so no two of the 15 balloons share an x: 30, 127, 224,
      // 321, 88 and so on.
      const x = 30 + ((at * 97) % (WIDTH - 60));
      // In percent, from 75 to 120. The string hangs 98 below the balloon's middle, at most 118
      // once scaled, so at the final y of -125 it has left the screen too.
      const size = roll(0.75, 1.2) * 100;
      // Sway and tilt use the same four keys and the same odd and even sides, so the balloon leans
      // in step with its drift.
      const third = (to - from) / 3;
      const skin = PARTY[at % 6] ?? '';
      return layer(
        'balloon',
        [
          group([disc(10, 18, -13, -16), fill('#ffffff')], { o: still(45), r: still(20) }),
          group([
            disc(58, 70),
            line(
              [
                [-6, 42],
                [0, 33],
                [6, 42],
              ],
              undefined,
              true,
            ),
            fill(skin),
          ]),
          group([
            line(
              [
                [0, 42],
                [0, 70],
                [0, 98],
              ],
              [
                [0, 0],
                [-8, 10],
                [0, 0],
              ],
            ),
            stroke('#ffffff', still(1.5)),
          ]),
        ],
        { from, to },
        {
          p: {
            s: true,
            x: moving(
              many(4, (key) => [from + third * key, x + (key % 2 ? 16 : -16)] as const),
              SWINGING,
            ),
            y: moving([
              [from, HEIGHT + 60],
              [to, -125],
            ]),
          },
          r: moving(
            many(4, (key) => [from + third * key, key % 2 ? 6 : -6] as const),
            SWINGING,
          ),
          s: still([size, size]),
        },
      );
    }),
  );
}

/**
 * Falling stars end by 90 + 110 = 200 and twinkling ones by 160 + 44 = 204, within the 205 frames.
 */
function goldenStars() {
  const { roll, pick } = dice(42);
  const gold = ['#ffcc00', '#ffe680', '#ffb000', '#fff6d0'];
  const falling = many(36, () => {
    const from = Math.round(roll(0, 90));
    const to = from + Math.round(roll(80, 110));
    const x = roll(10, WIDTH - 10);
    return layer(
      'star',
      [star(roll(11, 21)), fill(pick(gold))],
      { from, to },
      {
        p: moving(
          [
            [from, [x, -20]],
            [to, [x + roll(-40, 40), HEIGHT + 20]],
          ],
          FALLING,
        ),
        r: moving([
          [from, 0],
          [to, roll(-360, 360)],
        ]),
      },
    );
  });
  // Rolled after the falling stars, although they come first in the list of layers. Swapping the
  // two blocks would give both other numbers.
  const twinkling = many(22, () => {
    const from = Math.round(roll(0, 160));
    // 20 frames to grow and 24 to shrink. The scale is 0 at both ends, so no star pops in or out.
    const to = from + 44;
    return layer(
      'twinkle',
      [star(roll(9, 16), 4), fill('#fffbe6')],
      { from, to },
      {
        p: still([roll(15, WIDTH - 15), roll(30, HEIGHT - 30)]),
        s: moving(
          [
            [from, [0, 0]],
            [from + 20, [100, 100]],
            [to, [0, 0]],
          ],
          SWINGING,
        ),
        r: moving([
          [from, 0],
          [to, 90],
        ]),
      },
    );
  });
  return celebration('golden stars', 205, [...twinkling, ...falling]);
}

function peonies() {
  const { roll } = dice(77);
  // The x and y of the burst, and the frame at which its rocket starts. The last shell is over at
  // 100 + 20 + 66 = 186 of 190 frames, so a later one needs a longer celebration.
  const shells = [
    [110, 230, 0],
    [285, 330, 14],
    [180, 130, 40],
    [90, 450, 72],
    [300, 210, 100],
  ] as const;
  return celebration(
    'peonies',
    190,
    shells.flatMap(([x, y, start], shell) => {
      // Takes colours 1, 3, 5, 1, 3: shells that follow each other differ, and none is white,
      // which the middle ring uses.
      const colour = PARTY[(shell * 2 + 1) % 6] ?? '';
      const open = start + 20;
      const end = open + 66;
      const sparks = many(3, (ring) => {
        // From the outside in: 20 sparks at radius 132, 15 at 90, 10 at 48.
        const count = 20 - ring * 5;
        const radius = 132 - ring * 42;
        const dots = many(count, (at) => {
          // The middle ring is turned by half a step, so its first spark stands at 12 degrees
          // instead of 0. The inner ring moves by a whole step, which leaves its pattern as it
          // was.
          const angle = ((at + ring / 2) / count) * 2 * Math.PI;
          // Angle 0 points straight down. Only the height is rolled, by up to 6 percent either
          // way, so a ring is not quite round.
          const [dx, dy] = [Math.sin(angle) * radius, Math.cos(angle) * radius * roll(0.94, 1.06)];
          // Places are relative to the burst, where the layer lies. A spark flies out for 38
          // frames, then sinks by 32 while it drifts 6 percent further sideways.
          return group([disc(10 - ring), fill(ring === 1 ? '#ffffff' : colour)], {
            p: moving(
              [
                [open, [0, 0]],
                [open + 38, [dx, dy]],
                [end, [dx * 1.06, dy + 32]],
              ],
              [RISING, FALLING],
            ),
          });
        });
        return layer(
          'sparks',
          dots,
          { from: open, to: end },
          {
            p: still([x, y]),
            o: moving([
              [open, 100],
              [open + 40, 100],
              [end, 0],
            ]),
          },
        );
      });
      // Reaches the burst at `open`, the very frame at which the sparks begin there. Both take it
      // from the same constant, so no gap can open between them.
      const rocket = layer(
        'rocket',
        [disc(5, 16), fill('#ffe9b0')],
        { from: start, to: open },
        {
          p: moving(
            [
              [start, [x, HEIGHT + 10]],
              [open, [x, y]],
            ],
            RISING,
          ),
        },
      );
      return [...sparks, rocket];
    }),
  );
}

function streamers() {
  const { roll } = dice(9);
  return celebration(
    'streamers',
    210,
    many(16, (at) => {
      const from = Math.round(roll(0, 55));
      // The latest ribbon ends at 55 + 150 = 205 of 210 frames.
      const to = from + 150;
      // Sixteen ribbons 24.4 apart, from 12 to 378. The 15 is the number of gaps and must follow
      // the number of ribbons.
      const x = 12 + (at * (WIDTH - 24)) / 15;
      const swing = roll(14, 26) * (at % 2 ? 1 : -1);
      const waves = 9;
      // Nine points 113 apart, from 0 to 904. The layer lies at y -30, so the ribbon reaches from
      // -30 to 874, past both edges.
      const points = many(
        waves,
        (bend) => [bend % 2 ? swing : -swing, (bend * (HEIGHT + 60)) / (waves - 1)] as const,
      );
      return layer(
        'streamer',
        [
          line(
            points,
            points.map(() => [0, 45]),
          ),
          // The head runs ahead, the tail follows: the ribbon unrolls and slides out below.
          trim(
            moving(
              [
                [from + 50, 0],
                [to, 100],
              ],
              FALLING,
            ),
            moving(
              [
                [from, 0],
                [from + 95, 100],
              ],
              SWINGING,
            ),
          ),
          stroke(PARTY[at % 6] ?? '', still(roll(5, 8))),
        ],
        { from, to },
        { p: still([x, -30]) },
      );
    }),
  );
}

/**
 * The last ball starts at 8 * 14 = 112 and leaves at 248; its last stars are gone by 244, within
 * the 270 frames.
 */
function hoppingBalls() {
  const { roll, pick } = dice(31);
  const lanes = [HEIGHT * 0.42, HEIGHT * 0.62, HEIGHT * 0.82, HEIGHT * 0.95];
  const hops = 4;
  const frames = 34;
  return celebration(
    'hopping balls',
    270,
    many(9, (at) => at).flatMap((at) => {
      const from = at * 14;
      const to = from + hops * frames;
      // Goes through the lanes as 0, 3, 2, 1, 0, so two balls in a row never hop on the same
      // ground.
      const ground = lanes[(at * 3) % 4] ?? HEIGHT;
      const isRight = at % 2 === 0;
      const [start, end] = isRight ? [-25, WIDTH + 25] : [WIDTH + 25, -25];
      // One height for all hops of a ball. Even 260 above the highest lane, at 354, peaks at y 94
      // and stays on the screen.
      const height = roll(150, 260);
      // Nine keys 17 frames apart, on the ground at even ones and at the peak at odd ones. The
      // eight stretches between them need eight easings, rising first.
      const keys = many(
        hops * 2 + 1,
        (half) => [from + (half * frames) / 2, half % 2 ? ground - height : ground] as const,
      );
      const dimples = [
        [-6, -6],
        [5, -8],
        [0, 2],
        [9, 3],
        [-9, 5],
        [2, 11],
      ].map(([x, y]) => disc(4, 4, x, y));
      const ball = layer(
        'ball',
        [group([...dimples, fill('#cfd6dd')]), group([disc(36), fill('#ffffff')])],
        { from, to },
        {
          p: {
            s: true,
            x: moving([
              [from, start],
              [to, end],
            ]),
            y: moving(
              keys,
              many(hops * 2, (half) => (half % 2 ? FALLING : RISING)),
            ),
          },
          r: moving([
            [from, 0],
            [to, isRight ? 900 : -900],
          ]),
        },
      );
      // Stars jump up wherever it lands.
      const landings = many(hops - 1, (hop) => {
        // The fourth hop ends beyond the edge, so only three landings get stars: for ball 0 at
        // frames 34, 68 and 102.
        const lands = from + (hop + 1) * frames;
        // For a ball from the left 85, 195 and 305. This meets the ball only while it crosses at
        // an even pace.
        const x = start + ((end - start) * (hop + 1)) / hops;
        const colour = pick(PARTY);
        const stars = many(5, (ray) => {
          // Five rays from -72 to 72 degrees in steps of 36. Ray 2 goes straight up, hence the
          // minus before the cosine.
          const angle = ((ray - 2) * Math.PI) / 5;
          return group([star(7), fill(colour)], {
            p: moving(
              [
                [lands, [0, 0]],
                [lands + 30, [Math.sin(angle) * 60, -Math.cos(angle) * 55]],
              ],
              RISING,
            ),
            r: moving([
              [lands, 0],
              [lands + 30, 180],
            ]),
          });
        });
        return layer(
          'landing',
          stars,
          { from: lands, to: lands + 30 },
          {
            p: still([x, ground + 16]),
            o: moving([
              [lands, 100],
              [lands + 14, 100],
              [lands + 30, 0],
            ]),
          },
        );
      });
      return [ball, ...landings];
    }),
  );
}

function sunburst() {
  // Shared by rings and beams, so that both keep one middle.
  const centre = still([WIDTH / 2, HEIGHT * 0.42]);
  const rings = many(7, (at) => {
    // The seventh ring runs from 132 to 207, within the 215 frames.
    const from = at * 22;
    const to = from + 75;
    return layer(
      'ring',
      [
        disc(200),
        stroke(
          PARTY[at % 6] ?? '',
          moving([
            [from, 26],
            [to, 0],
          ]),
        ),
      ],
      { from, to },
      {
        p: centre,
        s: moving(
          [
            [from, [0, 0]],
            [to, [520, 520]],
          ],
          RISING,
        ),
      },
    );
  });
  // Twelve triangles 30 degrees apart go once round. They are 760 long, while the farthest corner
  // is about 527 from the centre, so their outer edges stay out of sight.
  const beams = many(12, (at) =>
    group(
      [
        line(
          [
            [0, 0],
            [-55, -760],
            [55, -760],
          ],
          undefined,
          true,
        ),
        fill(at % 2 ? '#ffcc00' : '#fff3c0'),
      ],
      {
        r: still(at * 30),
      },
    ),
  );
  // Turns by 60 degrees, two beams on, and fades at both ends so that the beams are not cut off.
  const sun = layer(
    'beams',
    beams,
    { from: 0, to: 215 },
    {
      p: centre,
      r: moving([
        [0, 0],
        [215, 60],
      ]),
      o: moving([
        [0, 0],
        [25, 42],
        [180, 42],
        [215, 0],
      ]),
    },
  );
  return celebration('sunburst', 215, [...rings, sun]);
}

/**
 * Functions, not finished documents: a drawing is built when its function is called, and comes out
 * the same each time because the dice start anew.
 */
export const celebrations: readonly (() => AnimationDocument)[] = [
  paperRain,
  cannons,
  balloons,
  goldenStars,
  peonies,
  streamers,
  hoppingBalls,
  sunburst,
];
