import {
  isNumber,
  isRecordWith,
  isText,
  listOf,
  type Ticker,
  tickerAge,
} from '@kestrelvane/trade_lib';
import { AsyncSubject } from 'rxjs';
import { LocalStorage } from './LocalStorage';

const STORAGE_KEY = 'global_ticker_cache';
const MAX_SAVED = 5000;
const SAVED_WHEN_OVER = 2500;
/** An older price is forgotten: the service has probably stopped sending the pair for good. */
const MAX_SAVED_AGE_MS = 7 * 24 * 3_600_000;

export interface TickerPair {
  exchange: string;
  base: string;
  quote: string;
}

export type TickerMap = Record<string, Ticker>;

export const tickerKey = ({ exchange, base, quote }: Partial<TickerPair> = {}) =>
  `${exchange}-${base}/${quote}`;

/**
 * Checks a stored ticker: screens show stored tickers without further checks, so each must have a
 * price.
 */
const isTicker = isRecordWith<Ticker>({
  exchange: isText,
  base: isText,
  quote: isText,
  latest: isNumber,
});

/** The last known ticker of each pair. Screens show it until the socket sends a newer one. */
export class GlobalTickerCache {
  static readonly shared = new GlobalTickerCache();

  readonly tickerCache = new Map<string, Ticker>();

  /**
   * Emits once, when the tickers of the last run are loaded. Late subscribers receive the event,
   * too.
   */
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

  getTickerMap(pairs: readonly (Partial<TickerPair> | undefined)[] | undefined): TickerMap {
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

  /** Loads the tickers of the last run. Live tickers that arrived before are kept. */
  init(): void {
    LocalStorage.getObject(STORAGE_KEY).subscribe((stored) => {
      for (const ticker of listOf(stored, 'data', isTicker)) {
        const isRecent = tickerAge(ticker) < MAX_SAVED_AGE_MS;
        if (isRecent && !this.tickerCache.has(tickerKey(ticker))) this.updateTicker(ticker);
      }
      this.restored.next(true);
      this.restored.complete();
    });
  }

  /**
   * Saves the tickers for the next start. When there are more than `MAX_SAVED`, saves only the
   * `SAVED_WHEN_OVER` pairs that were added first.
   */
  save(): void {
    if (this.tickerCache.size === 0) return;
    const tickers = [...this.tickerCache.values()];
    const data = tickers.length > MAX_SAVED ? tickers.slice(0, SAVED_WHEN_OVER) : tickers;
    LocalStorage.setObject(STORAGE_KEY, { data });
  }
}
