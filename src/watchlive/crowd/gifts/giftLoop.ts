import {
  animationDocument,
  box,
  disc,
  FALLING,
  fill,
  layer,
  moving,
  RISING,
  SWINGING,
  still,
} from '@/ui/confetti/animationDocument';

const FRAMES = 70;
const span = { from: 0, to: FRAMES };
const HOP = [RISING, FALLING, SWINGING];

const hop = (x: number, y: number, height: number) =>
  moving(
    [
      [8, [x, y]],
      [26, [x, y - height]],
      [44, [x, y]],
      [FRAMES, [x, y]],
    ],
    HOP,
  );

/** A present that hops and can't keep its lid on. */
export const giftLoop = animationDocument('present', [125, 125], FRAMES, [
  layer('bow', [box(22, 12, 6), fill('#f4554e')], span, { p: hop(62, 48, 36) }),
  layer('lid ribbon', [box(13, 16), fill('#e0312b')], span, { p: hop(62, 60, 34) }),
  layer('lid', [box(74, 17, 4), fill('#ffd54a')], span, { p: hop(62, 60, 34) }),
  layer('ribbon', [box(13, 40), fill('#e0312b')], span, { p: hop(62, 87, 18) }),
  layer('box', [box(64, 40, 4), fill('#ffc21a')], span, { p: hop(62, 87, 18) }),
  layer('shade', [disc(70, 9), fill('#000000')], span, {
    p: still([62, 113]),
    o: still(35),
    s: moving(
      [
        [8, [100, 100]],
        [26, [70, 100]],
        [44, [100, 100]],
        [FRAMES, [100, 100]],
      ],
      HOP,
    ),
  }),
]);
