import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';

/** Navigating to a screen that is already in the stack goes back to it, instead of opening it once more. */
export const popOnNavigate = <State extends NavigationState, Action extends NavigationAction>({
  getStateForAction,
}: Router<State, Action>): Partial<Router<State, Action>> => ({
  getStateForAction: (state, action, options) =>
    getStateForAction(
      state,
      action.type === 'NAVIGATE' ? { ...action, payload: { ...action.payload, pop: true } } : action,
      options,
    ),
});
