import { isOneOf } from '@kestrelvane/trade_lib';
import type { TappedNotification } from 'react-native';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { openFromOutside } from './openFromOutside';

/**
 * The screens that a push message can't open: they need objects or functions as parameters, but a
 * push message contains only texts.
 */
const excludedRoutes: readonly AppRouterName[] = [
  AppRouterName.UpdateKey,
  AppRouterName.CodeInput,
  AppRouterName.SetPassword,
  AppRouterName.EmailAuthUnBind,
  AppRouterName.SymbolPick,
  AppRouterName.SymbolSearch,
  AppRouterName.AlertExchange,
  AppRouterName.QRScanner,
  AppRouterName.TwapOrderDetail,
  AppRouterName.DcaOrderDetail,
  AppRouterName.MarginSetting,
  AppRouterName.Share,
];

const openRoutes: readonly string[] = Object.values(AppRouterName).filter(
  (name) => !excludedRoutes.includes(name),
);

/**
 * Returns the route parameters in a push message. `screen` may name a tab of the route. `params`
 * and `state` are left out: React Navigation expects objects there, and a text would crash the app.
 */
const readParams = ({ params: _, state: __, ...data }: Record<string, string>) => data;

/** Opens the screen that the server has named in the tapped notification, as `data.page`. */
export function openFromPush(notification: TappedNotification | null | undefined): void {
  const { data = {} } = notification ?? {};
  const { page } = data;
  if (!isOneOf(openRoutes, page) || !navigationRef.isReady()) return;
  openFromOutside(page, readParams(data));
}
