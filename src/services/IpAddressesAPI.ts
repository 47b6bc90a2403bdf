import { rest } from './rest';
import { StorageHelper } from './storage';

export const IpAddressesAPI = {
  /** The caller's address as the backend sees it. */
  get: () =>
    rest.get<{ ip?: string } | null>('/ip-addresses', {
      timeoutMs: 2000,
      // Asked while signing in. An old token must do: renewing it would sign in a second time.
      open: true,
      headers: { Authorization: `Bearer ${StorageHelper.getToken() ?? null}` },
    }),
};
