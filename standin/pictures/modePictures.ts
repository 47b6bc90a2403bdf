/*
 * Paints the cut-outs by name onto a canvas context. drawModePicture sets offset and scale, then
 * looks the name up in PICTURES, whose entries put together turf, flag and balls or the camera.
 * Pieces are painted back to front, so the order of calls decides what covers what. Helpers that
 * shift or clip the context restore it, so the next piece starts from the same coordinates.
 */
import type { SKRSContext2D } from '@napi-rs/canvas';

/** Cut-outs for the large buttons of the home screen, each with a dark edge like a sticker. */
export const MODE_SIZE = [760, 580] as const;

type Draw = (c: SKRSContext2D) => void;

const EDGE = '#14304a';

function ellipse(c: SKRSContext2D, fill: string, x: number, y: number, rx: number, ry = rx) {
  c.fillStyle = fill;
  c.beginPath();
  c.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
  c.fill();
}

/**
 * Strokes before it fills, so the fill hides the inner half of the rim: an edge of 14 shows 7
 * outside the path.
 */
function shape(c: SKRSContext2D, fill: string, path: Draw, edge = 14) {
  c.beginPath();
  path(c);
  c.closePath();
  c.lineJoin = 'round';
  c.lineWidth = edge;
  c.strokeStyle = EDGE;
  // A canvas ignores a lineWidth of 0 and keeps the earlier one, so an edge of 0 must skip the
  // stroke.
  if (edge) c.stroke();
  c.fillStyle = fill;
  c.fill();
}

const polygon =
  (...points: number[]): Draw =>
  (c) => {
    // The first lineTo on an empty path only sets its start; shape closes the outline.
    for (let i = 0; i < points.length; i += 2) c.lineTo(points[i] ?? 0, points[i + 1] ?? 0);
  };

/** A piece of turf in the air, with its cup. */
function island(c: SKRSContext2D) {
  shape(c, '#8a5a34', (path) => {
    path.moveTo(70, 400);
    path.bezierCurveTo(130, 520, 270, 560, 390, 552);
    path.bezierCurveTo(540, 556, 650, 500, 692, 400);
  });
  shape(
    c,
    '#a87144',
    (path) => {
      path.moveTo(110, 430);
      path.bezierCurveTo(200, 530, 330, 520, 420, 512);
      path.bezierCurveTo(330, 500, 220, 470, 180, 430);
    },
    0,
  );
  shape(c, '#3f9b38', (path) => path.ellipse(380, 398, 316, 96, 0, 0, 2 * Math.PI));
  ellipse(c, '#7ed957', 380, 384, 306, 84);
  ellipse(c, '#a5ec74', 350, 366, 220, 48);
  ellipse(c, '#1c3d22', 452, 372, 46, 16);
  ellipse(c, '#0d2414', 452, 377, 40, 11);
}

function flag(c: SKRSContext2D, colour: string) {
  shape(c, '#ffffff', (path) => path.roundRect(445, -40, 14, 414, 7), 12);
  c.save();
  // The shift lifts the cloth's upper corner from 52 to -28, close to the pole's top at -40.
  c.translate(0, -80);
  shape(c, colour, (path) => {
    path.moveTo(460, 52);
    path.bezierCurveTo(520, 20, 560, 92, 640, 66);
    path.lineTo(640, 176);
    path.bezierCurveTo(560, 204, 520, 130, 460, 164);
  });
  shape(
    c,
    '#ffffff55',
    (path) => {
      path.moveTo(460, 56);
      path.bezierCurveTo(520, 24, 560, 96, 640, 70);
      path.lineTo(640, 92);
      path.bezierCurveTo(560, 118, 520, 46, 460, 80);
    },
    0,
  );
  c.restore();
}

function ball(c: SKRSContext2D, x: number, y: number, r: number, band?: string) {
  ellipse(c, '#00000033', x + 6, y + r * 0.95, r * 1.05, r * 0.28);
  shape(c, '#ffffff', (path) => path.arc(x, y, r, 0, 2 * Math.PI));
  c.save();
  c.beginPath();
  c.arc(x, y, r, 0, 2 * Math.PI);
  // Shading, dimples and band are cut to the ball's circle. The restore below lifts the clip, or
  // what is drawn next would be cut too.
  c.clip();
  ellipse(c, '#cfdbe6', x + r * 0.45, y + r * 0.5, r * 0.95);
  ellipse(c, '#ffffff', x - r * 0.12, y - r * 0.14, r * 0.98);
  for (let i = 0; i < 26; i++) {
    // The square root spreads the dimples evenly over the area; the last, i = 25, sits at 0.9 r,
    // inside the edge.
    const reach = r * 0.18 * Math.sqrt(i);
    ellipse(c, '#d9e3ec', x + Math.cos(i * 2.4) * reach, y + Math.sin(i * 2.4) * reach, r * 0.055);
  }
  if (band) {
    c.fillStyle = band;
    c.fillRect(x - r, y - r * 0.2, 2 * r, r * 0.4);
  }
  c.restore();
}

function camera(c: SKRSContext2D) {
  for (const x of [250, 380, 510]) {
    shape(c, '#54657a', polygon(362, 380, 398, 380, x + 16, 556, x - 16, 556));
  }
  shape(c, '#2b3c55', (path) => path.roundRect(320, 352, 120, 46, 14));
  shape(c, '#f4f7fb', (path) => path.roundRect(170, 150, 350, 214, 40));
  shape(c, '#d4deea', (path) => path.roundRect(180, 300, 330, 56, 26), 0);
  shape(c, '#ff5a36', (path) => path.roundRect(170, 196, 350, 40), 0);
  for (const [x, r] of [
    [240, 62],
    [410, 76],
  ] as const) {
    shape(c, '#2b3c55', (path) => path.arc(x, 92, r, 0, 2 * Math.PI));
    ellipse(c, '#5b7190', x, 92, r * 0.62);
    ellipse(c, '#2b3c55', x, 92, r * 0.22);
  }
  shape(c, '#2b3c55', polygon(520, 214, 636, 150, 636, 352, 520, 300));
  shape(c, '#48b0dd', (path) => path.ellipse(638, 252, 24, 98, 0, 0, 2 * Math.PI));
  ellipse(c, '#d9f4ff', 632, 214, 8, 34);
  ellipse(c, '#ff2f2f', 226, 270, 24);
  ellipse(c, '#ffb3a8', 219, 262, 8);
}

const PICTURES: Record<string, Draw> = {
  golf_hole(c) {
    island(c);
    flag(c, '#ff5a36');
    ball(c, 250, 372, 62);
  },
  golf_hole_vs(c) {
    island(c);
    flag(c, '#ffc42e');
    ball(c, 206, 352, 58, '#ff5a36');
    ball(c, 330, 410, 64, '#2d8cff');
  },
  live_cam_button_cutout: camera,
};

/** Leaves the right free, where the card's title begins. */
export function drawModePicture(c: SKRSContext2D, name: string) {
  // Maps the flag pole's top from -40 to 60 - 33.6 = 26.4, within the picture, and the turf's
  // right end from 696 to about 585 of 760. The transform stays on the context afterwards.
  c.translate(0, 60);
  c.scale(0.84, 0.84);
  PICTURES[name]?.(c);
}
