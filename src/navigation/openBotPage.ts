import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { AppRouterName, MainRouterName, TradeRouterName } from './routeNames';

/** Returns from any screen to the tab with the user's bots. */
export const openBotPage = (navigation: Pick<NavigationProp<ParamListBase>, 'navigate'>): void =>
  navigation.navigate(AppRouterName.Main, {
    screen: MainRouterName.Trade,
    params: { screen: TradeRouterName.Bot },
  });
