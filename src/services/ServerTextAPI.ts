import type { ServerText } from '@/domain/records/appConfig';
import { rest } from './rest';

export const ServerTextAPI = {
  GetServerTextByLanguageCode: (languageCode: string) =>
    rest.list<ServerText | null>(`/server-text/app-version?languageCode=${languageCode}`),
  /** The backend chooses the language. */
  GetServerTextByDeviceLocale: () => rest.list<ServerText | null>('/server-text/app-version'),
};
