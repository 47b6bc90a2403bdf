import { DEGREES_PER_AIM, isOnGreen, PICTURE, turnOf } from '../hole/green';
import type { GreenLayout, Point } from '../hole/HoleView';

/** The picture is this many times as wide as high. */
const RATIO = PICTURE.width / PICTURE.height;
const FRICTION = 0.12;
const FULL_FORCE_DISTANCE = 0.95;
const CUP_RADIUS = 0.024;
const CUP_MAX_SPEED = 0.2;
/** A ball that just reaches the rim tips in. */
const SLOWEST_INTO_CUP = 0.12;
const STEP_MS = 40;

type Roll = { path: (Point & { atMs: number })[]; outcome: 'holed' | 'missed' | 'outOfBounds' };

/** Lets the ball roll until it drops, stops or leaves the green. All lengths are in heights of the picture. */
export function rollBall({ tee, cup, slope }: GreenLayout, aim: number, force: number): Roll {
  const angle = turnOf(aim);
  const start = Math.sqrt(2 * FRICTION * FULL_FORCE_DISTANCE * (force / 100));
  const step = STEP_MS / 1000;
  let ball = { ...tee };
  let speed = { x: -Math.sin(angle) * start, y: -Math.cos(angle) * start };
  const path = [{ ...ball, atMs: 0 }];
  for (let atMs = STEP_MS; ; atMs += STEP_MS) {
    const pace = Math.hypot(speed.x, speed.y);
    if (pace <= FRICTION * step) return { path, outcome: 'missed' };
    const kept = 1 - (FRICTION * step) / pace;
    speed = { x: speed.x * kept + slope * step, y: speed.y * kept };
    ball = { x: ball.x + (speed.x * step) / RATIO, y: ball.y + speed.y * step };
    path.push({ ...ball, atMs });
    if (!isOnGreen(ball)) return { path, outcome: 'outOfBounds' };
    const toCup = Math.hypot((ball.x - cup.x) * RATIO, ball.y - cup.y);
    if (toCup < CUP_RADIUS && pace < CUP_MAX_SPEED) {
      const tipsInMs = (1000 * toCup) / Math.max(pace, SLOWEST_INTO_CUP);
      path.push({ ...cup, atMs: Math.round(atMs + tipsInMs) });
      return { path, outcome: 'holed' };
    }
  }
}

/** The aim with the widest range of forces that holes the ball, found by trying around the straight line. */
export function bestPutt(layout: GreenLayout) {
  const { tee, cup } = layout;
  const straight = (Math.atan2((tee.x - cup.x) * RATIO, tee.y - cup.y) * 180) / Math.PI / DEGREES_PER_AIM;
  const putts: { aim: number; minForce: number; maxForce: number }[] = [];
  for (let aim = Math.round(straight) - 16; aim <= straight + 16; aim += 2) {
    let minForce = 0;
    for (let force = 1; force <= 101; force++) {
      const holed = force <= 100 && rollBall(layout, aim, force).outcome === 'holed';
      if (holed) minForce ||= force;
      else if (minForce) {
        putts.push({ aim, minForce, maxForce: force - 1 });
        minForce = 0;
      }
    }
  }
  const rangeOf = ({ minForce, maxForce }: (typeof putts)[number]) => maxForce - minForce;
  const widest = Math.max(...putts.map(rangeOf));
  const best = putts.filter((putt) => rangeOf(putt) === widest);
  // Of equals the middle one goes to the middle of the cup.
  return best[best.length >> 1] ?? { aim: 0, minForce: 0, maxForce: 0 };
}
