import { loadKeyResolver } from '@kestrelvane/trade_lib';
import { WebsocketProvider } from '../account/WebsocketProvider';
import { LocalStorage } from '../device/LocalStorage';
import { PushAnalyticsUtils } from '../device/PushAnalyticsUtils';
import { Report } from '../device/Report';
import { NOTIFICATION_SETTING_KEY } from '../device/storageKeys';
import { syncLocalFavoriteSymbolToServer } from '../markets/favouriteSymbols';
import type { AppActionType } from '../store/AppAction';
import type { AccountInfo } from '../store/AppStoreState';
import {
  TYPE_ACCOUNT_INIT,
  TYPE_ACCOUNT_SIGN_IN,
  TYPE_ACCOUNT_SIGN_OUT,
  TYPE_ACCOUNT_SIGN_UP,
} from '../store/actionTypes';

const analyticsEvents = new Map<AppActionType, () => void>([
  [TYPE_ACCOUNT_SIGN_IN, Report.login],
  [TYPE_ACCOUNT_SIGN_UP, Report.sign_up],
]);

const changesUser: readonly AppActionType[] = [
  TYPE_ACCOUNT_INIT,
  TYPE_ACCOUNT_SIGN_IN,
  TYPE_ACCOUNT_SIGN_UP,
  TYPE_ACCOUNT_SIGN_OUT,
];

/** Updates the rest of the app after a user has signed in or out. */
export function startAccountEffects(
  type: AppActionType,
  previousUserId: string | undefined,
  account: AccountInfo,
): void {
  if (!changesUser.includes(type)) return;
  const { accountWebSocket } = WebsocketProvider;
  const { userId } = account;
  // Closes the account socket when the user has changed, because it was opened with the previous
  // user's token.
  if (userId !== previousUserId) accountWebSocket.close();
  if (userId) accountWebSocket.open();
  if (userId || previousUserId) {
    // Tells the token manager who is signed in: it must not use the previous user's trading tokens
    // any longer.
    loadKeyResolver()
      .then(({ tradingTokenManager }) => tradingTokenManager.setUser(userId ?? ''))
      .catch(() => {});
  }
  if (type === TYPE_ACCOUNT_SIGN_UP && userId) syncLocalFavoriteSymbolToServer(userId);
  if (type === TYPE_ACCOUNT_SIGN_OUT) LocalStorage.removeItem(NOTIFICATION_SETTING_KEY);
  PushAnalyticsUtils.shared.updateAccountInfo(account).catch(() => {});
  analyticsEvents.get(type)?.();
}
