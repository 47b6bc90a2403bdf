import { rest } from './rest';

export const HealthCheckAPI = {
  /** "Healthy" while the backend is up. */
  get: () => rest.get<unknown>('/healthcheck', { open: true }),
};
