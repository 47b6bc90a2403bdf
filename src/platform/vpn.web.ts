import type { Vpn } from './vpn';

// A browser does not know.
export const vpn: Vpn = { onChange: () => () => {} };
