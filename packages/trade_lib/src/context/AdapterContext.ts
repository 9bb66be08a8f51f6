import type { Observable, Subject } from 'rxjs';
import type { BalanceItem, FullBalance } from '../balances/FullBalance';
import type { MarketOrderSupportDesc } from '../exchanges/marketOrderSupportDesc';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import type { MarketRecord } from '../pairs/marketRecord';
import type { Ticker } from '../pairs/Ticker';
import type { KeyResolver } from '../signing/KeyResolver';

/** The state that all operations on a key share. */
export interface AdapterState {
  readonly apiKey: ApiKeyInfo;
  /** The capabilities of the key's exchange. */
  readonly tradeExchangeInfo: MarketOrderSupportDesc;
  readonly keyResolver: KeyResolver;
  /**
   * Emits when a screen asks for the open orders to be loaded at once. Nothing subscribes to it at
   * present, so the orders still arrive with the next poll.
   */
  readonly refreshRightNow: Subject<boolean>;
  /** The exchange's pairs; null until they are loaded. */
  symbols: ExchangeSymbol[] | null;
  /** The pairs by name: "BTC_USDT". */
  readonly symbolMap: Map<string, ExchangeSymbol>;
  readonly defaultSymbols: ExchangeSymbol[];
  /** When set to true, the polling of bot details ends for good. */
  stopRefreshGridDetail: boolean;
}

/** The result of an adapter that can't load the latest limits from its exchange. */
type PairWithoutLimits = Pick<
  ExchangeSymbol,
  'symbol' | 'base' | 'quote' | 'baseDisplay' | 'isLeverage'
>;

/** Operations that each kind of adapter implements in its own way. */
export interface ExchangeOperations {
  getExchangeSymbolsObservable(): Observable<MarketRecord[]>;
  getBalanceObservable(): Observable<BalanceItem[]>;
  fetchFullBalance(balanceType?: string): Observable<FullBalance>;
  /**
   * Checks whether the key may trade. When the key is used for the first time, gives its id in the
   * vault.
   */
  checkPermissionImpl(isFirstUse: boolean): Observable<string | undefined>;
  getTickerImpl(base: string, quote: string): Observable<Ticker | undefined>;
  getRefreshTradingLimitInfoObservable(
    base: string,
    quote: string,
  ): Observable<ExchangeSymbol | PairWithoutLimits>;
  queryCustomOpenOrdersRestApi(
    base?: string,
    quote?: string,
    fromId?: string,
    limit?: number,
    isManual?: boolean,
    includeStrategy?: boolean,
    /**
     * Whether a request that fails or is rejected gives an error. Otherwise it gives an empty page.
     */
    mustSucceed?: boolean,
  ): Observable<SpotOrderRecord[]>;
  queryCustomClosedOrdersRestApi(
    base?: string,
    quote?: string,
    fromId?: string,
    limit?: number,
    direct?: string,
    isManual?: boolean,
    includeStrategy?: boolean,
    mustSucceed?: boolean,
  ): Observable<SpotOrderRecord[]>;
}

/** The first argument of the operations on a key. */
export interface AdapterContext extends AdapterState, ExchangeOperations {}
