import type { DeviceInfo } from '@/domain/records/user';
import { rest } from './rest';

export const DevicesAPI = {
  upsert: (device: DeviceInfo) => rest.post<unknown>('/devices', device),
};
