import { AppPlatformLocal } from '@/domain/LocalEnums';
import { device } from '@/platform/device';

/** The code that names this phone's shop to the backend, in paths, transactions, events and hub calls alike. */
export const storePlatform = () => (device.os === 'ios' ? AppPlatformLocal.iOS : AppPlatformLocal.Android);
