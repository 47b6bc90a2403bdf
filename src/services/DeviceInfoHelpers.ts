import type { DeviceInfo } from '@/domain/records/user';
import { EMPTY_GUID } from '@/domain/utils/validation';
import { device } from '@/platform/device';
import { network } from '@/platform/network';
import { IpAddressesAPI } from './IpAddressesAPI';
import { StorageHelper } from './storage';

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

async function describeDevice(): Promise<Partial<DeviceInfo>> {
  const user = StorageHelper.getUser();
  try {
    const [deviceId, { type, details }] = await Promise.all([device.id(), network.current()]);
    return {
      designName: device.designName,
      apiLevel: device.apiLevel,
      carrier: textOf(details?.carrier),
      name: device.name,
      ipAddress: textOf(details?.ipAddress),
      networkType: type,
      networkDetails: details,
      lastUserId: user?.id ?? EMPTY_GUID,
      deviceId,
      os: device.os,
      osVersion: device.osVersion,
      model: device.model,
      brand: device.brand,
      isEmulator: device.isEmulator,
      applicationVersion: device.appVersion,
      lastUserIsGuest: false, // the backend reads guestUserId instead
      timeZone: device.timeZone,
      countryCode: device.region,
      languageCode: device.locale,
      guestUserId: user?.guest ? user.id : undefined,
    };
  } catch {
    return {};
  }
}

async function findPublicIp() {
  try {
    return (await IpAddressesAPI.get()).data?.ip ?? '';
  } catch {
    return '';
  }
}

export const DeviceInfoHelpers = {
  /** Never rejects: a device that will not describe itself must still be able to sign in. */
  async getDeviceInfo(withPublicIp = false): Promise<DeviceInfo> {
    const [description, publicIpAddress] = await Promise.all([
      describeDevice(),
      withPublicIp ? findPublicIp() : '',
    ]);
    return { ...description, publicIpAddress };
  },
};
