import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { hasRoute } from './hasRoute';

/** Opens a screen that is the host app's to have. Where it has none, nothing happens. */
export const openRoute = (
  navigation: NavigationProp<ParamListBase>,
  name: string,
  params?: object,
): void => {
  if (hasRoute(navigation, name)) navigation.navigate(name, params);
};
