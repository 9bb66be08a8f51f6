import type { Ticker } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { GlobalTickerCache, type TickerMap } from '../../device/GlobalTickerCache';
import { usePageActive } from '../../navigation/usePageActive';
import { arePricesOld, getQuotationWebSocket } from '../quotationSocket';
import { mergeTickers } from './mergeTickers';
import { useCachedTickers } from './useCachedTickers';

/**
 * The prices of all pairs of an exchange, by "exchange-BASE/QUOTE". Without `publishEvery`, the map
 * changes only when a pair gets its first live price, so that long lists rarely re-render.
 */
export function useExchangeTickerMap(exchange = '', publishEvery = false): TickerMap {
  const active = usePageActive();
  const [tickers, updateTickers] = useCachedTickers(exchange, () =>
    GlobalTickerCache.shared.getExchangeTickerMap(exchange),
  );

  useEffect(() => {
    if (!active || !exchange) return undefined;
    /** The newest ticker of each pair, by the pair's name in the pushes. */
    const known = new Map<string, Ticker>();
    const livePairs = new Set<string>();
    // The first event repeats the last known tickers, which may be hours old.
    let isFirstEvent = true;
    const subscription = getQuotationWebSocket()
      .getTickerWebSocket()
      .getTickerObservable(exchange)
      .subscribe((all) => {
        const pushed: Ticker[] = [];
        let hasNewPair = false;
        for (const [name, ticker] of all) {
          if (ticker === known.get(name)) continue;
          known.set(name, ticker);
          pushed.push(ticker);
          if (ticker.exchange !== exchange || livePairs.has(name)) continue;
          hasNewPair = true;
          if (!isFirstEvent) livePairs.add(name);
        }
        isFirstEvent = false;
        GlobalTickerCache.shared.updateByArray(pushed);
        if (!hasNewPair && !publishEvery) return;
        const own = [...known.values()].filter((ticker) => ticker.exchange === exchange);
        updateTickers((current) => mergeTickers(current, own));
      });
    // Once prices were marked as old, the next one of each pair has to replace them.
    subscription.add(arePricesOld.subscribe(() => livePairs.clear()));
    return () => subscription.unsubscribe();
  }, [updateTickers, active, exchange, publishEvery]);

  return tickers;
}
