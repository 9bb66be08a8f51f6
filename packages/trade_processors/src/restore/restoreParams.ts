import type {
  BalanceItem,
  ExchangeOrder,
  ExchangeSymbol,
  Ticker,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { first, forkJoin, map, type Observable } from 'rxjs';
import { NumberTradeUtils } from '../errors/NumberTradeUtils';

type BalanceRow = Pick<BalanceItem, 'currency' | 'available'>;

/** The balances of the account that a key trades with. A check goes by the first answer. */
export type TradeBalanceSource = () => Observable<readonly BalanceRow[]>;

/** What the checks ask the services. */
export type RestoreAPI = Pick<
  TradeAPIImpl,
  | 'getSymbol'
  | 'getSymbolInfoObservable'
  | 'queryRestSymbolTicker'
  | 'queryAipLimit'
  | 'checkGridRequireBalance'
>;

const availableOf = (rows: readonly BalanceRow[], coin: string): number =>
  rows.find(({ currency, available }) => available && currency.toUpperCase() === coin.toUpperCase())
    ?.available ?? 0;

const known = (symbol: ExchangeSymbol | undefined): ExchangeSymbol => {
  if (!symbol) throw new Error('unknown pair');
  return symbol;
};

/** The pair of a stopped bot, its price, and what its owner could put into it now. */
export interface RestoreParams {
  symbol: ExchangeSymbol;
  ticker: Ticker | null;
  baseBalance: number;
  quoteBalance: number;
}

export const queryRetryCommonParams = (
  { base, quote }: Pick<ExchangeOrder, 'base' | 'quote'>,
  tradeApi: RestoreAPI,
  balances: TradeBalanceSource,
): Observable<RestoreParams> =>
  forkJoin({
    symbol: tradeApi.getSymbolInfoObservable(base, quote).pipe(first(), map(known)),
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
