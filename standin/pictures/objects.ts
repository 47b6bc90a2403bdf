/*
 * Draws prizes, badges and league cups by name onto a canvas context, in coordinates of a 512
 * square. drawPrize picks an entry of PRIZES or a fallback, drawBadge puts a star on a shield, and
 * drawLeague builds a cup; some prizes reuse the cup and the shield, with inset to shrink the cup.
 * Pieces are painted back to front, so the order of calls decides what covers what. Fill and
 * stroke settings stay on the context from one piece to the next.
 */
import type { SKRSContext2D } from '@napi-rs/canvas';
import { hue } from './palette';

// All objects are drawn into a square of 512.

type Draw = (c: SKRSContext2D) => void;

const circle = (c: SKRSContext2D, fill: string, x: number, y: number, r: number) => {
  c.fillStyle = fill;
  c.beginPath();
  c.arc(x, y, r, 0, 2 * Math.PI);
  c.fill();
};

const box = (c: SKRSContext2D, fill: string, x: number, y: number, w: number, h: number, r = 0) => {
  c.fillStyle = fill;
  c.beginPath();
  c.roundRect(x, y, w, h, r);
  c.fill();
};

function star(c: SKRSContext2D, fill: string, x: number, y: number, r: number) {
  c.fillStyle = fill;
  c.beginPath();
  // Ten corners, alternately at r and 0.46 r; the quarter turn taken off the angle puts the first
  // one straight up.
  for (let i = 0; i < 10; i++) {
    const angle = (i * Math.PI) / 5 - Math.PI / 2;
    const reach = i % 2 ? r * 0.46 : r;
    c.lineTo(x + Math.cos(angle) * reach, y + Math.sin(angle) * reach);
  }
  c.fill();
}

/** The game's token: a ball on its tee. */
function token(c: SKRSContext2D, x: number, y: number, r: number) {
  circle(c, '#0a5c00', x, y + r * 0.14, r);
  circle(c, '#ffffff', x, y, r);
  circle(c, '#0d8700', x, y, r * 0.84);
  circle(c, '#ffffff', x, y - r * 0.16, r * 0.38);
  // The tee is filled with the white that the circle above left in fillStyle; a call in another
  // colour put between them would tint it.
  c.beginPath();
  c.moveTo(x - r * 0.2, y + r * 0.27);
  c.quadraticCurveTo(x - r * 0.05, y + r * 0.34, x, y + r * 0.76);
  c.quadraticCurveTo(x + r * 0.05, y + r * 0.34, x + r * 0.2, y + r * 0.27);
  c.fill();
}

function card(c: SKRSContext2D, main: string, dark: string) {
  c.translate(256, 256);
  c.rotate(-0.12);
  box(c, dark, -200, -118, 400, 260, 32);
  box(c, main, -200, -130, 400, 260, 32);
  box(c, '#ffffff44', -200, -70, 400, 44);
  box(c, '#ffffff', -20, -130, 40, 260);
  box(c, '#ffffff', -200, 10, 400, 36);
  circle(c, '#ffffff', -34, 26, 40);
  circle(c, '#ffffff', 34, 26, 40);
  circle(c, main, -38, 26, 20);
  circle(c, main, 38, 26, 20);
  // Drops every transform, the caller's included, so card and ticket have to start from the plain
  // square and do not fit inside inset.
  c.resetTransform();
}

function ticket(c: SKRSContext2D, fill: string) {
  c.translate(256, 256);
  c.rotate(-0.2);
  // The rim shows it on cards of its own colour.
  box(c, '#ffffff', -204, -114, 408, 228, 30);
  box(c, fill, -190, -100, 380, 200, 20);
  // Erases instead of painting: the two circles become transparent notches, whatever their opaque
  // colour. Without the switch back to source-over the star would be cut out as well.
  c.globalCompositeOperation = 'destination-out';
  circle(c, '#000', -204, 0, 38);
  circle(c, '#000', 204, 0, 38);
  c.globalCompositeOperation = 'source-over';
  for (let y = -80; y < 90; y += 32) box(c, '#ffffffaa', 84, y, 8, 18, 4);
  star(c, '#ffffff', -40, 0, 66);
  c.resetTransform();
}

