import type { Observable, Subject } from 'rxjs';
import type { BalanceItem, FullBalance } from '../balances/FullBalance';
import type { MarketOrderSupportDesc } from '../exchanges/marketOrderSupportDesc';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import type { MarketRecord } from '../pairs/marketRecord';
import type { Ticker } from '../pairs/Ticker';
import type { KeyResolver } from '../signing/KeyResolver';

/** What a key's operations share. */
export interface AdapterState {
  readonly apiKey: ApiKeyInfo;
  /** What the key's exchange offers. */
  readonly tradeExchangeInfo: MarketOrderSupportDesc;
  readonly keyResolver: KeyResolver;
  /** Asks for the open orders at once instead of at the next poll. */
  readonly refreshRightNow: Subject<boolean>;
  /** Null until the exchange's pairs are loaded. */
  symbols: ExchangeSymbol[] | null;
  /** The pairs under "BTC_USDT". */
  readonly symbolMap: Map<string, ExchangeSymbol>;
  readonly defaultSymbols: ExchangeSymbol[];
  /** Ends the polls of bot details for good. */
  stopRefreshGridDetail: boolean;
}

/** The answer of an adapter that can't ask its exchange for the latest limits. */
type PairWithoutLimits = Pick<
  ExchangeSymbol,
  'symbol' | 'base' | 'quote' | 'baseDisplay' | 'isLeverage'
>;

/** What every kind of adapter does in a way of its own. */
export interface ExchangeOperations {
  getExchangeSymbolsObservable(): Observable<MarketRecord[]>;
  getBalanceObservable(): Observable<BalanceItem[]>;
  fetchFullBalance(balanceType?: string): Observable<FullBalance>;
  /** For a key's first use, gives its id in the vault. */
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
    /** Fails when there is no answer, or a refusal; otherwise both look like an empty page. */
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
