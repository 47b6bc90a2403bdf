import { type Canvas, createCanvas, type SKRSContext2D } from '@napi-rs/canvas';
import wrtc from '@roamhq/wrtc';
import { PuttResultTypeLocal } from '@/domain/LocalEnums';
import { PICTURE, scaleAt, seen, turnOf } from './green';
import type { GreenPicture, Point } from './HoleView';
import { createRobot, type RobotPose } from './paintRobot';
import { CUP, colourOf, FONT, paintScene, ROOM } from './paintScene';
import { type BallView, ballRadius, feedBall, rollBall } from './rollingBall';
import { lightSquares, timeCode } from './timeCode';

const { width, height } = PICTURE;
/** Of aim or force: after a wide putt the camera must not whip back. */
const MOST_PER_FRAME = 4;
const SWING_MS = 450;
const FOLLOW_MS = 500;
const CELEBRATE_MS = 2_000;

type Rect = { x: number; y: number; width: number; height: number };

const WHOLE: Rect = { x: 0, y: 0, width, height };

/** Between the hole's number and the button that leaves, which the app lays over the corners. */
const BOARD: Rect = { x: 90, y: 8, width: 180, height: 46 };

const TIME_CODE: Rect = {
  x: timeCode.left,
  y: timeCode.top,
  width: timeCode.columns * timeCode.cell,
  height: timeCode.rows * timeCode.cell,
};

/** Motors take a moment to reach what they were told. */
const follow = (now: number, wanted: number) =>
  Math.abs(wanted - now) < 0.3
    ? wanted
    : now + Math.max(-MOST_PER_FRAME, Math.min(MOST_PER_FRAME, (wanted - now) * 0.55));

/** The putter waits drawn back by its force, goes back further, swings through the ball and comes to rest. */
function drawnBack(force: number, sinceHitMs?: number) {
  const ready = 0.26 * force;
  if (sinceHitMs === undefined) return ready;
  const top = Math.max(10, 1.4 * ready);
  const share = Math.min(1, Math.max(0, 1 + sinceHitMs / SWING_MS));
  if (share < 0.7) return ready + (top - ready) * Math.sin((share / 0.7) * (Math.PI / 2));
  if (share < 1) return top * (1 - ((share - 0.7) / 0.3) ** 2);
  return -0.5 * top * Math.sin(Math.PI * Math.min(1, sinceHitMs / FOLLOW_MS));
}

function boardText({ layout, playerName, result }: GreenPicture) {
  if (!playerName) return [];
  const title = `${layout.courseName}  ·  Hole ${layout.holeNumber}`;
  if (!result) return [title, `${playerName} to putt`];
  const { SwitchTriggered, Miss, OutOfBounds } = PuttResultTypeLocal;
  if (result.type === SwitchTriggered)
    return [title, result.points ? `In the hole!  +${result.points}` : 'In the hole!'];
  return [
    title,
    result.type === Miss ? 'So close!' : result.type === OutOfBounds ? 'Off the green!' : 'Time is up',
  ];
}

/**
 * Draws what the camera over a green sees. The scene is painted once; unless the camera turns, only the places where
 * something moved are drawn and read back, which is what costs the time.
 */
export class GreenPainter {
  private readonly canvas = createCanvas(width, height);
  private readonly context = this.canvas.getContext('2d');
  private readonly rgba = { width, height, data: new Uint8Array(width * height * 4) };
  private readonly frame = { width, height, data: new Uint8Array(width * height * 1.5) };
  private scene?: Canvas;
  private sceneOf = '';
  private drawRobot = createRobot('#fff');
  private colour = '#fff';
  private lastRobot = '';
  private lastBoard = '';
  private isStamped = false;
  private lastBall?: Rect;
  private wasPutt = false;
  private fedAt = 0;
  private aim = 0;
  private turn = 0;
  private force = 0;

