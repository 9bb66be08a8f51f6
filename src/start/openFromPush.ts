import { isOneOf } from '@kestrelvane/trade_lib';
import type { TappedNotification } from 'react-native';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { openFromOutside } from './openFromOutside';

/** These screens are opened with records or functions, and a message carries texts only. */
const closedToMessages: readonly AppRouterName[] = [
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
  (name) => !closedToMessages.includes(name),
);

/**
 * `screen` may name a tab of the route. What the navigation calls `params` and `state` are records,
 * which it takes on trust: a message's text in their place would end the app.
 */
const readParams = ({ params: _, state: __, ...data }: Record<string, string>) => data;

/** Opens the screen that a tapped notification names. */
export function openFromPush(notification: TappedNotification | null | undefined): void {
  const { data = {} } = notification ?? {};
  const { page } = data;
  if (!isOneOf(openRoutes, page) || !navigationRef.isReady()) return;
  openFromOutside(page, readParams(data));
}
