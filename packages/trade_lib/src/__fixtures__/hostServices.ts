/*
 * Plays the part of the host app for tests. installHostServices registers one set of services on
 * the shared dependency instance, with addresses from runTimeHost and storage from memoryStorage,
 * so it has to run before code that asks that instance for them.
 */
import { of } from 'rxjs';
import { PRODUCT_TYPE } from '../enums/hostEnums';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import type { RunTimeHost, StorageAdapter, TradeDependency } from '../registry/TradeDependency';

export const commonParam = {
  device_id: 'd 1',
  app_ver: 10000,
  os: 'android',
  os_api: 30,
  tz_name: '',
  tz_offset: 0,
  sys_lang: 'en',
  sys_region: 'US',
  brand: 'b',
  model: "7'' Tab",
};

export function runTimeHost(address: string): RunTimeHost {
  return {
    commonParam,
    tickerHost: address,
    tickerSocket: address,
    TRADE_HOST: address,
    TRADE_RPC_HOST: address,
    TRADE_ORDERS: address,
    webSocketHost: address,
    accountWebSocketHost: address,
    CONFIG_HOST: address,
    publicApiHost: address,
    futureApiHost: address,
    manageApiHost: address,
    walletApiHost: address,
    quilmoSpotApiHost: address,
    iconHost: address,
    avatarHost: address,
  };
}

/** A storage in memory that is asynchronous, like that of a device. */
export function memoryStorage(stored = new Map<string, string>()): StorageAdapter {
  return {
    // A missing key gives null rather than undefined, while a stored empty text comes back
    // unchanged.
    getItem: async (key) => stored.get(key) ?? null,
    setItem: async (key, value) => stored.set(key, value),
    removeItem: async (key) => stored.delete(key),
  };
}

/**
 * Gives the library what it normally gets from the app: addresses, tokens and a storage. `slots`
 * replaces some of these services.
 */
export function installHostServices(slots: Partial<TradeDependency> = {}): void {
  // Created once per installation, outside the getter: repeated calls of instanceLocalStorage
  // share it, so what one writes another can read. The next installation starts with an empty one.
  const storage = memoryStorage();
  getTradeDependencyInstance().setTradeDependency({
    getRunTimeHost: () => runTimeHost('http://localhost'),
    // Without values the stream completes at once and delivers no ticker.
    getTickerWsStream: () => of(),
    getAccessToken: () => of('account-token'),
    // The requested key id comes back in the answer: a cloudKeyId of 'k1' gives an apiKeyId of
    // 'k1'.
    getTradingToken: ({ cloudKeyId }) =>
      of({
        apiSecret: '',
        tradingToken: 'trading-token',
        apiKeyId: cloudKeyId,
        awsToken: 'account-token',
        swapApiSecret: '',
        swapToken: 'swap-token',
        tokenExpire: 0,
      }),
    getPlatform: () => PRODUCT_TYPE.KV,
    getMarketSymbol: () => [],
    getMarketSymbolAsync: () => of([]),
    instanceLocalStorage: () => storage,
    ...slots,
  });
}
