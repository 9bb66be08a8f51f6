import type { TappedNotification } from 'react-native';
import { isOneOf, isRecord } from '../device/storedValue';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';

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
];

const openRoutes: readonly string[] = Object.values(AppRouterName).filter(
  (name) => !closedToMessages.includes(name),
);

/**
 * `screen` and `params` may name a tab of the route. The navigation takes them on trust, as it does
 * with a whole `state`: a text where it expects a record would end the app.
 */
function readParams({ state: _, params, ...data }: Record<string, unknown>): object {
  return isRecord(params) ? { ...data, params: readParams(params) } : data;
}

/** Opens the screen that a tapped notification names. */
export function openFromPush(notification: TappedNotification | null | undefined): void {
  const { data = {} } = notification ?? {};
  const { page } = data;
  if (!isOneOf(openRoutes, page) || !navigationRef.isReady()) return;
  navigationRef.navigate(page, readParams(data));
}
