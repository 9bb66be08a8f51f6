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

/** The innermost screen that is shown. */
const shownRoute = (state: NavigationState | PartialState<NavigationState>): string | undefined => {
  const route = state.routes[state.index ?? 0];
  return route?.state ? shownRoute(route.state) : route?.name;
};

/** Runs when the calling screen comes to the front again, with the name of the screen before. */
export const useReturnToPage = (onReturn: (previousRoute?: string) => void): void => {
  const navigation = useNavigation<Navigation>();
  const reportReturn = useEffectEvent(onReturn);

  useEffect(() => {
    let isAway = false;
    let previousRoute: string | undefined;
    const stops = [
      navigation.addListener('blur', () => {
        isAway = true;
        previousRoute = shownRoute(rootOf(navigation).getState());
      }),
      rootOf(navigation).addListener('state', ({ data }) => {
        if (!navigation.isFocused()) previousRoute = shownRoute(data.state);
      }),
      navigation.addListener('focus', () => {
        if (isAway) reportReturn(previousRoute);
        isAway = false;
      }),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [navigation]);
};
