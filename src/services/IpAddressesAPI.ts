import { rest } from './rest';

export const IpAddressesAPI = {
  /** The caller's address as the backend sees it. */
  get: () => rest.get<{ ip?: string } | null>('/ip-addresses', { timeoutMs: 2000 }),
};
