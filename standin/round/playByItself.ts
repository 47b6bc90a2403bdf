import { MIN_FORCE, type Robot } from './Robot';

const LOOK_MS = 700;
const AIM_MS = 250;
const AIM_STEPS = 6;

/** Aims and putts as a person would, in a few seconds. `skill` is how often the ball drops. */
export function playByItself(robot: Robot, skill: number) {
  const { aim, minForce, maxForce } = robot.bestPutt;
  const isGood = Math.random() < skill;
  const wantedAim = aim + (isGood ? 0 : (Math.random() < 0.5 ? -1 : 1) * (3 + 4 * Math.random()));
  const force = Math.max(MIN_FORCE, Math.round((minForce + maxForce) / 2) - (isGood ? 0 : 4));
  for (let step = 1; step <= AIM_STEPS; step++) {
    robot.timers.after(LOOK_MS + step * AIM_MS, () => robot.nudge(wantedAim / AIM_STEPS));
  }
  const aimedAfterMs = LOOK_MS + (AIM_STEPS + 1) * AIM_MS;
  robot.timers.after(aimedAfterMs, () => robot.setForce(force));
  robot.timers.after(aimedAfterMs + LOOK_MS, () => robot.strike(force));
}
