/*
 * Gives the adapters libraries whose functions all throw and checks that calls neither throw
 * through to the app nor pass unnoticed.
 */
import { NativeModules } from 'react-native';

function mockBroken() {
  // Reading a property still works; only calling it throws.
  const get = (_library: object, name: string | symbol) => () => {
    throw new Error(`${String(name)} has no native half`);
  };
  return new Proxy({}, { get });
}
jest.mock('@bugsnag/react-native', () => mockBroken());
jest.mock('@react-native-firebase/analytics', () => mockBroken());
jest.mock('@react-native-firebase/messaging', () => mockBroken());
jest.mock('clevertap-react-native', () => mockBroken());
// `AdjustConfig` stays a real class because `start` constructs one before it reaches `Adjust`.
jest.mock('react-native-adjust', () => ({ Adjust: mockBroken(), AdjustConfig: class {} }));
jest.mock('./buildSettings', () => ({
  buildSettings: {
    firebase: true,
    adjustAndroidToken: 'a',
    adjustIosToken: 'a',
    cleverTapAccountId: 'a',
    bugsnagApiKey: 'a',
  },
}));
// Must be set before the test loads the advertisements, which look for it at import.
NativeModules.Yodo1MASAds = mockBroken();

test.each(['advertisements', 'analytics', 'attribution', 'crashReports', 'engagement', 'push'])(
  'whatever %s throws, the app goes on',
  async (name) => {
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    // The `.ts` ending picks the phone's variant. A direct throw would escape the loop's `catch`
    // and fail the test.
    const service: Record<string, (...args: unknown[]) => unknown> = jest.requireActual(`./${name}.ts`)[name];
    // Promises may reject: those who ask for them expect it.
    for (const call of Object.values(service)) await Promise.resolve(call({}, {})).catch(() => {});
    expect(console.warn).toHaveBeenCalled();
  },
);
