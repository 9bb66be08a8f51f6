import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';

/**
 * Makes `navigate` return to a screen that is already open, with the new parameters. By default the
 * router would open a second copy on top, even of the tabs.
 */
export const popToOpenScreen = <State extends NavigationState, Action extends NavigationAction>(
  original: Router<State, Action>,
): Partial<Router<State, Action>> => ({
  getStateForAction: (state, action, options) =>
    original.getStateForAction(
      state,
      action.type === 'NAVIGATE'
        ? { ...action, payload: { ...action.payload, pop: true } }
        : action,
      options,
    ),
});
