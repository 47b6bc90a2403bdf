import type { EventPromo } from '@/domain/records/reward';
import { rest } from './rest';

export const EventPromosAPI = { getActive: () => rest.get<EventPromo[] | null>('/event-promos/active') };
