import type { AppConfig } from '@/domain/records/appConfig';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const AppConfigAPI = {
  getByVersion: (version: string) =>
    rest.get<AppConfig>(`/app-configs?version=${encodeURIString(version)}`, { open: true }),
};
