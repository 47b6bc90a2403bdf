import type { AppPlatformLocal } from '@/domain/LocalEnums';
import { rest } from './rest';

export type IncomingAnalyticsEventDTO = {
  eventName: string;
  payload: Readonly<Record<string, unknown>>;
  gaUserProperties: Readonly<Record<string, unknown>>;
  appPlatform: AppPlatformLocal;
  gaInstanceId?: string;
  idfa?: string;
  aaid?: string;
  adjustDeviceId?: string;
};

export const AnalyticsAPI = {
  track: (event: IncomingAnalyticsEventDTO) =>
    rest.once.post<unknown>('/analytics/track', event, { timeoutMs: 3500 }),
};
