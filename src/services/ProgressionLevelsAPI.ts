import type { ProgressionLevel } from '@/domain/records/round';
import { rest } from './rest';

export const ProgressionLevelsAPI = {
  /** Both ends included. */
  getProgressionLevelsRange: (start: number, end: number) =>
    rest.list<ProgressionLevel>(`/progression-levels/range?start=${start}&end=${end}`),
};
