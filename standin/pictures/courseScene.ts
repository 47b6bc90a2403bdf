/*
 * Paints a course's picture as a sticker with a white rim and its name on it. drawCourse lays the
 * rim, clips to the area inside it and shifts the origin, then drawScene fills that window from
 * back to front: sky, motif, land, green, flag and ball. Colours and motif come from a table by
 * name, and a name that is not in it borrows one of the table's scenes.
 */
import type { SKRSContext2D } from '@napi-rs/canvas';
import { shade } from './palette';
import { letter } from './poster';

/**
 * Each motif needs a painter in MOTIFS; the Record type there makes the compiler insist on it.
 */
type Motif =
  'trees' | 'lighthouse' | 'bonsai' | 'neon' | 'mountains' | 'barn' | 'pines' | 'cacti' | 'moon' | 'rocks';
type Scene = { sky: [string, string]; land: string; green: string; motif: Motif };

const SCENES: Record<string, Scene> = {
  'sunny-meadow': { sky: ['#7fd4ff', '#e9fbff'], land: '#5cb860', green: '#8ee06b', motif: 'trees' },
  'lighthouse-cove': { sky: ['#3fa9e8', '#ffe9c7'], land: '#2f7fb8', green: '#7bd389', motif: 'lighthouse' },
  'bonsai-garden': { sky: ['#ffc9d6', '#fff3ea'], land: '#c98a8f', green: '#93cf7a', motif: 'bonsai' },
  'neon-nights': { sky: ['#150b3d', '#6a2bb8'], land: '#2a1463', green: '#1fbf8f', motif: 'neon' },
  'champions-hill': { sky: ['#ffb347', '#fff0c9'], land: '#a9713c', green: '#86c95a', motif: 'mountains' },
  'harvest-cup': { sky: ['#ff9d5c', '#ffe6bd'], land: '#d19a3a', green: '#9ccc54', motif: 'barn' },
  'frozen-lake': { sky: ['#8fc8ec', '#f4fbff'], land: '#dbeefa', green: '#a5dcd0', motif: 'pines' },
  'desert-duel': { sky: ['#ff9e6b', '#ffe3a8'], land: '#e0a860', green: '#8fbf58', motif: 'cacti' },
  'backyard-green': { sky: ['#9be0ff', '#f2ffe9'], land: '#4fa556', green: '#87d86a', motif: 'trees' },
  'moonbase-one': { sky: ['#05060f', '#2b3055'], land: '#8a90a3', green: '#6fc28d', motif: 'moon' },
  'ticket-trail': { sky: ['#46cfc0', '#f3fff2'], land: '#2c8f82', green: '#8be27f', motif: 'pines' },
  'old-quarry': { sky: ['#b9c4cf', '#f3ead9'], land: '#a07a57', green: '#8db567', motif: 'rocks' },
};

const W = 800;
/**
 * The scene is taller than the 500 of the finished picture, which shows only a part of it.
 */
const H = 600;

type Draw = (c: SKRSContext2D) => void;

/**
 * Takes x and y in turn. The first lineTo on an empty path acts as a moveTo, and fill closes the
 * shape.
 */
const polygon = (c: SKRSContext2D, fill: string, ...points: number[]) => {
  c.fillStyle = fill;
  c.beginPath();
  for (let i = 0; i < points.length; i += 2) c.lineTo(points[i] ?? 0, points[i + 1] ?? 0);
  c.fill();
};

const disc = (c: SKRSContext2D, fill: string, x: number, y: number, rx: number, ry = rx) => {
  c.fillStyle = fill;
  c.beginPath();
  c.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
  c.fill();
};

/**
 * The gap between 215 and 600 leaves the middle open for the flag.
 */
const PINES = [60, 130, 215, 600, 690, 760];

/**
 * Painted between sky and land, so the land covers whatever reaches below its edge. Colours and
 * line settings are left as each painter set them, and whoever draws next sets its own.
 */
