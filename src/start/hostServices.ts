import { initLib } from '@kestrelvane/asset_lib';
import {
  getTradeDependencyInstance,
  PRODUCT_TYPE,
  type StorageAdapter,
} from '@kestrelvane/trade_lib';
import { AppState } from 'react-native';
import { merge, NEVER, of } from 'rxjs';
import { AccountManager } from '../account/AccountManager';
import { WebsocketProvider } from '../account/WebsocketProvider';
import { wakeEvents } from '../device/appForeground';
import { buildSettings } from '../device/buildSettings';
import { Config } from '../device/Config';
import { Constants } from '../device/Constants';
import { deadConnections } from '../device/deadConnections';
import { networkRestored } from '../device/networkRestored';
import { keyServices, retrieveKeyApi } from './keyServices';
import { onAppStateChanged } from './onAppStateChanged';
import { getRunTimeHost } from './runTimeHost';

/**
 * Creates the storage of the trade library. It uses the native settings store, where a missing key
 * reads as "".
 */
const createSettingsStorage = (): StorageAdapter => ({
  getItem: (key) => Config.getString(key),
  setItem: (key, value) => Config.setString(key, value),
  removeItem: (key) => Config.setString(key, ''),
});

/** Passes the app's services to the trade library, which can't import the app. */
export function DataProviderConfigure(): void {
  initLib(retrieveKeyApi);
  getTradeDependencyInstance().setTradeDependency({
    ...keyServices,
    getRunTimeHost,
    getPlatform: () => PRODUCT_TYPE.KV,
    getIsChina: () => Constants.isZhCN,
    instanceLocalStorage: createSettingsStorage,
    getAccessToken: () => AccountManager.shared.getAccessToken(),
    requireAccessToken: (refused) => AccountManager.shared.requireAccessToken(refused),
    getRSAPublicKey: () => of(buildSettings.uploadPublicKey),
    // Only other editions of the app provide these services; here they return nothing.
    getTickerWsStream: () => NEVER,
    getApiKeyId: () => of(''),
    refreshApiCloudKeyId: () => of(0),
  });
  AppState.addEventListener('change', onAppStateChanged);
  merge(deadConnections, networkRestored, wakeEvents).subscribe(() =>
    WebsocketProvider.accountWebSocket.reopen(),
  );
}
