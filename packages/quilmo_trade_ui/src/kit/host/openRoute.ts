import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { hasRoute } from './hasRoute';

/** Opens a screen of the host app. Does nothing if the host app has no such screen. */
export const openRoute = (
  navigation: NavigationProp<ParamListBase>,
  name: string,
  params?: object,
): void => {
  if (hasRoute(navigation, name)) navigation.navigate(name, params);
};
