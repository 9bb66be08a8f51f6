/*
 * Checks two caches against the storage that they share: which tickers one saves, restores and
 * finds, and how the other treats broken text and a write during a read. Each ticker test creates
 * its own cache, and those about saving and restoring exchange the list through one storage key.
 * That key is cleared before each of them, so no list leaks from one test into the next.
 */
import type { Ticker } from '@kestrelvane/trade_lib';
import { firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { GlobalTickerCache } from './GlobalTickerCache';
import { LocalCache } from './LocalCache';
import { LocalStorage } from './LocalStorage';

/**
 * Taken once, so that two calls of ticker() with the same arguments give equal objects for
 * toEqual.
 */
const now = Date.now();
const DAY_MS = 24 * 3_600_000;

const ticker = (base: string, latest = 1, exchange = 'binance'): Ticker => ({
  exchange,
  symbol: `${base}/USDT`,
  base,
  quote: 'USDT',
  latest,
  prev24HPrice: 1,
  high: 1,
  low: 1,
  baseVol: 1,
  quoteVol: 1,
  receivedAt: now,
});

const readStored = () => firstValueFrom(LocalStorage.getObject('global_ticker_cache'));

describe('the ticker cache', () => {
  beforeEach(() => LocalStorage.removeItem('global_ticker_cache'));

  // Up to 5000 pairs are all saved; one more cuts the list to 2500, not back to 5000.
  it.each([
    [5000, 5000],
    [5001, 2500],
  ])('with %i pairs saves the first %i', async (size, saved) => {
    const cache = new GlobalTickerCache();
    cache.updateByArray(Array.from({ length: size }, (_, index) => ticker(`C${index}`)));
    // The updated pair must stay the first one, not move to the end of the list.
    cache.updateTicker(ticker('C0', 2));
    cache.save();
    const stored = (await readStored()) as { data: Ticker[] };
    expect(stored.data).toHaveLength(saved);
    expect(stored.data[0]).toEqual(ticker('C0', 2));
  });

  it('does not overwrite the stored list while the cache is empty', async () => {
    LocalStorage.setObject('global_ticker_cache', { data: [ticker('BTC')] });
    new GlobalTickerCache().save();
    expect(await readStored()).toEqual({ data: [ticker('BTC')] });
  });

  it('restores valid tickers, but never replaces a live price with an old one', async () => {
    LocalStorage.setObject('global_ticker_cache', {
      data: [null, { base: 'DOT' }, ticker('BTC', 1), ticker('ETH', 1)],
    });
    const cache = new GlobalTickerCache();
    cache.init();
    // Set without waiting for init(): BTC must keep the live price 2, while ETH still comes from
    // storage.
    cache.updateTicker(ticker('BTC', 2));
    // Nothing awaits init() itself; this later read gives the restored tickers time to arrive.
    await readStored();
    expect([...cache.tickerCache.values()]).toEqual([ticker('BTC', 2), ticker('ETH', 1)]);
  });

  it('keeps the age of restored tickers, and forgets those that are a week old or have no age', async () => {
    const tickerOf = (base: string, receivedAt?: number) => ({ ...ticker(base), receivedAt });
    const recent = tickerOf('BTC', now - 6 * DAY_MS);
    const old = tickerOf('OLD', now - 8 * DAY_MS);
    // The clock was wrong when this ticker was saved.
    const fromFuture = tickerOf('FUTURE', now + 365 * DAY_MS);
    LocalStorage.setObject('global_ticker_cache', {
      data: [recent, old, fromFuture, tickerOf('EARLIER_VERSION')],
    });
    const cache = new GlobalTickerCache();
    cache.init();
    await readStored();
    // Saving writes the restored tickers back, so storage shows which survived and that their
    // receivedAt is unchanged.
    cache.save();
    expect(await readStored()).toEqual({ data: [recent] });
  });

  it('finds tickers by pair and by exchange', () => {
    const cache = new GlobalTickerCache();
    // The keys of this map don't matter: the ticker under "a" is found as "binance-BTC/USDT".
    cache.updateByMap({ a: ticker('BTC'), b: ticker('ETH', 1, 'kraken') });
    expect(cache.getTicker('binance', 'BTC', 'USDT')).toEqual(ticker('BTC'));
    expect(cache.getTicker('binance', 'BTC', '')).toBeUndefined();
    expect(cache.getExchangeTickerMap('binance')).toEqual({ 'binance-BTC/USDT': ticker('BTC') });
    expect(cache.getExchangeTickerMap('okx')).toEqual({});
    const pairs = [
      { exchange: 'kraken', base: 'ETH', quote: 'USDT' },
      { exchange: 'kraken', base: 'BTC', quote: 'USDT' },
    ];
    expect(cache.getTickerMap(pairs)).toEqual({
      'kraken-ETH/USDT': ticker('ETH', 1, 'kraken'),
    });
  });
});

describe('the record cache', () => {
  it('reads storage again after text that is no JSON', async () => {
    LocalStorage.set('broken', '{');
    // The failed read must not leave the fallback in the cache, because the next text is written
    // to storage directly.
    expect(await LocalCache.get('broken', 'fallback')).toBe('fallback');
    LocalStorage.set('broken', '{"a":1}');
    expect(await LocalCache.get('broken')).toEqual({ a: 1 });
  });

  it('keeps a value that was set while storage was being read', async () => {
    LocalStorage.set('list', '["old"]');
    // Not awaited, so that the new list is set while this read is pending.
    const pendingRead = LocalCache.get('list');
    LocalCache.set('list', ['new']);
    expect(await pendingRead).toEqual(['new']);
    expect(await firstValueFrom(LocalStorage.getItem('list'))).toBe('["new"]');
  });
});
