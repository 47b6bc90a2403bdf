import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { ScreenProps } from '@/shell/screens';
import { until } from './until';

const Stack = createStackNavigator<RouteParams>();
const Nothing = () => null;

/** One real screen in a stack with empty ones, to which it can lead. */
export async function openScreen<Name extends keyof RouteParams>(
  name: Name,
  component: ComponentType<ScreenProps<Name>>,
  others: (keyof RouteParams)[],
  initialParams?: Partial<RouteParams[Name]>,
  /** Real ones among the others. */
  components: { [Other in keyof RouteParams]?: ComponentType } = {},
) {
  const navigator = createNavigationContainerRef<RouteParams>();
  render(
    <NavigationContainer ref={navigator}>
      <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
        <Stack.Screen name={name} component={component as ComponentType} initialParams={initialParams} />
        {others.map((other) => (
          <Stack.Screen key={other} name={other} component={components[other] ?? Nothing} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
  // Navigators are ready a moment after they are first drawn.
  await until(() => navigator.isReady(), 'the navigator is ready');
  return {
    here: () => navigator.getCurrentRoute(),
    go: (other: keyof RouteParams) =>
      act(() => navigator.navigate({ name: other, params: undefined } as never)),
    back: () => act(() => navigator.goBack()),
  };
}
