import type { PushTokenDTO } from '@/domain/records/user';
import { rest } from './rest';

export const PushTokenAPI = {
  upsert: (pushToken: PushTokenDTO) => rest.repeatable.post<unknown>('/pushtokens', pushToken),
};
