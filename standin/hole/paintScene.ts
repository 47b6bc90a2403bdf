/*
 * Paints the unmoving background of a green onto one canvas that is larger than the picture, so
 * that a turning camera still finds something at the edges. paintScene lays the parts over each
 * other from the floor up, and each later layer hides or tints the earlier ones, so their order
 * matters. Sizes and places derive from the perspective helpers and the layout, and the variation
 * between carpets comes from a generator seeded with the hole's id, so the same layout gives the
 * same scene again. The font and the carpet's fibres are prepared once, when the module loads.
 */
import { createCanvas, GlobalFonts, type SKRSContext2D } from '@napi-rs/canvas';
import { FAR_END, halfWidthAt, PICTURE, scaleAt } from './green';
import type { GreenLayout } from './HoleView';

const { width, height } = PICTURE;
/** The camera turns with the robot, and so sees this much more than lies in the picture at first. */
const AROUND = { x: 220, y: 90 };
/**
 * In picture pixels: from -220, -90 to 580, 730, thus 800 by 820, with the picture's own corner at
 * 0, 0.
 */
export const ROOM = {
  x: -AROUND.x,
  y: -AROUND.y,
  width: width + 2 * AROUND.x,
  height: height + 2 * AROUND.y,
};
export const FONT = 'Scoreboard';
GlobalFonts.registerFromPath(
  require.resolve('@expo-google-fonts/lilita-one/400Regular/LilitaOne_400Regular.ttf'),
  FONT,
);

/** Kerb, flag and robot of a course wear one colour. */
const COLOURS = ['#e8503a', '#f2b630', '#3b8fe0', '#8a5be0', '#ec6f9c', '#1fb5a3'];

/**
 * Adds up the character codes, so a name keeps its colour without a table. "Green" gives 497, and
 * 497 % 6 = 5 picks the last one; an empty name gets the first.
 */
export const colourOf = ({ courseName }: GreenLayout) =>
  COLOURS[[...courseName].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % COLOURS.length] ??
  '#e8503a';

/**
 * A small repeatable generator of numbers from 0 to below 1. Seed 0 would yield nothing but zeros,
 * so it becomes 1, as does NaN from an id that does not begin with a hex digit.
 */
