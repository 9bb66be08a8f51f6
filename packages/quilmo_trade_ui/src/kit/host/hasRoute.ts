import type { NavigationProp, ParamListBase } from '@react-navigation/native';

type Navigation = Pick<NavigationProp<ParamListBase>, 'getState' | 'getParent'>;

/** Whether the host app has a screen of this name that can be opened from the current screen. */
export const hasRoute = (navigation: Navigation, name: string): boolean => {
  const parent = navigation.getParent<Navigation | undefined>();
  return (
    navigation.getState()?.routeNames.includes(name) === true ||
    (parent !== undefined && hasRoute(parent, name))
  );
};
