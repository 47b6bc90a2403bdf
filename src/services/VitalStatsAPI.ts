import type { VitalStats } from '@/domain/records/appConfig';
import { rest } from './rest';

export const VitalStatsAPI = { get: () => rest.get<VitalStats>('/vitalstats', { open: true }) };
