import type { Observable } from 'rxjs';
import type { LogLevel, PRODUCT_TYPE } from '../enums/hostEnums';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { TradingToken, TradingTokenRequest } from '../keys/TradingToken';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import type { Ticker } from '../pairs/Ticker';

/** Data about the device that every request to the operator's services contains. */
export interface CommonParam {
  device_id: string;
  app_ver: number | string;
  os: string;
  os_api: number | string;
  tz_name: string;
  /** The offset of the device's time zone, in seconds east of UTC. */
  tz_offset: number;
  sys_lang: string;
  sys_region: string;
  app_lang?: string;
  brand: string;
  model: string;
}

/** The addresses of the operator's services, without a trailing "/". */
export interface RunTimeHost {
  commonParam: CommonParam;
  tickerHost: string;
  tickerSocket: string;
  TRADE_HOST: string;
  TRADE_RPC_HOST: string;
  /** If present, signatures of trade calls cover this address instead of `TRADE_RPC_HOST`. */
  TRADE_RPC_SIGN_HOST?: string;
  TRADE_ORDERS: string;
  webSocketHost: string;
  accountWebSocketHost: string;
  CONFIG_HOST: string;
  publicApiHost: string;
  futureApiHost: string;
  manageApiHost: string;
  walletApiHost: string;
  quilmoSpotApiHost: string;
  iconHost: string;
  avatarHost: string;
  /** The address of the earn service, in the editions that have one. */
  FM_HOST?: string;
  /**
   * The address of the service that sends verification codes; absent in editions of the app that
   * don't provide it.
   */
  accountServiceHost?: string;
}

export interface StorageAdapter {
  getItem(key: string): Promise<string | null | undefined>;
  setItem(key: string, value: string): Promise<unknown>;
  removeItem(key: string): Promise<unknown>;
}

/** Services that the app installs for the library. Using an optional one that is missing throws. */
export interface TradeDependency {
  getRunTimeHost(): RunTimeHost;
  /** Emits all tickers, by pair: "BTC/USDT". */
  getTickerWsStream(): Observable<Record<string, Ticker>>;
  /** Emits the account token; "" when nobody is signed in, or when the token can't be loaded. */
  getAccessToken(): Observable<string>;
  /**
   * Like `getAccessToken`, but fails with the reason when the token of a signed-in user can't be
   * loaded. Replaces `rejectedToken`, which a service no longer accepts.
   */
  requireAccessToken?(rejectedToken?: string): Observable<string>;
  isSupportV2?(market: string): boolean;
  /**
   * Emits the trading token of a key. Replaces `rejectedToken`, a trading token that a service no
   * longer accepts.
   */
  getTradingToken(key: TradingTokenRequest, rejectedToken?: string): Observable<TradingToken>;
  getPlatform(): PRODUCT_TYPE;
  getMarketSymbol(market: string): ExchangeSymbol[];
  getMarketSymbolAsync(market: string): Observable<ExchangeSymbol[]>;
  instanceLocalStorage(): StorageAdapter;
  getApiKeyId?(apiKey: string): Observable<string>;
  getApiKeyInfoWithMarket?(market: string): Observable<ApiKeyInfo | null | undefined>;
  /** Emits the operator's public RSA key, as PEM text. */
  getRSAPublicKey?(): Observable<string>;
  getIsChina?(): boolean;
  refreshApiCloudKeyId?(cloudKeyId: string, apiKey: string): Observable<unknown>;
  log?(level: LogLevel, tag: string, message: string): void;
  recordRuntimeStatusEvent?(name: unknown, value: unknown, extra: unknown): void;
  reportSignatureTimeoutData?(data: unknown): void;
  reportKVRequestError?(error: unknown): void;
}
