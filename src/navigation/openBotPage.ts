/*
 * Opens the Bot tab from any screen, by naming the target at each level of nested navigators.
 */
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { AppRouterName, MainRouterName, TradeRouterName } from './routeNames';

export const openBotPage = (navigation: Pick<NavigationProp<ParamListBase>, 'navigate'>): void =>
  navigation.navigate(AppRouterName.Main, {
    screen: MainRouterName.Trade,
    params: { screen: TradeRouterName.Bot },
  });
