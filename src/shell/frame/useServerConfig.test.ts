import { act, renderHook } from '@testing-library/react-native';
import { iceServersAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { EndpointConfig } from '@/domain/EndpointConfig';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { useServerConfig } from './useServerConfig';

test('a configuration counts for an hour, a failure for nothing', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  simulatedDevice.set({ appVersion: '2.8' });
  const answers = [
    new Response('', { status: 500 }),
    new Response(JSON.stringify({ forceUpdateMinVersion: '2.8.0', iceServers: [{ url: 'stun:x' }] })),
    new Response('{}'),
  ];
  const ask = jest.fn(async () => answers.shift() ?? Response.error());
  globalThis.fetch = ask;

  const { result } = renderHook(useServerConfig);
  const checkAt = async (time: number) => {
    now.mockReturnValue(time);
    await act(() => result.current.checkAppConfig());
    return ask.mock.calls.length;
  };
  expect(await checkAt(0)).toBe(1);
  expect(await checkAt(1)).toBe(2);
  expect(result.current.isUpdateForced).toBe(true);
  expect(appStore.get(iceServersAtom)).toEqual([{ url: 'stun:x' }]);

  expect(await checkAt(3_600_000)).toBe(2);
  expect(await checkAt(3_600_001)).toBe(3);
  expect(result.current.isUpdateForced).toBe(true);
  expect(appStore.get(iceServersAtom)).toEqual(EndpointConfig.ICE_SERVERS);
});
