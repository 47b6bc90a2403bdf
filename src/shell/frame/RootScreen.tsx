import { useEffect } from 'react';
import { NavigationService } from '@/domain/NavigationService';
import { type DeepLinkObj, useCommonRootContext } from '../CommonRootContext';
import { AuthLoading } from '../startup/AuthLoading';
import { hideSplashScreen } from '../startup/startServices';
import { AppNavigator } from './AppNavigator';

/** These lie above the home screen, so that Back leads there. The app starts on the others. */
function openAbove(link: DeepLinkObj) {
  switch (link.screen) {
    case 'CourseDetail':
    case 'WatchLiveScreen':
    case 'CourseSelect':
    case 'MultiplayerOptionsScreen':
      NavigationService.navigate(link.screen, link.params);
  }
}

export function RootScreen() {
  const { hasAuthDone, deepLinkObj } = useCommonRootContext().navState;
  const target = deepLinkObj?.screen;

  // Not any higher up: a phone draws nothing of this before it has told its insets.
  useEffect(() => {
    void hideSplashScreen();
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a link is followed once, however often it is copied
  useEffect(() => {
    if (hasAuthDone && deepLinkObj) openAbove(deepLinkObj);
  }, [hasAuthDone, target]);

  return hasAuthDone ? <AppNavigator /> : <AuthLoading />;
}