/** Draws a picture smaller into a part of the square. */
function inset(c: SKRSContext2D, x: number, y: number, scale: number, draw: Draw) {
  c.save();
  c.translate(x, y);
  c.scale(scale, scale);
  draw(c);
  c.restore();
}

/**
 * The arrow puts the call off until something is drawn; METALS, which drawLeague reads, is
 * declared further down and is set by then.
 */
const trophy: Draw = (c) => drawLeague(c, 'gold');

function sparkle(c: SKRSContext2D, fill: string, x: number, y: number, r: number) {
  c.fillStyle = fill;
  c.beginPath();
  c.moveTo(x, y - r);
  // With the centre as control point each side bends inward, which makes the four thin tips; the
  // last curve ends where moveTo began.
  for (const [dx, dy] of [
    [1, 0],
    [0, 1],
    [-1, 0],
    [0, -1],
  ] as const)
    c.quadraticCurveTo(x, y, x + dx * r, y + dy * r);
  c.fill();
}

function burst(c: SKRSContext2D, fill: string, x: number, y: number, r: number) {
  for (let i = 0; i < 12; i++) {
    // Twelve rays, 30 degrees apart. With r = 150 a ray runs from 52.5 to 120 and its dot sits at
    // 150, which leaves a gap between them.
    const [dx, dy] = [Math.cos((i * Math.PI) / 6), Math.sin((i * Math.PI) / 6)];
    c.strokeStyle = fill;
    c.lineWidth = r / 11;
    c.lineCap = 'round';
    c.beginPath();
    c.moveTo(x + dx * r * 0.35, y + dy * r * 0.35);
    c.lineTo(x + dx * r * 0.8, y + dy * r * 0.8);
    c.stroke();
    circle(c, '#fff3b8', x + dx * r, y + dy * r, r / 14);
  }
}

function hand(c: SKRSContext2D, fill: string, turn: number) {
  c.save();
  c.translate(256, 400);
  c.rotate(turn);
  box(c, fill, -74, -190, 148, 200, 56);
  [210, 250, 244, 200].forEach((length, i) => {
    box(c, fill, -74 + i * 38, -90 - length, 34, length, 17);
  });
  box(c, '#ffffff', -66, 6, 132, 54, 16);
  c.restore();
}

