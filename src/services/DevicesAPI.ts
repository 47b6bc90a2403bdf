import type { DeviceInfo } from '@/domain/records/user';
import { rest } from './rest';

export const DevicesAPI = {
  upsert: (device: DeviceInfo) => rest.repeatable.post<unknown>('/devices', device),
};
