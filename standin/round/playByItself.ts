import { makeRateOf } from '../world/careers';
import type { World } from '../world/World';
import { MIN_FORCE, type Robot } from './Robot';

const AIM_STEPS = 8;
/** From the best aim; further off the ball hardly ever drops, whatever the green. */
const HOLES_WITHIN = 11.4;
const FURTHEST_OFF = 45;
const SET_FORCE_MS = 700;
/** The worst players aim so long, and the best ones a good deal shorter. */
const LONGEST_AIM_MS = 16_000;
const SHORTER_BY_SKILL_MS = 12_000;

/** Aims and putts as this player usually does: the ball drops as often as before. */
export function playByItself(robot: Robot, world: World, userId: string) {
  const makeRate = makeRateOf(world, userId);
  const { aim, minForce, maxForce } = robot.bestPutt;
  const mostOff = Math.min(FURTHEST_OFF, HOLES_WITHIN / makeRate);
  const wantedAim = aim + mostOff * (2 * Math.random() - 1);
  const force = Math.max(MIN_FORCE, Math.round((minForce + maxForce) / 2));
  const aimMs = (LONGEST_AIM_MS - SHORTER_BY_SKILL_MS * makeRate) * (0.85 + 0.3 * Math.random());
  for (let step = 1; step <= AIM_STEPS; step++) {
    robot.timers.after((aimMs * step) / AIM_STEPS, () => robot.nudge(wantedAim / AIM_STEPS));
  }
  robot.timers.after(aimMs + SET_FORCE_MS, () => robot.setForce(force));
  robot.timers.after(aimMs + 2 * SET_FORCE_MS, () => robot.strike(force));
}
