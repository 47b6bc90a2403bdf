/*
 * Fills the line at a robot with a simulated player, who plays one hole by himself and leaves the
 * desk. No round is opened and no result recorded for him.
 */
import type { Backend } from '../Backend';
import { playerIds } from '../world/players';
import { holesOf } from '../world/World';
import { playByItself } from './playByItself';
import { QUICK_MS, type Robot } from './Robot';
import type { Party, RobotDesk } from './RobotDesk';

/** One of the simulated crowd, who plays a single hole. */
export class Stranger implements Party {
  constructor(
    private readonly backend: Backend,
    private readonly desk: RobotDesk,
    private readonly number: number,
  ) {}

  play(robot: Robot) {
    const holes = holesOf(this.backend.world, robot.courseId);
    // The number picks hole and player by remainder: number 7 on three holes takes index 1. With
    // no holes the index is NaN, `hole` is undefined and he leaves at once.
    const hole = holes[this.number % holes.length];
    // Only players who are away are borrowed. If none is, the id is empty.
    const free = playerIds.filter((id) => this.backend.isAway(id));
    const userId = free[this.number % free.length] ?? '';
    const leave = () => this.desk.leave(this);
    if (!hole) return leave();
    robot.serve({
      userId,
      roundId: '',
      hole,
      isQuick: true,
      isPresent: () => true,
      missed: leave,
      // No client is there to start the clock, so it is started here before the putt is planned.
      ready: () => {
        robot.startClock();
        playByItself(robot, this.backend.world, userId);
      },
      decided: () => {},
      done: () => robot.timers.after(QUICK_MS, leave),
    });
  }
}
