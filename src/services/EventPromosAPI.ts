import type { EventPromo } from '@/domain/records/reward';
import { rest } from './rest';

export const EventPromosAPI = { getActive: () => rest.list<EventPromo>('/event-promos/active') };
