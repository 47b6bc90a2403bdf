import { device } from './device';
import { simulatedDevice } from './simulatedDevice';

const mockPhone = { isAwake: false, tags: new Set() };
jest.mock('expo-keep-awake', () => ({
  /** A phone listens only to the first tag that comes, and to the last that goes. */
  async activateKeepAwakeAsync(tag = 'default') {
    if (mockPhone.tags.size === 0) mockPhone.isAwake = true;
    mockPhone.tags.add(tag);
  },
  async deactivateKeepAwake(tag = 'default') {
    mockPhone.tags.delete(tag);
    if (mockPhone.tags.size === 0) mockPhone.isAwake = false;
  },
}));
const { keepAwake } = jest.requireActual<typeof import('./keepAwake')>('./keepAwake');

test('an iPhone stays awake after a stream has ended, until the last holder releases it', () => {
  jest.useFakeTimers();
  simulatedDevice.set({ os: 'ios' });
  expect(device.os).toBe('ios');
  const [watching, playing] = [keepAwake.hold(), keepAwake.hold()];
  watching();
  mockPhone.isAwake = false; // as the stream's player does at its end
  jest.advanceTimersByTime(10_000);
  expect(mockPhone.isAwake).toBe(true);

  playing();
  jest.advanceTimersByTime(10_000);
  expect(mockPhone.isAwake).toBe(false);
});
