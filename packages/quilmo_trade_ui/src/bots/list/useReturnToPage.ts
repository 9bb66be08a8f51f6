/*
 * Tells a screen, when it regains focus, which screen the user saw last. A blur marks the screen
 * as away and records the visible route, and state events of the root navigator keep that name
 * current until the focus event reports it.
 */
import {
  type NavigationProp,
  type NavigationState,
  type ParamListBase,
  type PartialState,
  useNavigation,
} from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

type Navigation = NavigationProp<ParamListBase>;

const rootOf = (navigation: Navigation): Navigation => {
  const parent = navigation.getParent<Navigation>();
  return parent ? rootOf(parent) : navigation;
};

/** The name of the innermost visible screen. */
const visibleRoute = (
  state: NavigationState | PartialState<NavigationState>,
): string | undefined => {
  // A partial state may lack `index`, and its first route is used then.
  const route = state.routes[state.index ?? 0];
  return route?.state ? visibleRoute(route.state) : route?.name;
};

/**
 * Calls `onReturn` when the user returns to the calling screen, with the name of the previous
 * screen.
 */
export const useReturnToPage = (onReturn: (previousRoute?: string) => void): void => {
  const navigation = useNavigation<Navigation>();
  const reportReturn = useEffectEvent(onReturn);

  useEffect(() => {
    let isAway = false;
    let previousRoute: string | undefined;
    const unsubscribers = [
      navigation.addListener('blur', () => {
        isAway = true;
        previousRoute = visibleRoute(rootOf(navigation).getState());
      }),
      rootOf(navigation).addListener('state', ({ data }) => {
        // Without this check, the state change that brings the user back could record the calling
        // screen itself.
        if (!navigation.isFocused()) previousRoute = visibleRoute(data.state);
      }),
      navigation.addListener('focus', () => {
        // The first focus follows no blur, so it isn't reported as a return.
        if (isAway) reportReturn(previousRoute);
        isAway = false;
      }),
    ];
    return () => {
      for (const unsubscribe of unsubscribers) unsubscribe();
    };
  }, [navigation]);
};
