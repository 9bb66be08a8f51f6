import { PRODUCT_TYPE, type Ticker } from '@kestrelvane/trade_lib';
import { BehaviorSubject } from 'rxjs';
import { CacheData } from './CacheData';

export type QuotationTickers = Map<string, Ticker>;

/**
 * The newest ticker of each pair, in one map. New subscribers get the map at once, and later pushes
 * change the same map.
 */
export class TickerCacheData extends CacheData<QuotationTickers> {
  constructor() {
    const tickers: QuotationTickers = new Map();
    super(tickers, new BehaviorSubject(tickers));
  }

  /**
   * The key of a pair's ticker. The operator's own edition of the app has only one exchange, so its
   * keys don't contain the exchange.
   */
  keyOf(exchange: string | undefined, symbol: string): string {
    return this.productType === PRODUCT_TYPE.QUILMO ? symbol : `${exchange}/${symbol}`;
  }

  /** Stores a ticker, and returns the one that it replaces. */
  putTicker(ticker: Ticker): Ticker | undefined {
    const key = this.keyOf(ticker.exchange, ticker.symbol);
    const replaced = this.dataCache.get(key);
    this.dataCache.set(key, ticker);
    return replaced;
  }

  getTicker(exchange: string, symbol: string): Ticker | undefined {
    return this.dataCache.get(this.keyOf(exchange, symbol));
  }
}
