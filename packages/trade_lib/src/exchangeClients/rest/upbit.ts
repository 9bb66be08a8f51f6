/*
 * Reads symbols, ticker, depth and trades from Upbit and turns them into client records. The
 * queries go through `fetchPublic`, which looks up the path by name, sends a GET request and
 * passes the rows on only if there is at least one. Symbols put the quote currency first, and
 * `createPair` and `resolveSymbol` both keep to that order. Unlike Bitmax's order book and trades,
 * the amounts here are already numbers.
 */
import type { Observable } from 'rxjs';
import { memberOf } from '../../checks/fromOutside';
import { ExchangeID } from '../../exchanges/ExchangeID';
import { URLTool } from '../../http/URLTool';
import { BaseAPI } from './BaseAPI';
import type * as records from './clientRecords';

type Row<Names extends string> = Readonly<Record<Names, number>>;
type Unit = Row<'bid_price' | 'bid_size' | 'ask_price' | 'ask_size'>;
type TickerRow = Row<
  | 'timestamp'
  | 'opening_price'
  | 'prev_closing_price'
  | 'high_price'
  | 'low_price'
  | 'trade_price'
  | 'trade_volume'
>;
type TradeRow = Row<'sequential_id' | 'timestamp' | 'trade_price' | 'trade_volume'> & {
  ask_bid?: string;
};

/** Reads only the public market data of Upbit, and signs no requests. */
export class upbit extends BaseAPI {
  override exchangeName(): string {
    return ExchangeID.UPBIT;
  }
  /**
   * The quote comes first in the symbol: "btc" and "usdt" give "USDT-BTC".
   */
  override createPair(base: string, quote: string): records.ClientPair {
    const [upperBase, upperQuote] = [base.toUpperCase(), quote.toUpperCase()];
    return { symbol: `${upperQuote}-${upperBase}`, base: upperBase, quote: upperQuote };
  }
  override resolveSymbol(symbol: string): records.ClientPair {
    if (typeof symbol !== 'string') throw new Error(`Resolve symbol(${symbol}) failed.`);
    // "USDT-BTC" is cut at 4 into the quote USDT and the base BTC. Without a "-", `cut` is -1, so
    // the base is the whole symbol and the quote is empty; `Math.max` keeps `slice` from counting
    // from the end.
    const cut = symbol.indexOf('-');
    return {
      symbol,
      base: symbol.slice(cut + 1).toUpperCase(),
      quote: symbol.slice(0, Math.max(cut, 0)).toUpperCase(),
    };
  }
  /**
   * Takes the message out of an answer such as `{"error":{"message":"pair"}}`. JSON without an
   * `error` gives an empty record, while text that isn't JSON makes `JSON.parse` throw.
   */
  override resolveMarketError(text: string): { message?: unknown } {
    const error = memberOf(JSON.parse(text), 'error');
    return error ? { message: memberOf(error, 'message') } : {};
  }

  /**
   * `read` is called with a non-empty list, which its parameter type states, so callers can use
   * the first row without a check.
   */
  private fetchPublic<T, Answer>(
    name: 'symbol' | 'ticker' | 'depth' | 'trade',
    params: object,
    read: (rows: [Answer, ...Answer[]]) => T,
  ): Observable<T> {
    const { endpoint, version, path } = this.uriConfig;
    const address = version + path.market[name];
    const query = URLTool.toString(params);
    return this.answerOf(
      URLTool.concat(address, query),
      () => this._request(endpoint, address, 'GET', query),
      (rows: Answer[]) => {
        // An answer that isn't a list is treated like an empty one: `first` is `undefined`, and so
        // is the result, which marks the answer as unusable.
        const [first, ...rest] = Array.isArray(rows) ? rows : [];
        return first === undefined ? undefined : read([first, ...rest]);
      },
    );
  }

  override querySymbolInfo(): Observable<records.ClientSymbolInfo[]> {
    // The rows are read for their market name alone, so the optional limits and precisions stay
    // unset.
    return this.fetchPublic('symbol', {}, (rows: { market: string }[]) =>
      rows.map(({ market }) => ({ pair: this.resolveSymbol(market) })),
    );
  }
  override queryTicker(pair: records.ClientPair): Observable<records.ClientTicker> {
    return this.fetchPublic(
      'ticker',
      { markets: pair.symbol },
      ([row]: [TickerRow, ...TickerRow[]]) => ({
        pair,
        timestamp: row.timestamp,
        open: row.opening_price,
        close: row.prev_closing_price,
        high: row.high_price,
        low: row.low_price,
        last: row.trade_price,
        baseVol: row.trade_volume,
        quoteVol: row.trade_volume * row.trade_price,
      }),
    );
  }
  override queryDepth(pair: records.ClientPair): Observable<records.ClientDepth> {
    type Book = { orderbook_units?: Unit[] };
    return this.fetchPublic('depth', { markets: pair.symbol }, ([book]: [Book, ...Book[]]) => {
      // Each unit holds one bid and one ask, so both lists have the same length. A book without
      // units gives two empty lists.
      const units = book.orderbook_units ?? [];
      return {
        pair,
        bids: units.map(({ bid_price, bid_size }) => [bid_price, bid_size]),
        asks: units.map(({ ask_price, ask_size }) => [ask_price, ask_size]),
      };
    });
  }
  override queryTrade(pair: records.ClientPair, count = 1): Observable<records.ClientTrade[]> {
    // "ASK" becomes a sell. Another value, or a missing one, counts as a buy.
    return this.fetchPublic('trade', { markets: pair.symbol, count }, (rows: TradeRow[]) =>
      rows.map((row) => ({
        pair,
        id: String(row.sequential_id),
        timestamp: row.timestamp,
        price: row.trade_price,
        qty: row.trade_volume,
        side: row.ask_bid === 'ASK' ? 'sell' : 'buy',
      })),
    );
  }
}
