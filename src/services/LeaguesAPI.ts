import type { League } from '@/domain/records/multiplayer';
import { rest } from './rest';

export const LeaguesAPI = { getOrderedLeagues: () => rest.get<League[] | null>('/leagues/ordered-leagues') };
