/** @jest-environment ./standin/test/nodeEnvironment.js */
import { Backend } from '../Backend';
import { makeRateOf } from '../world/careers';
import { playerId } from '../world/players';
import { greenOf } from './greens';
import { playByItself } from './playByItself';
import { bestPutt, rollBall } from './putt';
import type { Robot } from './Robot';

/**
 * Aim is random, so one green needs many putts before the share of holed balls settles.
 */
const PUTTS_PER_GREEN = 40;

test.each(['BirdieBea', 'WindyWedge'] as const)(
  'the ball of %s drops as often as watchers are told, who have time to predict it',
  (name) => {
    const { world } = new Backend('');
    const greens = Object.values(world.holes).map((hole) => greenOf(hole, ''));
    let putts = 0;
    let holed = 0;
    for (const green of greens) {
      const best = bestPutt(green);
      for (let i = 0; i < PUTTS_PER_GREEN; i++) {
        let aim = 0;
        let clockMs = 0;
        const robot = {
          bestPutt: best,
          timers: {
            // Acts at once instead of waiting and keeps the latest delay, so that a whole putt
            // runs without real time passing.
            after(ms: number, act: () => void) {
              clockMs = ms;
              act();
            },
          },
          nudge: (step: number) => {
            // The nudges are parts of the wanted aim and must be summed up from 0.
            aim += step;
          },
          setForce() {},
          strike(force: number) {
            // The delay of the strike itself, which is the time watchers have to predict.
            expect(clockMs).toBeGreaterThan(8_000);
            putts += 1;
            if (rollBall(green, aim, force).outcome === 'holed') holed += 1;
            return true;
          },
        };
        playByItself(robot as unknown as Robot, world, playerId(name));
      }
    }
    // A share of 0.60 against a rate of 0.67 passes, one of 0.58 does not.
    expect(Math.abs(holed / putts - makeRateOf(world, playerId(name)))).toBeLessThan(0.08);
  },
);