function randomFrom(seed: number) {
  let state = seed || 1;
  return () => {
    state = (Math.imul(state, 48_271) >>> 0) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

/** Short fibres, a little longer across than along, that darken and lighten whatever lies under them. */
const fibres = (() => {
  const canvas = createCanvas(ROOM.width, ROOM.height);
  const context = canvas.getContext('2d');
  const image = context.createImageData(ROOM.width, ROOM.height);
  const random = randomFrom(7);
  let last = 0;
  for (let i = 0; i < image.data.length; i += 4) {
    // Carrying over 35 % of the pixel to the left is what stretches the grain sideways. The sum
    // stays below 0.5 / 0.65, about 0.77, so alpha never exceeds 26 of 255.
    last = last * 0.35 + (random() - 0.5);
    image.data.fill(last > 0 ? 255 : 0, i, i + 3);
    image.data[i + 3] = Math.abs(last) * 34;
  }
  context.putImageData(image, 0, 0);
  return canvas;
})();

const fillRoom = (context: SKRSContext2D) => context.fillRect(ROOM.x, ROOM.y, ROOM.width, ROOM.height);

/**
 * Below the picture on purpose: 1.15 * 640 = 736 px lies past the room's lower edge at 730, so the
 * green's near edge never shows on the canvas.
 */
const NEAR_END = 1.15;

/** A strip of the green from far to near; -1 and 1 are its edges. */
function strip(context: SKRSContext2D, from: number, to: number, margin = 0) {
  const x = (side: number, y: number) =>
    (0.5 + side * halfWidthAt(y)) * width + Math.sign(side) * margin * scaleAt(y);
  // Only traces the outline; the caller fills it or clips to it. A margin widens the sides in
  // perspective and the far end by its plain size, but leaves the near end alone.
  context.beginPath();
  context.moveTo(x(from, FAR_END), FAR_END * height - margin);
  context.lineTo(x(to, FAR_END), FAR_END * height - margin);
  context.lineTo(x(to, NEAR_END), NEAR_END * height);
  context.lineTo(x(from, NEAR_END), NEAR_END * height);
  context.closePath();
}

function paintRoom(context: SKRSContext2D, colour: string) {
  const floor = context.createLinearGradient(0, 0, 0, height);
  floor.addColorStop(0, '#39414f');
  floor.addColorStop(1, '#222833');
  context.fillStyle = floor;
  fillRoom(context);
  // Boards of the floor run towards the wall.
  context.strokeStyle = 'rgba(0, 0, 0, 0.22)';
  context.lineWidth = 1;
  for (let i = -24; i <= 24; i++) {
    context.beginPath();
    context.moveTo(width / 2 + i * 26, 60);
    context.lineTo(width / 2 + i * 42.3, NEAR_END * height);
    context.stroke();
  }
  const wall = context.createLinearGradient(0, 0, 0, 62);
  wall.addColorStop(0, '#171b24');
  wall.addColorStop(1, '#2b3240');
  context.fillStyle = wall;
  // Has to follow the boards, whose upper ends at y 60 it covers down to 62.
  context.fillRect(ROOM.x, ROOM.y, ROOM.width, 62 - ROOM.y);
  context.fillStyle = colour;
  context.fillRect(ROOM.x, 59, ROOM.width, 3);
}

function paintCarpet(context: SKRSContext2D, { slope, holeId }: GreenLayout) {
  // Seven hex digits stay far below the generator's modulus. The humps below take their numbers in
  // a fixed order (x, y, radius), so an added or moved call to random() changes the look of the
  // greens.
  const random = randomFrom(Number.parseInt(holeId.slice(0, 7), 16));
  const carpet = context.createLinearGradient(0, FAR_END * height, 0, height);
  carpet.addColorStop(0, '#3fa25a');
  carpet.addColorStop(0.5, '#34964f');
  carpet.addColorStop(1, '#278343');
  strip(context, -1, 1);
  context.fillStyle = carpet;
  context.fill();
  context.save();
  // Takes the outline just filled as the limit for all that follows. Without it, the humps and the
  // shading, which fill the whole room, would spill over kerb and floor.
  context.clip();
  const rolls = 6;
  for (let i = 0; i < rolls; i++) {
    strip(context, (2 * i) / rolls - 1, (2 * i + 2) / rolls - 1);
    context.fillStyle = i % 2 ? 'rgba(255, 255, 210, 0.045)' : 'rgba(0, 40, 20, 0.045)';
    context.fill();
  }
  // Soft humps, lit from the upper left.
  for (let i = 0; i < 5; i++) {
    const x = random() * width;
    const y = (0.2 + 0.6 * random()) * height;
    const radius = 50 + 60 * random();
    // The bright and the dark spot sit 0.3 of the radius up left and down right of the middle: 30
    // px each way for a radius of 100.
    for (const [dx, colour] of [
      [-0.3, '255, 255, 200'],
      [0.3, '0, 35, 25'],
    ] as const) {
      const hump = context.createRadialGradient(
        x + dx * radius,
        y + dx * radius,
        0,
        x + dx * radius,
        y + dx * radius,
        radius,
      );
      hump.addColorStop(0, `rgba(${colour}, 0.1)`);
      hump.addColorStop(1, `rgba(${colour}, 0)`);
      context.fillStyle = hump;
      fillRoom(context);
    }
  }
  // The high side catches the light, the low side lies in shade.
  const lean = Math.min(1, Math.abs(slope) / 0.015);
  // With a slope above 0 the ball drifts right, so the left side is the high one and gets the
  // light. A slope of 0.0075 gives a lean of 0.5, hence light at 0.1 and shade at 0.17; from 0.015
  // on it grows no stronger.
  const across = context.createLinearGradient(slope > 0 ? 0 : width, 0, slope > 0 ? width : 0, 60);
  across.addColorStop(0, `rgba(255, 255, 190, ${0.2 * lean})`);
  across.addColorStop(0.5, 'rgba(128, 160, 110, 0)');
  across.addColorStop(1, `rgba(0, 25, 30, ${0.34 * lean})`);
  context.fillStyle = across;
  fillRoom(context);
  context.restore();
}

function paintMarks(context: SKRSContext2D, { tee, cup, holeNumber }: GreenLayout, colour: string) {
  context.save();
  // Paint on the floor looks flatter than it is.
  context.translate(width / 2, 0.54 * height);
  // Scaling after the move flattens the number around its own middle; the other way round, it
  // would slide up the green.
  context.scale(1, 0.8);
  context.font = `88px ${FONT}`;
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.globalAlpha = 0.5;
  context.fillStyle = colour;
  context.fillText(String(holeNumber), 0, 0);
  context.globalAlpha = 0.55;
  context.strokeStyle = '#fff';
  context.lineWidth = 2.5;
  context.strokeText(String(holeNumber), 0, 0);
  context.restore();

  context.strokeStyle = 'rgba(255, 255, 255, 0.5)';
  for (const radius of [38, 60]) {
    context.lineWidth = radius === 38 ? 2 : 1.2;
    context.beginPath();
    context.ellipse(cup.x * width, cup.y * height, radius, radius * 0.86, 0, 0, 7);
    context.stroke();
  }
  context.fillStyle = 'rgba(255, 255, 255, 0.7)';
  for (const side of [-1, 1]) {
    context.beginPath();
    context.arc(tee.x * width + side * 52, tee.y * height, 4, 0, 7);
    context.fill();
  }
}

/**
 * Half-axes of the opening in picture pixels; the pale rim painted around it is not included.
 */
export const CUP = { rx: 14, ry: 11.5 };

function paintCup(context: SKRSContext2D, { cup }: GreenLayout) {
  const x = cup.x * width;
  const y = cup.y * height;
  const ellipse = (rx: number, ry: number, dy = 0) => {
    context.beginPath();
    context.ellipse(x, y + dy, rx, ry, 0, 0, 7);
  };
  // The rim is a full ellipse, of which the opening painted over it leaves a ring about 1.5 px
  // wide.
  ellipse(CUP.rx + 1.6, CUP.ry + 1.5);
  context.fillStyle = '#f4f6f2';
  context.fill();
  ellipse(CUP.rx, CUP.ry);
  const depth = context.createLinearGradient(0, y - CUP.ry, 0, y + CUP.ry);
  depth.addColorStop(0, '#c9cec9');
  depth.addColorStop(0.32, '#69716c');
  depth.addColorStop(0.55, '#161a18');
  depth.addColorStop(1, '#060807');
  context.fillStyle = depth;
  context.fill();
}

function paintBush(context: SKRSContext2D, x: number, y: number, size: number, colour: string) {
  const ball = (cx: number, cy: number, radius: number, [light, dark]: [string, string]) => {
    const shade = context.createRadialGradient(
      cx - radius * 0.35,
      cy - radius * 0.45,
      radius * 0.1,
      cx,
      cy,
      radius,
    );
    shade.addColorStop(0, light);
    shade.addColorStop(1, dark);
    context.fillStyle = shade;
    context.beginPath();
    context.arc(cx, cy, radius, 0, 7);
    context.fill();
  };
  // The blur is for the shadow alone; restoring drops it before pot and leaves are painted.
  context.save();
  context.filter = 'blur(4px)';
  context.fillStyle = 'rgba(0, 0, 0, 0.5)';
  context.beginPath();
  context.ellipse(x + size * 0.25, y + size * 0.35, size * 1.1, size * 0.7, 0, 0, 7);
  context.fill();
  context.restore();
  context.fillStyle = colour;
  context.beginPath();
  context.roundRect(x - size * 0.62, y - size * 0.2, size * 1.24, size, size * 0.25);
  context.fill();
  context.fillStyle = 'rgba(0, 0, 0, 0.25)';
  context.fillRect(x + size * 0.15, y, size * 0.47, size * 0.7);
  // The leaves come after the pot to overlap its upper edge. At size 13 the large ball has a
  // radius of 12.35 px and the small ones 5.46 px.
  ball(x, y - size * 0.55, size * 0.95, ['#8fd46a', '#2c6a35']);
  for (const [dx, dy] of [
    [-0.45, -0.25],
    [0.4, -0.35],
    [0, -1.05],
  ] as const)
    ball(x + dx * size, y + (dy - 0.1) * size, size * 0.42, ['#9fe07a', '#3b8140']);
}

/** Everything that lies still: the room, the green with its marks, and the cup. */
export function paintScene(layout: GreenLayout) {
  const canvas = createCanvas(ROOM.width, ROOM.height);
  const context = canvas.getContext('2d');
  // From here on, painting uses picture coordinates. Whoever draws the returned canvas must put
  // its corner at ROOM.x, ROOM.y to line it up with the picture.
  context.translate(-ROOM.x, -ROOM.y);
  const colour = colourOf(layout);
  paintRoom(context, colour);

  context.save();
  context.filter = 'blur(9px)';
  context.fillStyle = 'rgba(0, 0, 0, 0.65)';
  // Margins shrink from 15 for the shadow over 8 for the pale kerb to 3 for the coloured band, and
  // the carpet has none; each layer leaves just a border of the one before it.
  strip(context, -1, 1, 15);
  context.fill();
  context.restore();
  strip(context, -1, 1, 8);
  context.fillStyle = '#f3efe6';
  context.fill();
  strip(context, -1, 1, 3);
  context.fillStyle = colour;
  context.fill();

  paintCarpet(context, layout);
  paintMarks(context, layout, colour);
  // Fibres go over the marks too, so that these look woven in, but the clip keeps them off the
  // kerb, and the cup is painted later to stay free of them.
  context.save();
  strip(context, -1, 1);
  context.clip();
  context.drawImage(fibres, ROOM.x, ROOM.y);
  context.restore();
  paintCup(context, layout);
  paintBush(context, 20, 104, 13, colour);
  paintBush(context, width - 20, 104, 13, colour);

  // Comes last to tint everything alike: slightly warm near the middle, clear at 45 % of the way,
  // and dark towards the corners.
  const light = context.createRadialGradient(
    width * 0.45,
    height * 0.4,
    60,
    width / 2,
    height / 2,
    height * 0.62,
  );
  light.addColorStop(0, 'rgba(255, 250, 225, 0.1)');
  light.addColorStop(0.45, 'rgba(255, 250, 225, 0)');
  light.addColorStop(1, 'rgba(5, 10, 25, 0.42)');
  context.fillStyle = light;
  fillRoom(context);
  return canvas;
}
