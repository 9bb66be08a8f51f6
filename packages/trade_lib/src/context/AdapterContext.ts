import type { Observable, Subject } from 'rxjs';
import type { BalanceItem, FullBalance } from '../balances/FullBalance';
import type { MarketOrderSupportDesc } from '../exchanges/marketOrderSupportDesc';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import type { MarketRecord } from '../pairs/marketRecord';
import type { Ticker } from '../pairs/Ticker';
import type { KeyResolver } from '../signing/KeyResolver';

/**
 * What the adapter of one exchange key knows: the key, and the pairs and capabilities of its
 * exchange.
 */
export interface AdapterState {
  readonly apiKey: ApiKeyInfo;
  /** What the key's exchange supports: bot types, websockets and so on. */
  readonly tradeExchangeInfo: MarketOrderSupportDesc;
  readonly keyResolver: KeyResolver;
  /**
   * Emits when a screen asks for the open orders to be loaded at once. Nothing subscribes to it at
   * present, so the orders still arrive with the next poll.
   */
  readonly refreshRightNow: Subject<boolean>;
  /** The pairs of the key's exchange; null until they are loaded. */
  symbols: ExchangeSymbol[] | null;
  /** The pairs of the key's exchange, by names such as "BTC_USDT". */
  readonly symbolMap: Map<string, ExchangeSymbol>;
  readonly defaultSymbols: ExchangeSymbol[];
  /**
   * Set to true when a screen no longer needs the details of a grid. Their polling then ends and
   * can't be started again.
   */
  stopRefreshGridDetail: boolean;
}

/**
 * A pair without price steps and limits, from an adapter that can't load the latest limits of its
 * exchange.
 */
type PairWithoutLimits = Pick<
  ExchangeSymbol,
  'symbol' | 'base' | 'quote' | 'baseDisplay' | 'isLeverage'
>;

/** Requests to the exchange of a key. Each kind of adapter sends them in its own way. */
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
    /** Whether to fail, instead of returning an empty page, when the orders can't be loaded. */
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

/**
 * The adapter of one exchange key, as functions such as `getTicker(api, base, quote)` receive it.
 */
export interface AdapterContext extends AdapterState, ExchangeOperations {}
