import type { NavigationState, PartialState } from '@react-navigation/native';

type State = NavigationState | PartialState<NavigationState>;

/** The names of the focused routes, from the stack down to the deepest tab. */
export const getRoutePath = (state: State | undefined): string[] => {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return route ? [route.name, ...getRoutePath(route.state)] : [];
};