const MOTIFS: Record<Motif, Draw> = {
  trees(c) {
    disc(c, '#fff3b0', 650, 110, 52);
    for (const x of [70, 160, 640, 735]) {
      c.fillStyle = '#8a5a3a';
      c.fillRect(x - 8, 250, 16, 80);
      disc(c, '#3f9a52', x, 225, 58);
      disc(c, '#55b866', x - 16, 210, 34);
    }
  },
  lighthouse(c) {
    disc(c, '#fff6d6', 180, 120, 44);
    // Five bands of 40, each 3 narrower on both sides. The first runs from 622 to 698 at its foot
    // and from 625 to 695 at its top, just where the second begins; the last ends at y 100, under
    // the lamp.
    for (let i = 0; i < 5; i++)
      polygon(
        c,
        i % 2 ? '#ffffff' : '#e5533d',
        622 + i * 3,
        300 - i * 40,
        698 - i * 3,
        300 - i * 40,
        695 - i * 3,
        260 - i * 40,
        625 + i * 3,
        260 - i * 40,
      );
    c.fillStyle = '#ffe98a';
    c.fillRect(642, 72, 36, 28);
    polygon(c, '#2d3a5a', 632, 72, 688, 72, 660, 44);
  },
  bonsai(c) {
    disc(c, '#ff8f9f', 620, 130, 56);
    c.strokeStyle = '#6b4330';
    c.lineWidth = 16;
    c.lineCap = 'round';
    c.beginPath();
    c.moveTo(150, 320);
    c.bezierCurveTo(170, 250, 100, 230, 170, 160);
    c.stroke();
    // The crowns are flattened: a radius of 56 becomes 72.8 across by 39.2 up.
    for (const [x, y, r] of [
      [110, 215, 44],
      [180, 150, 56],
      [225, 220, 38],
    ] as const)
      disc(c, '#4d9960', x, y, r * 1.3, r * 0.7);
  },
  neon(c) {
    ['#ff4fd8', '#39e6ff', '#ffe14f', '#7dff6a'].forEach((colour, i) => {
      c.shadowColor = colour;
      c.shadowBlur = 26;
      c.strokeStyle = colour;
      c.lineWidth = 7;
      const x = 50 + i * 190;
      c.strokeRect(x, 120 + (i % 2) * 50, 100, 230);
    });
    // Without this the land and the green, drawn next, would glow as well.
    c.shadowBlur = 0;
  },
  mountains(c) {
    // Later peaks cover earlier ones, so the snow has to follow the middle peak that it lies on.
    polygon(c, '#b98a6a', 0, 330, 170, 110, 340, 330);
    polygon(c, '#98694c', 220, 330, 450, 60, 700, 330);
    polygon(c, '#fffaf0', 395, 125, 450, 60, 512, 125, 470, 112, 440, 138);
    polygon(c, '#b98a6a', 560, 330, 700, 150, 820, 330);
  },
  barn(c) {
    disc(c, '#fff0b8', 200, 130, 50);
    c.fillStyle = '#b5382c';
    c.fillRect(580, 200, 150, 130);
    polygon(c, '#7c2820', 565, 205, 655, 135, 745, 205);
    c.fillStyle = '#fff4df';
    c.fillRect(632, 255, 46, 75);
    for (const x of [70, 150]) disc(c, '#e9bd52', x, 315, 36, 30);
  },
  pines(c) {
    for (const x of PINES) {
      // Three tiers, each 45 higher and 10 narrower on both sides. The second starts at 285, below
      // the first one's tip at 235, so no sky shows between them.
      for (let i = 0; i < 3; i++)
        polygon(
          c,
          i % 2 ? '#3f8f7d' : '#327a6b',
          x - 48 + i * 10,
          330 - i * 45,
          x,
          235 - i * 45,
          x + 48 - i * 10,
          330 - i * 45,
        );
    }
  },
  cacti(c) {
    disc(c, '#fff0a8', 620, 140, 62);
    c.strokeStyle = '#3f8a55';
    c.lineCap = 'round';
    c.lineWidth = 26;
    // Trunk and both arms form one path, so a single stroke draws the whole plant.
    for (const x of [110, 700]) {
      c.beginPath();
      c.moveTo(x, 330);
      c.lineTo(x, 190);
      c.moveTo(x, 280);
      c.lineTo(x - 46, 280);
      c.lineTo(x - 46, 235);
      c.moveTo(x, 260);
      c.lineTo(x + 44, 260);
      c.lineTo(x + 44, 215);
      c.stroke();
    }
  },
  moon(c) {
    // Multiplying and wrapping scatters the stars without chance: number 5 lands at 985 % 800 =
    // 185 and 445 % 300 = 145, with radius 3. The planet comes afterwards and hides those behind
    // it.
    for (let i = 0; i < 70; i++) disc(c, '#ffffff', (i * 197) % W, (i * 89) % 300, 1 + (i % 3));
    disc(c, '#3f83d6', 620, 130, 62);
    disc(c, '#6fcf86', 600, 115, 26, 18);
    disc(c, '#6fcf86', 645, 150, 20, 14);
    for (const [x, r] of [
      [90, 46],
      [220, 30],
      [700, 40],
    ] as const)
      disc(c, '#747a8e', x, 345, r, r / 3);
  },
  rocks(c) {
    polygon(c, '#8c6a4a', 0, 340, 0, 170, 120, 190, 210, 340);
    polygon(c, '#7a5a3e', 560, 340, 620, 200, 740, 160, 800, 180, 800, 340);
    polygon(c, '#f0a630', 300, 330, 330, 262, 360, 330);
  },
};

