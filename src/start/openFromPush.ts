import type { TappedNotification } from 'react-native';
import { isOneOf } from '../device/storedValue';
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

/** Opens the screen that a tapped notification names. */
export function openFromPush(notification: TappedNotification | null | undefined): void {
  const page = notification?.data?.page;
  if (!isOneOf(openRoutes, page) || !navigationRef.isReady()) return;
  navigationRef.navigate(page, notification?.data);
}
