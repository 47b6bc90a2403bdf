import { useEffect } from 'react';
import { NavigationService } from '@/domain/NavigationService';
import { AppNavigator } from './AppNavigator';
import { AuthLoading } from './AuthLoading';
import { type DeepLinkObj, useCommonRootContext } from './CommonRootContext';

/** Screens that lie above a tab's first one, so that Back leads there. The others are where the app starts. */
function openAbove(link: DeepLinkObj) {
  switch (link.screen) {
    case 'CourseDetail':
    case 'WatchLiveScreen':
    case 'CourseSelect':
      NavigationService.navigate(link.screen, link.params);
      break;
    case 'MultiplayerOptionsScreen':
      NavigationService.reset({
        index: 1,
        routes: [
          { name: 'HomeTabScreen', params: { screen: 'Home', params: { screen: 'PlayTab' } } },
          { name: link.screen, params: link.params },
        ],
      });
  }
}

export function RootScreen() {
  const { hasAuthDone, deepLinkObj } = useCommonRootContext().navState;
  const target = deepLinkObj?.screen;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a link is followed once, however often it is copied
  useEffect(() => {
    if (hasAuthDone && deepLinkObj) openAbove(deepLinkObj);
  }, [hasAuthDone, target]);

  return hasAuthDone ? <AppNavigator /> : <AuthLoading />;
}