  /** The frame's memory is used again for the next one. */
  paint(picture: GreenPicture, now: number, hasTimeCode = false) {
    const { layout, putt, result } = picture;
    const stale = this.enter(picture);
    if (this.wasPutt && !putt) {
      this.fedAt = now;
      // The putter came to rest behind the ball.
      this.force = 0;
    }
    this.wasPutt = Boolean(putt);

    this.aim = follow(this.aim, picture.aim);
    this.force = follow(this.force, picture.force);
    const turn = turnOf(this.aim);
    if (turn !== this.turn) stale.push(WHOLE);
    this.turn = turn;

    const rolling = putt && rollBall(picture, turn, now);
    const ball = putt
      ? rolling && { ...rolling, ...seen(layout, rolling, turn), heading: rolling.heading + turn }
      : feedBall(picture, now - this.fedAt);
    const ballPlace = ball && placeOf(ball);
    for (const place of [this.lastBall, ballPlace]) if (place) stale.push(place);
    this.lastBall = ballPlace;

    const pose: RobotPose = {
      drawnBackPx: drawnBack(this.force, putt && now - putt.startedAt),
      light: putt ? '#ffb52e' : '#4dff88',
    };
    const robot = JSON.stringify(pose);
    const tee = { x: layout.tee.x * width, y: layout.tee.y * height };
    if (robot !== this.lastRobot)
      stale.push({ x: tee.x - 66, y: tee.y - 26, width: 132, height: height - tee.y + 26 });
    this.lastRobot = robot;

    const board = boardText(picture);
    if (board.join() !== this.lastBoard) stale.push(BOARD);
    this.lastBoard = board.join();

    if (this.isStamped) stale.push(TIME_CODE);
    this.isStamped = hasTimeCode;

    const place = seen(layout, layout.cup, turn);
    const cup = { x: place.x * width, y: place.y * height };
    stale.push({ x: cup.x - 26, y: cup.y - 74, width: 62, height: 98 });

    this.refresh(stale, (context) => {
      context.save();
      context.translate(tee.x, tee.y);
      context.rotate(turn);
      if (this.scene) context.drawImage(this.scene, ROOM.x - tee.x, ROOM.y - tee.y);
      context.restore();
      const isHoled = result?.type === PuttResultTypeLocal.SwitchTriggered;
      const celebratesMs = now - (putt?.startedAt ?? 0) - (putt?.path.at(-1)?.atMs ?? 0);
      if (isHoled && celebratesMs < CELEBRATE_MS) drawGlow(context, cup, turn, celebratesMs);
      if (ball) drawBall(context, ball, cup, turn);
      this.drawRobot(context, tee, pose);
      drawFlag(context, cup, now, this.colour);
      if (board.length) drawBoard(context, board);
    });
    if (hasTimeCode) this.stamp(now);
    wrtc.nonstandard.rgbaToI420(this.rgba, this.frame);
    return this.frame;
  }

  /** Answers what must be drawn anew: everything on a new green. */
  private enter({ layout, aim, force }: GreenPicture): Rect[] {
    const name = JSON.stringify(layout);
    if (this.sceneOf === name) return [];
    this.sceneOf = name;
    this.aim = aim;
    this.force = force;
    this.scene = paintScene(layout);
    this.colour = colourOf(layout);
    this.drawRobot = createRobot(this.colour);
    return [WHOLE];
  }

  private refresh(places: Rect[], draw: (context: SKRSContext2D) => void) {
    const { context, rgba } = this;
    const whole = places.map(toPixels).filter((place) => place.width > 0 && place.height > 0);
    context.save();
    context.beginPath();
    for (const { x, y, width, height } of whole) context.rect(x, y, width, height);
    context.clip();
    draw(context);
    context.restore();
    for (const place of whole) {
      const { data } = context.getImageData(place.x, place.y, place.width, place.height);
      const row = place.width * 4;
      for (let y = 0; y < place.height; y++)
        rgba.data.set(data.subarray(y * row, (y + 1) * row), ((place.y + y) * width + place.x) * 4);
    }
  }

  private stamp(now: number) {
    const { cell } = timeCode;
    this.fill(TIME_CODE.x, TIME_CODE.y, TIME_CODE.width, TIME_CODE.height, 40);
    for (const { x, y } of lightSquares(now)) this.fill(x, y, cell, cell, 205);
  }

  private fill(x: number, y: number, columns: number, rows: number, value: number) {
    for (let row = y; row < y + rows; row++)
      this.rgba.data.fill(value, (row * width + x) * 4, (row * width + x + columns) * 4);
  }
}

/** Whole pixels inside the picture. */
function toPixels(place: Rect): Rect {
  const x = Math.max(0, Math.floor(place.x));
  const y = Math.max(0, Math.floor(place.y));
  return {
    x,
    y,
    width: Math.min(width, Math.ceil(place.x + place.width)) - x,
    height: Math.min(height, Math.ceil(place.y + place.height)) - y,
  };
}

function placeOf(ball: BallView): Rect {
  const reach = ballRadius(ball) * 2.4;
  return { x: ball.x * width - reach, y: ball.y * height - reach, width: reach * 2, height: reach * 2 };
}

