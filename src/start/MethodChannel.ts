import { loadKeyResolver } from '@kestrelvane/trade_lib';
import { NativeModules } from 'react-native';
import { concatMap, from } from 'rxjs';
import { AccountManager } from '../account/AccountManager';
import { onNativeEvent } from '../device/nativeEvents';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { getStore } from '../store/dispatch';

const { NativeUtils } = NativeModules;

const accountInfo = () => getStore().getState().accountInfo;

/**
 * The handlers of the native part's calls, by method name. Each handler answers the call with the
 * given id.
 */
const methods = new Map<string, (id: string) => void>([
  [
    'getUserInfo',
    (id) => {
      const account = accountInfo();
      const [first] = account.accounts ?? [];
      NativeUtils.methodSuccess(id, first ? { ...account, id: first.account } : { ...account });
    },
  ],
  ['getAccountInfo', (id) => NativeUtils.methodSuccess(id, { ...accountInfo() })],
  [
    'getAccessToken',
    (id) => {
      AccountManager.shared
        .getAccessToken()
        .subscribe((data) => NativeUtils.methodSuccess(id, { data }));
    },
  ],
  [
    'getAllKeyID',
    (id) => {
      from(loadKeyResolver())
        .pipe(concatMap((resolver) => resolver.getAllCloudApiKeyInfo()))
        .subscribe({
          next: (data) => NativeUtils.methodSuccess(id, { data }),
          error: () => NativeUtils.methodNotImplemented(id),
        });
    },
  ],
  ['updateFirebaseToken', (id) => NativeUtils.methodSuccess(id, {})],
  [
    'scanQrCode',
    // Only opens the scanner page, which answers the call when it has read a code.
    (id) => {
      if (navigationRef.isReady()) {
        navigationRef.navigate(AppRouterName.QRScanner, { nativeCallId: id });
      }
    },
  ],
]);

/** Answers the calls of the app's native part. */
export const MethodChannel = {
  init(): void {
    onNativeEvent('event_method_channel', ({ id, method }) => {
      const handler = methods.get(method);
      if (handler) handler(id);
      else NativeUtils.methodNotImplemented(id);
    });
  },
};
