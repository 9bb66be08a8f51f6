/*
 * Reads the public market data of Bitmax and turns it into client records. A query takes its path
 * from the `market` getter and hands it with its parameters to `fetchPublic`, which sends a GET
 * request without signature headers. A reader function then converts the answer, or returns
 * `undefined` if the answer holds nothing usable. `createPair` and `resolveSymbol` translate
 * between currencies and the exchange's "BASE/QUOTE" symbols.
 */
import type { Observable } from 'rxjs';
import { ExchangeID } from '../../exchanges/ExchangeID';
import { URLTool } from '../../http/URLTool';
import { BaseAPI } from './BaseAPI';
import type * as records from './clientRecords';

interface SymbolRow {
  symbol: string;
  baseAsset: string;
  quoteAsset: string;
  status: string;
  qtyScale: number;
  priceScale: number;
  minQty: number;
  maxQty: number;
  minNotional: number;
  maxNotional: number;
}

/**
 * Prices and quantities arrive as strings, so `['100.5', '2']` becomes `[100.5, 2]`.
 */
const levelsOf = (levels: [string, string][]): records.ClientLevel[] =>
  levels.map(([price, quantity]) => [Number(price), Number(quantity)]);

export class BitmaxMarket extends BaseAPI {
  override exchangeName(): string {
    return ExchangeID.BITMAX;
  }
  override createPair(base: string, quote: string): records.ClientPair {
    const [upperBase, upperQuote] = [base.toUpperCase(), quote.toUpperCase()];
    return { symbol: `${upperBase}/${upperQuote}`, base: upperBase, quote: upperQuote };
  }
  override resolveSymbol(symbol: string): records.ClientPair {
    if (typeof symbol !== 'string') throw `Resolve symbol(${symbol}) failed.`;
    // "BTC/USDT" is cut at 3 into BTC and USDT. Without a "/", `cut` is -1: the base becomes empty
    // and the quote is the whole symbol. `Math.max` matters here, since `slice(0, -1)` would
    // return the symbol without its last character.
    const cut = symbol.indexOf('/');
    return {
      symbol,
      base: symbol.slice(0, Math.max(cut, 0)).toUpperCase(),
      quote: symbol.slice(cut + 1).toUpperCase(),
    };
  }

  private fetchPublic<Answer, T>(
    path: string,
    params: object,
    readAnswer: (answer: Answer) => T | undefined,
  ) {
    // The query goes both into the label, which names the request in errors, and into the request
    // itself.
    const query = URLTool.toString(params);
    return this.answerOf(
      URLTool.concat(path, query),
      () => this._request(this.uriConfig.endpoint, path, 'GET', query),
      readAnswer,
    );
  }
  /**
   * Joins the market paths with their prefixes. With api "/api" and version "/v1", `prefix` is
   * "/api/v1". The ticker's path has no version, so `queryTicker` needs the bare `api`.
   */
  private get market() {
    const { api = '', version, path } = this.uriConfig;
    return { ...path.market, prefix: api + version, api };
  }

  override querySymbolInfo(): Observable<records.ClientSymbolInfo[]> {
    const { prefix, symbol } = this.market;
    // An empty list counts as unusable, but a list without a single "Normal" row gives an empty
    // result.
    return this.fetchPublic(prefix + symbol, {}, (rows: SymbolRow[]) =>
      rows.length > 0
        ? rows.filter(({ status }) => status === 'Normal').map((row) => this._parseSymbol(row))
        : undefined,
    );
  }
  override queryTicker(pair: records.ClientPair): Observable<records.ClientTicker> {
    const { api, ticker } = this.market;
    // The bar has no quote volume, so it is estimated from the closing price: a volume of 2 at a
    // close of 90 gives 180.
    type Bar = Record<'t' | 'o' | 'c' | 'h' | 'l' | 'v', number>;
    return this.fetchPublic(
      api + ticker,
      { symbol: pair.symbol, interval: 1 },
      // After an error, the exchange answers with a record instead of a list.
      ({ 0: bar }: Bar[]) =>
        bar && {
          pair,
          timestamp: bar.t,
          open: bar.o,
          close: bar.c,
          high: bar.h,
          low: bar.l,
          last: bar.c,
          baseVol: bar.v,
          quoteVol: bar.v * bar.c,
        },
    );
  }
  override queryDepth(pair: records.ClientPair): Observable<records.ClientDepth> {
    const { prefix, depth } = this.market;
    type Book = Record<'bids' | 'asks', [string, string][] | undefined>;
    // Both sides must have levels. A book with bids but no asks is treated as unusable.
    return this.fetchPublic(
      prefix + depth,
      { symbol: pair.symbol, n: 10 },
      ({ bids, asks }: Book) =>
        bids?.length && asks?.length
          ? { pair, bids: levelsOf(bids), asks: levelsOf(asks) }
          : undefined,
    );
  }
  override queryTrade(pair: records.ClientPair, count = 1): Observable<records.ClientTrade[]> {
    const { prefix, trade } = this.market;
    type Trades = { trades?: { t: number; p: string; q: string; bm: boolean }[] };
    return this.fetchPublic(
      prefix + trade,
      { symbol: pair.symbol, n: count },
      ({ trades }: Trades) =>
        trades?.length
          ? trades.map(({ t, p, q, bm }) => ({
              pair,
              id: pair.symbol + t,
              timestamp: t,
              price: Number(p),
              qty: Number(q),
              side: bm ? 'sell' : 'buy',
            }))
          : undefined,
    );
  }

  /**
   * The exchange limits quantity and notional value, so the price limits are derived from them.
   * With a notional value from 5 to 1000 and a quantity from 0.01 to 100, the price lies between 5
   * / 100 = 0.05 and 1000 / 0.01 = 100000.
   */
  _parseSymbol(row: SymbolRow): records.ClientSymbolInfo {
    return {
      pair: { symbol: row.symbol, base: row.baseAsset, quote: row.quoteAsset },
      basePrecision: row.qtyScale,
      quotePrecision: row.priceScale,
      minQty: row.minQty,
      maxQty: row.maxQty,
      minPrice: row.minNotional / row.maxQty,
      maxPrice: row.maxNotional / row.minQty,
      minCost: row.minNotional,
      maxCost: row.maxNotional,
    };
  }
}
