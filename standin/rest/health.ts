/*
 * Answers the health check with plain text and status 200.
 */
import { Reply, type Routes } from '../server/router';

export const healthRoutes: Routes = {
  'GET /healthcheck': () => new Reply(200, 'Healthy', { 'Content-Type': 'text/plain' }),
};
