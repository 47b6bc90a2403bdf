/*
 * Builds a 240-frame animation in a 350 by 350 square. Each row of ROCKETS becomes one rising disc
 * and 14 sparks, and the sparks' layers begin at the frame where the disc's layer ends, at the
 * same point and in the same colour. A change to a row therefore moves both stages together.
 */
import {
  animationDocument,
  disc,
  FALLING,
  fill,
  layer,
  moving,
  RISING,
  star,
  still,
} from '@/ui/confetti/animationDocument';

const SIZE = 350;
const FRAMES = 240;
const RISE = 32;
const SPARKS = 14;

// When it starts, where it bursts, how far and in which colour.
const ROCKETS = [
  [0, 175, 130, 120, '#ffcc00'],
  [40, 95, 100, 80, '#5fd0ff'],
  [62, 255, 90, 90, '#ff7ac8'],
  [105, 175, 110, 140, '#ffffff'],
  [125, 90, 170, 80, '#2fdf63'],
  [140, 265, 160, 85, '#fd8700'],
] as const;

/** Rockets that rise and burst into stars. */
export function fireworksAnimation() {
  const layers = ROCKETS.flatMap(([start, x, y, reach, colour], rocket) => {
    const burst = start + RISE;
    // Sparks last 66 frames unless the film ends first: a start of 140 bursts at 172 and ends at
    // 238. A start above 172 would put the keyframe at burst + 36 behind the end.
    const end = Math.min(FRAMES, burst + 66);
    const rising = layer(
      `rocket ${rocket}`,
      [disc(7, 16), fill(colour)],
      { from: start, to: burst },
      {
        p: moving(
          [
            [start, [x, SIZE + 10]],
            [burst, [x, y]],
          ],
          RISING,
        ),
      },
    );
    const sparks = Array.from({ length: SPARKS }, (_, spark) => {
      const angle = (2 * Math.PI * spark) / SPARKS;
      // Even sparks stop short and form an inner ring: a reach of 120 puts them at 74.4.
      const far = reach * (spark % 2 ? 1 : 0.62);
      const [toX, toY] = [x + Math.sin(angle) * far, y - Math.cos(angle) * far];
      return layer(
        `spark ${rocket} ${spark}`,
        [spark % 2 ? star(11) : disc(9), fill(colour)],
        { from: burst, to: end },
        {
          p: moving(
            [
              [burst, [x, y]],
              [burst + 24, [toX, toY]],
              [end, [toX, toY + 46]],
            ],
            [RISING, FALLING],
          ),
          s: moving([
            [burst, [40, 40]],
            [burst + 14, [120, 120]],
            [end, [30, 30]],
          ]),
          o: moving([
            [burst, 100],
            [burst + 36, 100],
            [end, 0],
          ]),
          r: still(spark * 25),
        },
      );
    });
    return [rising, ...sparks];
  });
  return animationDocument('fireworks', [SIZE, SIZE], FRAMES, layers);
}
