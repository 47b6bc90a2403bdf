import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext } from 'react';
import { useIsShown } from './useIsShown';

/** Gives a question to ask after an `await`: whether the player is still on this screen, with no other above it. */
export function useIsLookedAt() {
  const navigation = useContext(NavigationContext);
  const isShown = useIsShown();
  return useCallback(() => isShown() && (navigation?.isFocused() ?? true), [isShown, navigation]);
}
