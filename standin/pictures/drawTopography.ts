/*
 * Paints a hole's green as a height map seen from above. The layout from greenOf gives the slope,
 * which sets the colour bands and arrows, and the places of cup and ball, which are drawn over
 * them. Bands and arrows are made for one direction and mirrored for the other, whereas cup and
 * ball keep their real sides.
 */
import type { SKRSContext2D } from '@napi-rs/canvas';
import { PICTURE } from '../hole/green';
import type { Point } from '../hole/HoleView';
import { greenOf, STEEPEST } from '../round/greens';

const SIZE = 512;
const HEIGHTS = ['#3fae55', '#86cc4a', '#cfdc3e', '#f6c230', '#f08a2c', '#e2502c'];
/** From a little above the farthest cup to a little below the tee. */
const TOP = 0.14;
/**
 * The square shows 0.68 of the picture's height, from 0.14 to 0.82. Widths use the same scale, so
 * nothing is distorted.
 */
const SCALE = SIZE / (0.68 * PICTURE.height);

const placeOf = ({ x, y }: Point) => ({
  x: SIZE / 2 + (x - 0.5) * PICTURE.width * SCALE,
  y: (y - TOP) * PICTURE.height * SCALE,
});

/** The green from above, by its hole's id: the redder the higher, with arrows where the ball is drawn. */
export function drawTopography(c: SKRSContext2D, holeId: string) {
  const { cup, tee, slope } = greenOf({ id: holeId }, '');
  const steepness = Math.abs(slope) / STEEPEST;
  const isLowRight = slope > 0;
  c.beginPath();
  c.roundRect(0, 0, SIZE, SIZE, 30);
  c.clip();
  c.save();
  // Drawn with the low side on the right.
  if (!isLowRight) {
    // Turns x into 512 - x for all that is drawn until the restore.
    c.translate(SIZE, 0);
    c.scale(-1, 1);
  }
  c.lineWidth = 3;
  c.strokeStyle = '#ffffff88';
  HEIGHTS.forEach((colour, i) => {
    // Each band covers the left part of the one before. At full steepness the edges run from 427
    // down to 85 and all six colours show; at half, the first and last edges leave the picture and
    // four remain.
    const x = SIZE / 2 - ((i / HEIGHTS.length - 0.5) * SIZE) / steepness;
    c.fillStyle = colour;
    c.beginPath();
    // Starts 9 outside the picture, so the outline along its border is clipped away.
    c.moveTo(-9, -9);
    c.lineTo(i ? x : SIZE + 9, -9);
    c.quadraticCurveTo(i ? x + 70 : SIZE + 9, SIZE / 2, i ? x : SIZE + 9, SIZE + 9);
    c.lineTo(-9, SIZE + 9);
    c.closePath();
    c.fill();
    c.stroke();
  });
  c.strokeStyle = '#ffffff';
  c.fillStyle = '#ffffff';
  c.lineWidth = 8;
  // Steeper greens get longer arrows: the half length grows from 10 to 44.
  const half = 10 + 34 * steepness;
  for (const y of [0.2, 0.5, 0.8]) {
    for (const x of [0.18, 0.82]) {
      c.beginPath();
      c.moveTo(x * SIZE - half, y * SIZE);
      c.lineTo(x * SIZE + half, y * SIZE);
      c.stroke();
      c.beginPath();
      for (const side of [-1, 1]) c.lineTo(x * SIZE + half, y * SIZE + side * 14);
      c.lineTo(x * SIZE + half + 24, y * SIZE);
      c.fill();
    }
  }
  // Ends the mirroring before cup and ball are placed; the rounded clip was set before the save
  // and stays.
  c.restore();

  const [hole, ball] = [placeOf(cup), placeOf(tee)];
  c.lineWidth = 5;
  c.strokeStyle = '#ffffff';
  for (const [place, radius, colour] of [
    [hole, 17, '#10201a'],
    [ball, 11, '#ffffff'],
  ] as const) {
    c.beginPath();
    c.arc(place.x, place.y, radius, 0, 2 * Math.PI);
    c.fillStyle = colour;
    c.fill();
    c.stroke();
  }
  c.beginPath();
  c.moveTo(hole.x, hole.y);
  c.lineTo(hole.x, hole.y - 74);
  c.stroke();
  c.fillStyle = '#ff5a36';
  c.beginPath();
  c.moveTo(hole.x + 2, hole.y - 76);
  c.lineTo(hole.x + 44, hole.y - 60);
  c.lineTo(hole.x + 2, hole.y - 44);
  c.fill();
}