const PRIZES: Record<string, Draw> = {
  tokens(c) {
    token(c, 176, 330, 110);
    token(c, 340, 320, 110);
    token(c, 256, 200, 120);
  },
  points(c) {
    star(c, '#c47a08', 256, 274, 210);
    star(c, '#ffc83a', 256, 262, 204);
    star(c, '#ffe48a', 256, 262, 120);
  },
  giftcard: (c) => card(c, '#3d8bff', '#1d55b0'),
  'giftcard-gold': (c) => card(c, '#ffb72e', '#b0700a'),
  headphones(c) {
    c.strokeStyle = '#7f89c9';
    c.lineWidth = 36;
    c.beginPath();
    // Canvas angles run clockwise because y points down, so PI to 2 * PI is the upper half. The
    // band ends at x = 106 and 406, where the ear pieces sit.
    c.arc(256, 270, 150, Math.PI, 2 * Math.PI);
    c.stroke();
    for (const x of [106, 406]) {
      box(c, '#ff5a7a', x - 44, 260, 88, 150, 40);
      box(c, '#ff93a8', x - 26, 280, 32, 110, 16);
    }
  },
  putter(c) {
    c.strokeStyle = '#c9d3dc';
    c.lineWidth = 16;
    c.lineCap = 'round';
    c.beginPath();
    c.moveTo(360, 60);
    c.lineTo(230, 390);
    c.stroke();
    c.strokeStyle = '#2b3350';
    c.lineWidth = 30;
    c.beginPath();
    c.moveTo(360, 60);
    c.lineTo(316, 172);
    c.stroke();
    box(c, '#66778a', 110, 384, 150, 52, 18);
    box(c, '#93a5b8', 110, 384, 150, 20, 10);
    circle(c, '#ffffff', 326, 408, 36);
    circle(c, '#dbe4ec', 336, 418, 8);
  },
  cash(c) {
    for (const [turn, fill] of [
      [-0.3, '#2f8f4e'],
      [0.05, '#49b56b'],
    ] as const) {
      c.save();
      c.translate(256, 256);
      c.rotate(turn);
      box(c, fill, -210, -110, 420, 220, 24);
      box(c, '#ffffff33', -186, -86, 372, 172, 16);
      circle(c, '#e9ffe9', 0, 0, 62);
      star(c, fill, 0, 0, 42);
      c.restore();
    }
  },
  cap(c) {
    c.fillStyle = '#1f9d6b';
    c.beginPath();
    c.arc(236, 300, 140, Math.PI, 2 * Math.PI);
    c.fill();
    box(c, '#147a52', 96, 290, 340, 44, 22);
    star(c, '#ffffff', 236, 236, 48);
    circle(c, '#147a52', 236, 160, 14);
  },
  // A shorthand method does not bind its own name, so the calls to box below reach the helper at
  // the top and do not recurse.
  box(c) {
    box(c, '#c2477a', 96, 236, 320, 200, 18);
    box(c, '#e8639a', 76, 170, 360, 84, 18);
    box(c, '#ffd35a', 228, 170, 56, 266);
    c.strokeStyle = '#ffd35a';
    c.lineWidth = 26;
    for (const side of [-1, 1]) {
      c.beginPath();
      c.ellipse(256 + side * 56, 130, 52, 30, side * 0.5, 0, 2 * Math.PI);
      c.stroke();
    }
  },
  freeplay(c) {
    ticket(c, '#37b36a');
    circle(c, '#ffffff', 370, 370, 72);
    for (const [x, y] of [
      [350, 350],
      [384, 346],
      [366, 380],
      [396, 386],
    ] as const)
      circle(c, '#d3dee7', x, y, 7);
  },
  ticket: (c) => ticket(c, '#2fa64f'),
  'gold-ticket': (c) => ticket(c, '#eeb022'),
  trophy,
  effect(c) {
    sparkle(c, '#ff7ac8', 220, 290, 190);
    sparkle(c, '#ffd35a', 380, 140, 110);
    sparkle(c, '#5fd0ff', 390, 390, 80);
  },
  applause(c) {
    hand(c, '#f0a93c', 0.42);
    hand(c, '#ffcf5c', -0.12);
    for (const [x, y] of [
      [70, 130],
      [110, 60],
      [440, 70],
    ] as const)
      sparkle(c, '#ffffff', x, y, 40);
  },
  'golden-ball'(c) {
    circle(c, '#c47a08', 256, 270, 190);
    circle(c, '#ffc42e', 256, 256, 190);
    for (let i = 0; i < 40; i++) {
      // The 40th dimple lies at 27 * sqrt(39), about 169, so it stays inside the radius of 190.
      const reach = 27 * Math.sqrt(i);
      circle(c, '#eda510', 256 + Math.cos(i * 2.4) * reach, 256 + Math.sin(i * 2.4) * reach, 10);
    }
    sparkle(c, '#ffffff', 180, 170, 60);
  },
  fireworks(c) {
    burst(c, '#ff5a7a', 180, 190, 150);
    burst(c, '#5fd0ff', 370, 150, 100);
    burst(c, '#ffc42e', 340, 360, 120);
  },
  'double-trophies'(c) {
    // The second cup overlaps the first. Both fit the square: 170 + 0.66 * 512 is about 508, and
    // 130 + 0.72 * 512 about 499.
    inset(c, 170, 10, 0.66, trophy);
    inset(c, 0, 130, 0.72, trophy);
  },
  'trophy-shield'(c) {
    drawShield(c, '#2d6fd6');
    inset(c, 128, 116, 0.5, trophy);
  },
};

/**
 * An entry of its own wins; otherwise a name with 'ticket' in it gets a ticket in a colour derived
 * from that name, and the rest get the gift box.
 */
export function drawPrize(c: SKRSContext2D, name: string) {
  // Without the own-key test a name such as 'constructor' would find a function inherited from
  // Object.
  const draw = Object.hasOwn(PRIZES, name) ? PRIZES[name] : undefined;
  if (draw) draw(c);
  else if (name.includes('ticket')) ticket(c, hue(name));
  else PRIZES.box?.(c);
}

