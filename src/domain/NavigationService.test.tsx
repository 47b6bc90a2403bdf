/*
 * Drives NavigationService through one app life with real navigators: no container, a container
 * without navigators, signed in, in a game, unmounted. The steps share the service's single state
 * and build on each other, so their order matters.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render, screen } from '@testing-library/react-native';
import { type ReactNode, useEffect } from 'react';
import { Text } from 'react-native';
import { NavigationService } from './NavigationService';
import { NavScreenKeys } from './NavScreenKeys';

const Root = createStackNavigator();
const Play = createStackNavigator();
const ScreenName = () => <Text>{NavigationService.getCurrentRoute()}</Text>;
const PlayTab = () => (
  <Play.Navigator>
    <Play.Screen name={NavScreenKeys.ModeSelectScreen} component={ScreenName} />
    <Play.Screen name={NavScreenKeys.CourseSelect} component={ScreenName} />
  </Play.Navigator>
);

/** Follows a link as soon as the navigators are there, in the same commit. */
function SignedIn() {
  // React runs effects of children before those of their parents, so the navigators below have run
  // theirs when this one navigates.
  useEffect(() => {
    NavigationService.navigate(NavScreenKeys.CourseSelect, { courseTabId: 'daily' });
  }, []);
  return (
    <Root.Navigator>
      <Root.Screen name={NavScreenKeys.PlayTab} component={PlayTab} />
      <Root.Screen name={NavScreenKeys.GameScreenV3} component={ScreenName} />
    </Root.Navigator>
  );
}
const container = (content: ReactNode) => (
  <NavigationContainer ref={NavigationService.setTopLevelNavigator}>{content}</NavigationContainer>
);

test('is ready for the link that started the app, and leaves no way back from a game', () => {
  expect(NavigationService.navigate(NavScreenKeys.CourseSelect)).toBe(false);
  const view = render(container(<Text>signing in</Text>));
  expect(NavigationService.isReady()).toBe(false);
  view.rerender(container(<SignedIn />));
  expect(NavigationService.getCurrentRoute()).toBe(NavScreenKeys.CourseSelect);

  // popToTop reports success yet the route stays the same: the linked screen is expected to be the
  // bottom of its stack, without ModeSelectScreen beneath it.
  act(() => {
    expect(NavigationService.popToTop()).toBe(true);
  });
  expect(NavigationService.getCurrentRoute()).toBe(NavScreenKeys.CourseSelect);

  act(() =>
    NavigationService.navigateToGameScreen({
      roundAggregate: { id: 'r' },
      courses: [],
      isResumingRound: false,
      matchHoleMetaData: [],
    }),
  );
  expect(NavigationService.getCurrentRoute()).toBe(NavScreenKeys.GameScreenV3);
  // The course list must be gone from the rendered tree, not just covered by the game.
  expect(screen.queryByText(NavScreenKeys.CourseSelect)).toBeNull();

  // Unmounting detaches the container's ref, after which the service must not claim to be ready.
  view.unmount();
  expect(NavigationService.isReady()).toBe(false);
});
