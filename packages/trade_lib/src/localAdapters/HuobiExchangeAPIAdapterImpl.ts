/*
 * Adapters for Huobi and Hadax, which list a pair's orders in the same way: the first pages within
 * a date window that ends today. The Huobi adapter can also refresh the amount limits of one pair,
 * and writes them into the adapter's list of pairs.
 */
import { concatMap, map, type Observable, of } from 'rxjs';
import { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import { HuobiProEx } from '../exchangeClients/connector/HuobiProEx';
import { type ExchangeSymbol, type Pair, toSymbol } from '../pairs/exchangeSymbols';
import { formatDate } from './formatDate';
import { credentials, libraryClient } from './libraryClient';
import { firstOrderPages, type OrderRow, orderRow } from './orderLists';

/** Parameters that select all orders up to today. The exchange expects zeros in the start date. */
const dateWindow = () => ({
  'start-date': '1970-00-00',
  'end-date': formatDate(new Date(), 'yyyy-MM-dd'),
  size: 100,
  from: 0,
  direct: 'prev',
});

const rowWithAverage = (pair: Pair) => orderRow(pair, { fallsBackToAverage: true });

/**
 * Stands for limits that aren't known. Several fields share this one object, so replace it in a
 * pair and never change it in place.
 */
const unbounded = { max: null, min: null };

export class HuobiExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new HuobiProEx(this.apiKey);
  formatDate = formatDate;

  /**
   * The window is created for each query, so its end date is right even when the adapter lives
   * past midnight.
   */
  queryCustomOrdersRestApi = (base: string, quote: string): Observable<OrderRow[]> =>
    firstOrderPages(this.apiImpl, { base, quote }, dateWindow(), rowWithAverage({ base, quote }));

  /** Fetches the amount limits of a pair, and updates the pair in `symbols` itself. */
  override getRefreshTradingLimitInfoObservable: BaseExchangeAPIAdapterImpl['getRefreshTradingLimitInfoObservable'] =
    (base, quote) => {
      // The answer for a pair that isn't in the list; it has no limits.
      const unknown = { symbol: '', base, quote, baseDisplay: base, isLeverage: false };
      const name = toSymbol(base, quote);
      // Loads the list only when it is missing or empty. The value that arrives is ignored: the
      // pair is looked up in `this.symbols` afterwards, so it is found only if that field is
      // filled by then.
      const listed = this.symbols?.length ? of(this.symbols) : this.getExchangeSymbols();
      return listed.pipe(
        concatMap(() => this.apiImpl.refreshTradingLimitInfoWithSymbol(base, quote)),
        map((answer) => {
          const amount = answer[name]?.limits?.amount;
          // Fails before the pair is touched, so its earlier limits stay in place.
          if (!amount) throw new Error(`${this.apiKey.market} has no limits for ${name}`);
          const pair: ExchangeSymbol | undefined = this.symbols?.find(
            (symbol) => toSymbol(symbol.base, symbol.quote) === name,
          );
          if (!pair) return unknown;
          // The order of the spreads matters. Limits that the pair already has replace the
          // unbounded defaults, and the fetched amount replaces the old one. A pair with only a
          // price limit keeps it, gets the new amount, and is unbounded in the rest.
          pair.limit = {
            price: unbounded,
            cost: unbounded,
            spending: unbounded,
            dumping: unbounded,
            ...pair.limit,
            amount,
          };
          return pair;
        }),
      );
    };
}

/**
 * Uses the library's client for Hadax, and leaves the refresh of limits to the base class.
 */
export class HadaxExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = libraryClient('hadax', credentials(this.apiKey));
  formatDate = formatDate;

  queryCustomOrdersRestApi = (base: string, quote: string): Observable<OrderRow[]> =>
    firstOrderPages(this.apiImpl, { base, quote }, dateWindow(), rowWithAverage({ base, quote }));
}
