/*
 * Tests the hooks that follow the app's state, and the one that merges the app configuration. A
 * simulated device reports the states, and the app's default store supplies the server's settings.
 * Callbacks leave texts in a list, so the tests can compare both their order and their number.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render, renderHook } from '@testing-library/react-native';
import { Text } from 'react-native';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { appConfigAtom } from './atoms/app';
import { appStore } from './atoms/appStore';
import { useAppConfig } from './useAppConfig';
import { useAppState, useFocusedAppState } from './useAppState';

/**
 * Each state gets its own `act`, so that React has settled one before the next arrives.
 */
const report = (...states: Parameters<typeof simulatedDevice.appState>[0][]) => {
  for (const state of states) act(() => simulatedDevice.appState(state));
};

// The simulated device outlasts a test, and the second one ends in the background.
beforeEach(() => report('active'));

test('two steps to the background count twice, the way back once', () => {
  const calls: string[] = [];
  const { result } = renderHook(() =>
    useAppState(
      () => calls.push('foreground'),
      () => calls.push('background'),
    ),
  );
  // Both steps away from "active" count as background; on the way back "inactive" calls nothing
  // and only "active" calls foreground.
  report('inactive', 'background');
  expect(result.current).toBe('background');
  report('inactive', 'active');
  expect(calls).toEqual(['background', 'background', 'foreground']);
});

const heard: string[] = [];
let renders = 0;
function Countdown() {
  renders += 1;
  // Keeps the number of the render that made the callbacks, so the texts in `heard` tell old
  // callbacks from new ones.
  const own = renders;
  useFocusedAppState(
    () => heard.push(`foreground ${own}`),
    () => heard.push(`background ${own}`),
  );
  return null;
}
const Stack = createStackNavigator();

test('a covered screen hears nothing, and keeps its first callbacks', () => {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Countdown" component={Countdown} />
        <Stack.Screen name="Cover" component={Text} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  report('background', 'active');
  expect(heard).toEqual(['background 1', 'foreground 1']);
  act(() => navigation.navigate('Cover'));
  report('background', 'active');
  // The screen under the cover is still mounted, yet the two new reports add nothing to the two
  // texts from before.
  expect(heard).toHaveLength(2);
  act(() => navigation.goBack());
  report('background');
  // The 1 after the return shows that the callbacks of the first render are still the ones called.
  expect(heard).toEqual(['background 1', 'foreground 1', 'background 1']);
});

test("the server's network settings lie over the built-in ones, value by value", () => {
  const { result } = renderHook(useAppConfig);
  expect(result.current.appNetworkToolConfig.frameRateBenchmarks).toEqual({
    lowQuality: 20,
    goodQuality: 25,
  });
  act(() =>
    appStore.set(appConfigAtom, {
      appNetworkToolConfig: { rttBenchmarks: { lowQuality: 500 }, updateFrequencyMs: 0 },
    }),
  );
  // Only the low round-trip value came from the server; 150 and 4 are built in, and the server's 0
  // stands instead of counting as missing.
  expect(result.current.appNetworkToolConfig).toMatchObject({
    rttBenchmarks: { lowQuality: 500, goodQuality: 150 },
    updateFrequencyMs: 0,
    windowCollectionLength: 4,
  });
});
