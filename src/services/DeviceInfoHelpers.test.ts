import { DeviceInfoHelpers } from './DeviceInfoHelpers';
import { StorageHelper } from './storage';

const { simulatedDevice } = window;
const fetchMock = jest.fn();

beforeEach(() => {
  simulatedDevice.reset();
  StorageHelper.clearAll();
  globalThis.fetch = fetchMock;
  fetchMock.mockReset().mockRejectedValue(new Error('offline'));
});

test('a new device names no user and makes no request unless its address is wanted', async () => {
  simulatedDevice.set({ os: 'ios', locale: 'fr-CA', region: 'CA', timeZone: 'America/Toronto' });
  simulatedDevice.network({ connected: true, type: 'cellular' });
  expect(await DeviceInfoHelpers.getDeviceInfo()).toMatchObject({
    lastUserId: '00000000-0000-0000-0000-000000000000',
    guestUserId: undefined,
    os: 'ios',
    languageCode: 'fr-CA',
    countryCode: 'CA',
    timeZone: 'America/Toronto',
    networkType: 'cellular',
    publicIpAddress: '',
  });
  expect(fetchMock).not.toHaveBeenCalled();
});

test('a guest is named as such', async () => {
  StorageHelper.setUser({ id: 'ann', guest: true });
  expect(await DeviceInfoHelpers.getDeviceInfo()).toMatchObject({
    lastUserId: 'ann',
    guestUserId: 'ann',
    lastUserIsGuest: false,
  });
});

test('a device that will not answer, without network, still gives a record', async () => {
  simulatedDevice.fail('device.id');
  expect(await DeviceInfoHelpers.getDeviceInfo(true)).toEqual({ publicIpAddress: '' });
});
