/*
 * Answers small calls about the app as a whole, from the world's settings and texts or with fixed
 * values.
 */
import { isRecord } from '../server/input';
import { open, Reply, type Routes } from '../server/router';

export const statusRoutes: Routes = {
  'GET /healthcheck': open(() => new Reply(200, 'Healthy', { 'Content-Type': 'text/plain' })),
  'GET /vitalstats': open(({ backend }) => backend.world.vitalStats),
  'GET /app-configs': open(({ backend, query }) => {
    const config: Record<string, unknown> = backend.world.appConfig;
    const ofVersion = config[query.get('version') ?? ''];
    // The version's section lies over the general values: with { a: 1, '2': { a: 5 } }, version 2
    // gets a = 5, and version 3, having no section, gets a = 1.
    return isRecord(ofVersion) ? { ...config, ...ofVersion } : config;
  }),
  'GET /server-text/app-version': ({ backend, query, userId }) => {
    const { texts } = backend.world;
    const language = query.get('languageCode') || backend.world.users[userId]?.languageCode || 'en';
    // The fallback to English swaps the whole table, not single missing keys.
    return Object.entries(texts[language] ?? texts.en ?? {}).map(([key, value]) => ({ key, value }));
  },
  // A new device asks before it has an account.
  'GET /ip-addresses': open(() => ({ ip: '127.0.0.1' })),
  'POST /analytics/track': () => {},
  'GET /serverconfig/reserve-que-pos': () => 3,
};
