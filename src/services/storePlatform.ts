import { device } from '@/platform/device';

/** Placeholders: the backend's own codes belong here, or it credits nobody's purchase. */
const shops = { ios: 1, android: 2 } as const;

/** The code that names this phone's shop to the backend, in paths, transactions and hub calls alike. */
export const storePlatform = () => shops[device.os];
