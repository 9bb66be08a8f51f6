import type { Observable } from 'rxjs';
import type { LogLevel, PRODUCT_TYPE } from '../enums/hostEnums';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { TradingToken, TradingTokenRequest } from '../keys/TradingToken';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import type { Ticker } from '../pairs/Ticker';

/** What every request to the operator's services tells about the device. */
export interface CommonParam {
  device_id: string;
  app_ver: number | string;
  os: string;
  os_api: number | string;
  tz_name: string;
  /** Seconds east of UTC. */
  tz_offset: number;
  sys_lang: string;
  sys_region: string;
  app_lang?: string;
  brand: string;
  model: string;
}

/** The services' addresses, without a trailing "/". */
export interface RunTimeHost {
  commonParam: CommonParam;
  tickerHost: string;
  tickerSocket: string;
  TRADE_HOST: string;
  TRADE_RPC_HOST: string;
  /** Signed trade calls go here instead, where an edition has it. */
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
  /** The earn service, in the editions that have one. */
  FM_HOST?: string;
  /** Where codes are asked for, in the editions that leave this to the libraries. */
  accountServiceHost?: string;
  /** The operator's hosts that the library itself never calls: account, push, ranks and others. */
  otherHosts?: string[];
}

/** Key-value storage of the host. */
export interface StorageAdapter {
  getItem(key: string): Promise<string | null | undefined>;
  setItem(key: string, value: string): Promise<unknown>;
  removeItem(key: string): Promise<unknown>;
}

/** What the host puts at the library's disposal. Slots that are left out fail when asked for. */
export interface TradeDependency {
  getRunTimeHost(): RunTimeHost;
  /** Tickers by pair, "BTC/USDT". */
  getTickerWsStream(): Observable<Record<string, Ticker>>;
  /** Empty when nobody is signed in, or when no token can be had. */
  getAccessToken(): Observable<string>;
  /**
   * The same, but where there is a user and no token to be had it fails with the reason. `refused`
   * is a token that a service takes no longer; another one comes in its place.
   */
  requireAccessToken?(rejectedToken?: string): Observable<string>;
  isSupportV2?(market: string): boolean;
  /** `refused` is a trading token that a service takes no longer; another one comes in its place. */
  getTradingToken(key: TradingTokenRequest, rejectedToken?: string): Observable<TradingToken>;
  getPlatform(): PRODUCT_TYPE;
  getMarketSymbol(market: string): ExchangeSymbol[];
  getMarketSymbolAsync(market: string): Observable<ExchangeSymbol[]>;
  instanceLocalStorage(): StorageAdapter;
  /** The vault's id of a key. */
  getApiKeyId?(apiKey: string): Observable<string>;
  getApiKeyInfoWithMarket?(market: string): Observable<ApiKeyInfo | null | undefined>;
  /** PEM text. */
  getRSAPublicKey?(): Observable<string>;
  getIsChina?(): boolean;
  refreshApiCloudKeyId?(cloudKeyId: string, apiKey: string): Observable<unknown>;
  log?(level: LogLevel, tag: string, message: string): void;
  recordRuntimeStatusEvent?(name: unknown, value: unknown, extra: unknown): void;
  reportSignatureTimeoutData?(data: unknown): void;
  reportKVRequestError?(error: unknown): void;
}
