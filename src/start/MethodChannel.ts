/*
 * Answers calls that arrive as native events, each with a call id and a method name. The name is
 * looked up among the methods here, and the one found replies through NativeUtils with the same
 * id, at once or when its data has arrived. Calls are answered only after init has registered the
 * listener.
 */
import { loadKeyResolver } from '@kestrelvane/trade_lib';
import { NativeModules } from 'react-native';
import { concatMap, from } from 'rxjs';
import { AccountManager } from '../account/AccountManager';
import { onNativeEvent } from '../device/nativeEvents';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { getStore } from '../store/dispatch';

const { NativeUtils } = NativeModules;

/**
 * Reads the store anew for each call, so a reply holds the account as it is at that moment.
 */
const accountInfo = () => getStore().getState().accountInfo;

/** The methods that the native part calls. Each answers the call with the given id. */
const methods = {
  getUserInfo(callId: string) {
    const account = accountInfo();
    const [first] = account.accounts ?? [];
    // The id comes after the spread, so the first account's value replaces an id that the state
    // may hold.
    NativeUtils.methodSuccess(callId, first ? { ...account, id: first.account } : { ...account });
  },

  getAccountInfo(callId: string) {
    NativeUtils.methodSuccess(callId, { ...accountInfo() });
  },

  getAccessToken(callId: string) {
    AccountManager.shared
      .getAccessToken()
      .subscribe((data) => NativeUtils.methodSuccess(callId, { data }));
  },

  getAllKeyID(callId: string) {
    from(loadKeyResolver())
      .pipe(concatMap((resolver) => resolver.getAllCloudApiKeyInfo()))
      .subscribe({
        // A resolver that fails to load ends in the error branch too, so the native side still
        // gets a reply.
        next: (data) => NativeUtils.methodSuccess(callId, { data }),
        error: () => NativeUtils.methodNotImplemented(callId),
      });
  },

  updateFirebaseToken(callId: string) {
    NativeUtils.methodSuccess(callId, {});
  },

  /** Only opens the scanner page, which answers the call when it has read a code. */
  scanQrCode(callId: string) {
    if (navigationRef.isReady()) {
      navigationRef.navigate(AppRouterName.QRScanner, { nativeCallId: callId });
    }
  },
};

/**
 * A Map finds just the names listed above; on a plain object, a name like "toString" would find an
 * inherited function.
 */
const methodsByName = new Map<string, (callId: string) => void>(Object.entries(methods));

/** Answers the calls of the app's native part. */
export const MethodChannel = {
  init(): void {
    onNativeEvent('event_method_channel', ({ id, method }) => {
      const answer = methodsByName.get(method);
      if (answer) answer(id);
      else NativeUtils.methodNotImplemented(id);
    });
  },
};
