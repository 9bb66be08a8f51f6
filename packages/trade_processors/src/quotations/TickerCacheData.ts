import { PRODUCT_TYPE, type Ticker } from '@kestrelvane/trade_lib';
import { BehaviorSubject } from 'rxjs';
import { CacheData } from './CacheData';

export type QuotationTickers = Map<string, Ticker>;

/** The newest ticker of each pair. Who subscribes gets them at once; later pushes change the same map. */
export class TickerCacheData extends CacheData<QuotationTickers> {
  constructor() {
    const tickers: QuotationTickers = new Map();
    super(tickers, new BehaviorSubject(tickers));
  }

  /** The operator's own edition knows one exchange only. */
  keyOf(exchange: string | undefined, symbol: string): string {
    return this.productType === PRODUCT_TYPE.QUILMO ? symbol : `${exchange}/${symbol}`;
  }

  /** Gives back the ticker whose place it takes. */
  putTicker(ticker: Ticker): Ticker | undefined {
    const key = this.keyOf(ticker.exchange, ticker.symbol);
    const former = this.dataCache.get(key);
    this.dataCache.set(key, ticker);
    return former;
  }

  getTicker(exchange: string, symbol: string): Ticker | undefined {
    return this.dataCache.get(this.keyOf(exchange, symbol));
  }
}
