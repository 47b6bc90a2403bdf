import type { HoleMetadataDTO } from '@/domain/records/course';
import type { Backend } from '../Backend';
import { holesOf } from '../world/World';

const GREENS = 2;

/** The quietest open greens with enough holes. */
function openGreens({ world, rounds }: Backend, holesEach: number) {
  return Object.values(world.courses)
    .filter(({ isLocked, isMaintenanceMode, minimumLevelRequired, hasLiveHost, id }) => {
      const isOpen = !isLocked && !isMaintenanceMode && !minimumLevelRequired && !hasLiveHost;
      return isOpen && holesOf(world, id).length >= holesEach;
    })
    .map((course) => ({ course, queued: rounds.queueLength(course.id) }))
    .sort((a, b) => a.queued - b.queued)
    .slice(0, GREENS)
    .map(({ course }) => course);
}

export const hasOpenGreens = (backend: Backend) => openGreens(backend, 1).length > 0;

/** A match is played on two greens, its holes counted anew. Whoever leaves it at a robot loses the fee. */
export function chooseHoles(backend: Backend, holeCount: number): HoleMetadataDTO[] {
  const holesEach = Math.ceil(holeCount / GREENS);
  return openGreens(backend, holesEach)
    .flatMap(({ id }) => holesOf(backend.world, id).slice(0, holesEach))
    .map((hole, i) => ({ ...hole, holeNumber: i + 1, isRefundableBeforePutt: false }));
}
