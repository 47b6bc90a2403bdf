/*
 * Draws a putting robot as the camera above it sees it, in layers that can move against each
 * other. Shadow, putter and body are each painted once onto a canvas of their own; the function
 * that createRobot returns then only stamps these images and a small lamp onto a picture. All
 * layers share one set of coordinates with the ball at the origin and y growing towards the robot,
 * so they fit together when stamped at the same tee.
 */
import { createCanvas, type SKRSContext2D } from '@napi-rs/canvas';

/** The robot is drawn around the ball at the tee, looking up the picture. */
const DETAIL = 3;
/**
 * Reaches from -64 to 64 across and from -8 to 142 down, measured from the ball; paint outside
 * these bounds is cut off.
 */
const SPRITE = { left: -64, top: -8, width: 128, height: 150 };

/** How the robot stands: the putter drawn back from the ball. */
export type RobotPose = { drawnBackPx: number; light: string };

/**
 * Gives the sprite 384 by 450 pixels for a size of 128 by 150, while `draw` keeps working in plain
 * units around the ball.
 */
function sprite(draw: (context: SKRSContext2D) => void) {
  const canvas = createCanvas(SPRITE.width * DETAIL, SPRITE.height * DETAIL);
  const context = canvas.getContext('2d');
  context.scale(DETAIL, DETAIL);
  context.translate(-SPRITE.left, -SPRITE.top);
  draw(context);
  return canvas;
}

function box(
  context: SKRSContext2D,
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  fill: string | CanvasGradient,
) {
  context.beginPath();
  context.roundRect(x, y, width, height, radius);
  context.fillStyle = fill;
  context.fill();
}

function paintPutter(context: SKRSContext2D) {
  context.save();
  // A filter's blur ignores the context's scale, so DETAIL is multiplied in to leave a blur of 3
  // px once the sprite is shrunk.
  context.filter = `blur(${3 * DETAIL}px)`;
  box(context, -14, 16, 38, 12, 5, 'rgba(0, 20, 10, 0.6)');
  context.restore();
  const shaft = context.createLinearGradient(-2.2, 0, 2.2, 0);
  shaft.addColorStop(0, '#f5f7fa');
  shaft.addColorStop(1, '#7d8794');
  box(context, -2, 18, 4, 70, 2, shaft);
  const head = context.createLinearGradient(0, 9, 0, 24);
  head.addColorStop(0, '#dfe5ec');
  head.addColorStop(0.2, '#4a5361');
  head.addColorStop(1, '#262c36');
  box(context, -19, 9, 38, 14, 4, head);
  box(context, -0.9, 10, 1.8, 10, 0.9, '#fff');
}

function paintBody(context: SKRSContext2D, colour: string) {
  // Wheels
  for (const side of [-1, 1]) {
    box(context, side * 43 - 7, 66, 14, 50, 6, '#14171d');
    for (let y = 71; y < 112; y += 7) box(context, side * 43 - 7, y, 14, 2, 1, '#343b47');
  }
  // Shoulders that hold the putter
  context.strokeStyle = '#8d97a5';
  context.lineCap = 'round';
  context.lineWidth = 7;
  // The arms' lower ends at y 72 vanish under the shell, which begins at 60 and so has to be
  // painted later.
  for (const side of [-1, 1]) {
    context.beginPath();
    context.moveTo(side * 26, 72);
    context.quadraticCurveTo(side * 22, 50, side * 3, 51);
    context.stroke();
  }
  box(context, -6, 45, 12, 13, 4, '#2a303b');

  const shell = context.createLinearGradient(-38, 60, 38, 124);
  shell.addColorStop(0, '#ffffff');
  shell.addColorStop(0.55, '#e4e8ee');
  shell.addColorStop(1, '#aab3c0');
  box(context, -37, 60, 74, 64, 20, shell);
  box(context, -37, 103, 74, 7, 0, colour);
  // The glass head looks at the ball.
  const glass = context.createRadialGradient(-7, 76, 2, 0, 84, 23);
  glass.addColorStop(0, '#6d7f96');
  glass.addColorStop(0.4, '#2b3444');
  glass.addColorStop(1, '#10141c');
  context.beginPath();
  // An end angle of 7 is more than a full turn (about 6.28), which closes the circle.
  context.arc(0, 84, 22, 0, 7);
  context.fillStyle = glass;
  context.fill();
  context.strokeStyle = colour;
  context.lineWidth = 2.5;
  context.stroke();
  context.fillStyle = '#9ff0ff';
  for (const side of [-1, 1]) {
    context.beginPath();
    context.ellipse(side * 7.5, 70, 3.4, 4.4, 0, 0, 7);
    context.fill();
  }
  context.strokeStyle = 'rgba(255, 255, 255, 0.5)';
  context.lineWidth = 2;
  context.beginPath();
  context.arc(0, 84, 16, 2.9, 3.9);
  context.stroke();
}

function paintShadow(context: SKRSContext2D) {
  context.filter = `blur(${4 * DETAIL}px)`;
  context.fillStyle = 'rgba(0, 20, 10, 0.6)';
  context.beginPath();
  context.roundRect(-44, 66, 100, 62, 18);
  context.fill();
}

export function createRobot(colour: string) {
  const shadow = sprite(paintShadow);
  const putter = sprite(paintPutter);
  const body = sprite((context) => paintBody(context, colour));
  const { left, top, width, height } = SPRITE;
  return (context: SKRSContext2D, tee: { x: number; y: number }, { drawnBackPx, light }: RobotPose) => {
    context.save();
    context.translate(tee.x, tee.y);
    // Squashes around the tee because the translation came first; a putter drawn back by 10 moves
    // 9.2 px.
    context.scale(1, 0.92);
    context.drawImage(shadow, left + 3, top + 3, width, height);
    // Moves the putter down, away from the ball. The body has to follow, since it hides the
    // shaft's end.
    context.drawImage(putter, left, top + drawnBackPx, width, height);
    context.drawImage(body, left, top, width, height);
    // The lamp is painted on every call because its colour belongs to the pose, not to the
    // sprites.
    context.fillStyle = light;
    context.beginPath();
    context.arc(0, 96, 2.6, 0, 7);
    context.fill();
    context.restore();
  };
}
