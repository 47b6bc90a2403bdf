import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const MediaProvidersAPI = {
  /** Whoever serves a video channel; the status codes have no meaning here. */
  get: (channel: string) =>
    rest.get<{ status?: number | null } | null>(`/mediaproviders/${encodeURIString(channel)}`),
};
