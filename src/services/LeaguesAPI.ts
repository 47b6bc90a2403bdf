import type { League } from '@/domain/records/league';
import { rest } from './rest';

export const LeaguesAPI = { getOrderedLeagues: () => rest.list<League>('/leagues/ordered-leagues') };
