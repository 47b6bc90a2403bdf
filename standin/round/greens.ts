import type { HoleMetadataDTO } from '@/domain/records/course';
import type { GreenLayout } from '../hole/HoleView';

export const TEE = { x: 0.5, y: 0.73 };
export const STEEPEST = 0.015;

/** How a hole's green looks. It follows from the hole's id, so it needs no record of its own. */
export function greenOf(hole: HoleMetadataDTO, courseName: string): GreenLayout {
  const seed = Number.parseInt(hole.id.slice(0, 6), 16) || 1;
  const share = (n: number) => ((seed >> (n * 4)) & 15) / 15;
  return {
    holeId: hole.id,
    holeNumber: hole.holeNumber ?? 1,
    courseName,
    tee: TEE,
    cup: { x: 0.38 + 0.24 * share(0), y: 0.24 + 0.16 * share(1) },
    slope: (2 * share(2) - 1) * STEEPEST,
  };
}
