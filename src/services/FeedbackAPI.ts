import type { FeedbackDTO } from '@/domain/records/round';
import { rest } from './rest';

export const FeedbackAPI = { add: (body: FeedbackDTO) => rest.once.post<unknown>('/feedback', body) };
