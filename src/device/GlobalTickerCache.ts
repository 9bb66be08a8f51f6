import { isNumber, isRecord, isRecordWith, isText, type Ticker } from '@kestrelvane/trade_lib';
import { AsyncSubject } from 'rxjs';
import { LocalStorage } from './LocalStorage';

const STORAGE_KEY = 'global_ticker_cache';
const MAX_SAVED = 5000;
const SAVED_WHEN_OVER = 2500;

export interface TickerPair {
  exchange: string;
  base: string;
  quote: string;
}

export type TickerMap = Record<string, Ticker>;

export const tickerKey = ({ exchange, base, quote }: Partial<TickerPair>) =>
  `${exchange}-${base}/${quote}`;

/** A stored ticker is drawn as it stands, so its price must be there. */
const isTicker = isRecordWith<Ticker>({
  exchange: isText,
  base: isText,
  quote: isText,
  latest: isNumber,
});

/** The last ticker of every pair the app has seen: screens draw it before the socket answers. */
export class GlobalTickerCache {
  static readonly shared = new GlobalTickerCache();

  readonly tickerCache = new Map<string, Ticker>();

  /** Tells once, also to those who come later, that the tickers of the last run are in. */
  readonly restored = new AsyncSubject<true>();

  getTicker(exchange: string, base: string, quote: string): Ticker | undefined {
    if (!exchange || !base || !quote) return undefined;
    return this.tickerCache.get(tickerKey({ exchange, base, quote }));
  }

  getExchangeTickerMap(exchange: string): TickerMap {
    if (!exchange) return {};
    const entries = [...this.tickerCache].filter(([, ticker]) => ticker.exchange === exchange);
    return Object.fromEntries(entries);
  }

  getTickerMap(pairs: readonly TickerPair[] | undefined): TickerMap {
    const tickers: TickerMap = {};
    for (const pair of pairs ?? []) {
      const ticker = this.tickerCache.get(tickerKey(pair));
      if (ticker) tickers[tickerKey(pair)] = ticker;
    }
    return tickers;
  }

  updateTicker(ticker: Ticker): void {
    this.tickerCache.set(tickerKey(ticker), ticker);
  }

  updateByArray(tickers: Iterable<Ticker> | undefined): void {
    for (const ticker of tickers ?? []) this.updateTicker(ticker);
  }

  updateByMap(tickers: TickerMap | undefined): void {
    this.updateByArray(tickers && Object.values(tickers));
  }

  /** Takes over the tickers of the last run, except where a live one has come first. */
  init(): void {
    LocalStorage.getObject(STORAGE_KEY).subscribe((stored) => {
      const tickers = isRecord(stored) && Array.isArray(stored.data) ? stored.data : [];
      for (const ticker of tickers) {
        if (isTicker(ticker) && !this.tickerCache.has(tickerKey(ticker))) this.updateTicker(ticker);
      }
      this.restored.next(true);
      this.restored.complete();
    });
  }

  /** Of a very long list only the pairs seen first are kept. */
  save(): void {
    if (this.tickerCache.size === 0) return;
    const tickers = [...this.tickerCache.values()];
    const data = tickers.length > MAX_SAVED ? tickers.slice(0, SAVED_WHEN_OVER) : tickers;
    LocalStorage.setObject(STORAGE_KEY, { data });
  }
}
