import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type Router,
} from '@react-navigation/native';
import { TAB_SCREENS } from '@/domain/NavScreenKeys';

const tabOf = (screen: string) =>
  Object.entries(TAB_SCREENS).find(([, screens]) => (screens as readonly string[]).includes(screen))?.[0];

/**
 * A tab that was never shown has no stack yet which could open one of its screens. So the tabs open it there, above
 * the stack's first screen.
 */
export const openInItsTab = <State extends NavigationState, Action extends NavigationAction>({
  getStateForAction,
}: Router<State, Action>): Partial<Router<State, Action>> => ({
  getStateForAction(state, action, options) {
    const payload = action.payload as { name?: string; params?: object; merge?: boolean } | undefined;
    const { name: screen, params, merge } = payload ?? {};
    const tab = action.type === 'NAVIGATE' && screen ? tabOf(screen) : undefined;
    const isUnopened = state.routes.some((route) => route.name === tab && !route.state);
    if (!tab || !isUnopened) return getStateForAction(state, action, options);
    const open = CommonActions.navigate(tab, { screen, params, merge, initial: false });
    return getStateForAction(state, open as unknown as Action, options);
  },
});