/**
 * Paints the outline twice: enlarged by 24 in gold, then at its plain size on top, which leaves
 * the gold as a rim. The topmost point, for one, moves from 56 to 32.
 */
function drawShield(c: SKRSContext2D, colour: string) {
  const shield = (fill: string, grow: number) => {
    c.fillStyle = fill;
    c.beginPath();
    c.moveTo(256, 56 - grow);
    c.lineTo(420 + grow, 120 - grow / 2);
    c.bezierCurveTo(430 + grow, 300, 360 + grow, 410, 256, 462 + grow);
    c.bezierCurveTo(152 - grow, 410, 82 - grow, 300, 92 - grow, 120 - grow / 2);
    c.fill();
  };
  shield('#ffd35a', 24);
  shield(colour, 0);
}

export function drawBadge(c: SKRSContext2D, name: string) {
  drawShield(c, hue(name, 65, 42));
  star(c, '#ffe9a6', 256, 244, 112);
}

/** Each from its light to its shade. */
const METALS: Record<string, readonly [string, string, string]> = {
  bronze: ['#ffc79a', '#d98243', '#9c5222'],
  silver: ['#ffffff', '#b9c9da', '#7b8ea3'],
  gold: ['#fff2a0', '#ffc42e', '#d8860b'],
  platinum: ['#e4feff', '#7fdde6', '#3d98a6'],
  diamond: ['#f1f5ff', '#8fb4ff', '#4c6fd6'],
};
const LOCKED = ['#a9b0bd', '#7c8494', '#5b6270'] as const;
const OUTLINE = '#33263d';

/** A cup in the league's metal, with light from the left. */
export function drawLeague(c: SKRSContext2D, name: string) {
  // Takes the first match in the order of METALS. A locked cup ignores it, so 'gold-locked' turns
  // grey; a name without a metal gets its colours from hue.
  const named = Object.keys(METALS).find((word) => name.includes(word)) ?? '';
  const [light, metal, dark] = name.includes('locked')
    ? LOCKED
    : (METALS[named] ?? ['#ffffff', hue(name), hue(name, 60, 35)]);
  // The gradient spans the canvas, not each part, so stem, bowl and rim share one highlight at 110
  // + 0.28 * 290, about x = 191.
  const shine = c.createLinearGradient(110, 0, 400, 0);
  shine.addColorStop(0, metal);
  shine.addColorStop(0.28, light);
  shine.addColorStop(0.5, metal);
  shine.addColorStop(1, dark);

  const handles = (colour: string, width: number) => {
    c.strokeStyle = colour;
    c.lineWidth = width;
    for (const side of [-1, 1]) {
      c.beginPath();
      c.ellipse(256 + side * 130, 176, 64, 74, 0, 0, 2 * Math.PI);
      c.stroke();
    }
  };
  const outlined = (fill: string | CanvasGradient, trace: () => void) => {
    c.beginPath();
    trace();
    c.strokeStyle = OUTLINE;
    c.lineWidth = 24;
    c.lineJoin = 'round';
    c.stroke();
    c.fillStyle = fill;
    c.fill();
  };
  // The wider dark pass leaves 11.5 on both sides of the metal one. Both come before the bowl,
  // which hides the handles' inner parts.
  handles(OUTLINE, 50);
  handles(metal, 27);
  outlined(shine, () => {
    c.moveTo(232, 300);
    c.lineTo(280, 300);
    c.quadraticCurveTo(280, 370, 322, 396);
    c.lineTo(190, 396);
    c.quadraticCurveTo(232, 370, 232, 300);
  });
  outlined(shine, () => {
    c.moveTo(116, 76);
    c.lineTo(396, 76);
    c.bezierCurveTo(396, 250, 336, 324, 256, 334);
    c.bezierCurveTo(176, 324, 116, 250, 116, 76);
  });
  outlined(shine, () => c.roundRect(98, 50, 316, 44, 20));
  outlined(dark, () => c.roundRect(142, 396, 228, 62, 14));
  box(c, light, 186, 414, 140, 24, 8);
  star(c, dark, 256, 196, 76);
  star(c, '#ffffff', 256, 188, 72);
}