function drawScene(c: SKRSContext2D, name: string) {
  const scenes = Object.values(SCENES);
  // An unlisted name picks its scene by its shade, wrapped to the length of the table.
  const scene = SCENES[name] ?? scenes[shade(name) % scenes.length];
  if (!scene) return;
  // Ends at 380 because the land begins above that across the whole width.
  const sky = c.createLinearGradient(0, 0, 0, 380);
  sky.addColorStop(0, scene.sky[0]);
  sky.addColorStop(1, scene.sky[1]);
  c.fillStyle = sky;
  c.fillRect(0, 0, W, H);
  MOTIFS[scene.motif](c);
  // Far wider than the picture, so only a gentle hill shows: its edge lies at 640 - 330 = 310 in
  // the middle and at about 359 by the sides.
  disc(c, scene.land, 400, 640, 760, 330);

  // The green, its cup and flag, and a ball on the way.
  disc(c, '#00000022', 400, 492, 318, 96);
  disc(c, scene.green, 400, 480, 318, 96);
  disc(c, '#ffffff30', 350, 462, 200, 44);
  disc(c, '#1d3b2a', 480, 456, 22, 8);
  c.strokeStyle = '#ffffff';
  c.lineWidth = 8;
  c.lineCap = 'round';
  c.beginPath();
  c.moveTo(480, 455);
  c.lineTo(480, 235);
  c.stroke();
  polygon(c, '#ff5a36', 484, 238, 590, 272, 484, 308);
  // The shadow goes first and a little lower, so that the ball seems to rest on the green.
  disc(c, '#00000033', 286, 478, 22, 7);
  disc(c, '#ffffff', 282, 461, 19);
  disc(c, '#d8e2ea', 287, 466, 4);
}

/** The scene as a sticker: courses lie on cards of their own colours. */
export function drawCourse(c: SKRSContext2D, name: string) {
  c.fillStyle = '#ffffff';
  c.beginPath();
  c.roundRect(0, 0, W, 500, 150);
  c.fill();
  c.beginPath();
  // Inset by 16 with a radius of 150 - 16 = 134, which keeps the white rim equally wide around the
  // corners.
  c.roundRect(16, 16, W - 32, 468, 134);
  c.clip();
  // Brings scene heights 120 to 588 into the clipped area; what is painted above or below is cut
  // off. The shift still holds for the title, whose y of 542 ends up at 438.
  c.translate(0, -104);
  drawScene(c, name);
  // Nothing else on a course's tile says which one it is, and badges cover the upper corners.
  const title = name.replaceAll('-', ' ');
  letter(c, title, { x: W / 2, y: 542, size: 86, maxWidth: W - 220, colour: '#ffffff' });
}

/**
 * The height must match the rounded rectangles in drawCourse, which repeat it as 500 and as 468
 * inside the rim.
 */
export const COURSE_SIZE = [W, 500] as const;
