import { MIN_FORCE, type Robot } from './Robot';

const LOOK_MS = 700;
const AIM_STEPS = 6;

type Habits = {
  /** How often the ball drops, from 0 to 1. */
  skill: number;
  /** Between two corrections of the aim. */
  aimMs: number;
};

/** Aims and putts as a person would. */
export function playByItself(robot: Robot, { skill, aimMs }: Habits) {
  const aimFor = aimMs * (0.7 + 0.6 * Math.random());
  const { aim, minForce, maxForce } = robot.bestPutt;
  const isGood = Math.random() < skill;
  const wantedAim = aim + (isGood ? 0 : (Math.random() < 0.5 ? -1 : 1) * (3 + 4 * Math.random()));
  const force = Math.max(MIN_FORCE, Math.round((minForce + maxForce) / 2) - (isGood ? 0 : 4));
  for (let step = 1; step <= AIM_STEPS; step++) {
    robot.timers.after(LOOK_MS + step * aimFor, () => robot.nudge(wantedAim / AIM_STEPS));
  }
  const aimedAfterMs = LOOK_MS + (AIM_STEPS + 1) * aimFor;
  robot.timers.after(aimedAfterMs, () => robot.setForce(force));
  robot.timers.after(aimedAfterMs + LOOK_MS, () => robot.strike(force));
}
