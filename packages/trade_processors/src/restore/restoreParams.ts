/*
 * Loads the pair, its ticker and the account's two balances at the same time, for the checks that
 * decide whether a bot can be created again. The balances are shortened to the pair's decimals, so
 * the checks calculate with amounts that can be traded.
 */
import type {
  BalanceItem,
  ExchangeOrder,
  ExchangeSymbol,
  Ticker,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { first, forkJoin, map, type Observable } from 'rxjs';
import { NumberTradeUtils } from '../shared/NumberTradeUtils';

type BalanceRow = Pick<BalanceItem, 'currency' | 'available'>;

/**
 * Returns a stream of the balances in the account of an API key. The checks use only its first
 * value.
 */
export type TradeBalanceSource = () => Observable<readonly BalanceRow[]>;

export type RestoreAPI = Pick<
  TradeAPIImpl,
  | 'getSymbol'
  | 'getSymbolInfoObservable'
  | 'queryRestSymbolTicker'
  | 'queryAipLimit'
  | 'checkGridRequireBalance'
>;

/**
 * Skips rows without an available amount, so a later row of the same coin can still count. Rows
 * aren't added up, and a coin without a match has 0.
 */
const availableOf = (rows: readonly BalanceRow[], coin: string): number =>
  rows.find(({ currency, available }) => available && currency.toUpperCase() === coin.toUpperCase())
    ?.available ?? 0;

/**
 * Throws inside the stream, so an unknown pair fails the whole query.
 */
const requireKnown = (symbol: ExchangeSymbol | undefined): ExchangeSymbol => {
  if (!symbol) throw new Error('unknown pair');
  return symbol;
};

export interface RestoreParams {
  symbol: ExchangeSymbol;
  ticker: Ticker | null;
  baseBalance: number;
  quoteBalance: number;
}

/**
 * `forkJoin` emits only when all its streams have completed. The balances may stay open forever,
 * so without `first()` the checks would never get a result. If one of the streams fails, the query
 * fails.
 */
export const queryRetryCommonParams = (
  { base, quote }: Pick<ExchangeOrder, 'base' | 'quote'>,
  tradeApi: RestoreAPI,
  balances: TradeBalanceSource,
): Observable<RestoreParams> =>
  forkJoin({
    symbol: tradeApi.getSymbolInfoObservable(base, quote).pipe(first(), map(requireKnown)),
    ticker: tradeApi.queryRestSymbolTicker(base, quote).pipe(first()),
    rows: balances().pipe(first()),
  }).pipe(
    map(({ symbol, ticker, rows }) => ({
      symbol,
      ticker,
      baseBalance: NumberTradeUtils.toAmountNumBySymbol(tradeApi, availableOf(rows, base), symbol),
      quoteBalance: NumberTradeUtils.toPriceNumBySymbol(tradeApi, availableOf(rows, quote), symbol),
    })),
  );