function circle(context: SKRSContext2D, x: number, y: number, radius: number, fill: string | CanvasGradient) {
  context.beginPath();
  context.arc(x, y, radius, 0, 7);
  context.fillStyle = fill;
  context.fill();
}

function drawBall(context: SKRSContext2D, ball: BallView, cup: Point, turn: number) {
  const radius = ballRadius(ball);
  const x = ball.x * width;
  const y = ball.y * height + ball.depth * 7;
  const isInCup = ball.depth > 0 && Math.hypot(x - cup.x, ball.y * height - cup.y) < CUP.rx;
  context.save();
  if (isInCup) {
    context.beginPath();
    context.ellipse(cup.x, cup.y, CUP.rx, CUP.ry, turn, 0, 7);
    context.clip();
    context.globalAlpha = 1 - ball.depth ** 2;
  } else {
    context.globalAlpha = 1 - ball.depth;
    const shadow = context.createRadialGradient(
      x + radius * 0.5,
      y + radius * 0.6,
      radius * 0.3,
      x + radius * 0.5,
      y + radius * 0.6,
      radius * 1.35,
    );
    shadow.addColorStop(0, 'rgba(0, 25, 10, 0.6)');
    shadow.addColorStop(1, 'rgba(0, 25, 10, 0)');
    circle(context, x + radius * 0.5, y + radius * 0.6, radius * 1.35, shadow);
  }
  const skin = context.createRadialGradient(x - radius * 0.4, y - radius * 0.45, radius * 0.1, x, y, radius);
  skin.addColorStop(0, '#ffffff');
  skin.addColorStop(0.6, '#f1f3f4');
  skin.addColorStop(1, '#a9b4b5');
  circle(context, x, y, radius, skin);
  // A printed dot shows how fast the ball turns.
  const roll = ball.rolledPx / radius;
  if (Math.cos(roll) > 0) {
    const out = Math.sin(roll) * radius * 0.85;
    circle(
      context,
      x + Math.cos(ball.heading) * out,
      y + Math.sin(ball.heading) * out,
      radius * 0.24 * Math.cos(roll) + 0.3,
      '#e0483a',
    );
  }
  context.restore();
}

function drawGlow(context: SKRSContext2D, { x, y }: Point, turn: number, sinceMs: number) {
  const strength = Math.max(0, 1 - sinceMs / CELEBRATE_MS) * (0.65 + 0.35 * Math.cos(sinceMs / 70));
  context.strokeStyle = `rgba(255, 240, 120, ${strength})`;
  context.lineWidth = 4;
  context.beginPath();
  context.ellipse(x, y, CUP.rx + 3.5, CUP.ry + 3.2, turn, 0, 7);
  context.stroke();
}

function drawFlag(context: SKRSContext2D, { x, y }: Point, now: number, colour: string) {
  const scale = scaleAt(y / height);
  const top = y - 78 * scale;
  const wave = Math.sin(now / 420) * 1.6;
  context.strokeStyle = 'rgba(0, 25, 10, 0.25)';
  context.lineWidth = 2;
  context.beginPath();
  context.moveTo(x, y);
  context.lineTo(x + 26, y + 15);
  context.stroke();
  context.strokeStyle = '#f6f6f0';
  context.beginPath();
  context.moveTo(x, y - 1);
  context.lineTo(x, top);
  context.stroke();
  context.fillStyle = colour;
  context.beginPath();
  context.moveTo(x + 1, top);
  context.bezierCurveTo(x + 10, top - 2 + wave, x + 19, top + 9 - wave, x + 30, top + 10 + wave);
  context.bezierCurveTo(x + 19, top + 14 - wave, x + 10, top + 20 + wave, x + 1, top + 20);
  context.fill();
}

function drawBoard(context: SKRSContext2D, [title = '', line = '']: string[]) {
  context.beginPath();
  context.roundRect(BOARD.x + 1, BOARD.y + 1, BOARD.width - 2, BOARD.height - 2, 7);
  context.fillStyle = '#0b0e14';
  context.fill();
  context.strokeStyle = '#4b566a';
  context.lineWidth = 1.5;
  context.stroke();
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillStyle = '#8fa3c4';
  context.font = `11px ${FONT}, sans-serif`;
  context.fillText(title, width / 2, BOARD.y + 14, BOARD.width - 20);
  context.fillStyle = '#ffe27a';
  context.font = `18px ${FONT}, sans-serif`;
  context.fillText(line, width / 2, BOARD.y + 32, BOARD.width - 20);
}
