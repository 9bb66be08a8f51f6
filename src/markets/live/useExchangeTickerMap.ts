import { liveTicker } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { GlobalTickerCache, type TickerMap } from '../../device/GlobalTickerCache';
import { usePageActive } from '../../navigation/usePageActive';
import { getQuotationWebSocket } from '../quotationSocket';
import { mergeTickers } from './mergeTickers';
import { useCachedTickers } from './useCachedTickers';

const cache = GlobalTickerCache.shared;

/**
 * The prices of all pairs of an exchange, by "exchange-BASE/QUOTE". Without `publishEvery`, the map
 * changes only when a live price replaces an old or missing one, so that long lists rarely
 * re-render.
 */
export function useExchangeTickerMap(exchange = '', publishEvery = false): TickerMap {
  const active = usePageActive();
  const [tickers, updateTickers] = useCachedTickers(exchange, () =>
    cache.getExchangeTickerMap(exchange),
  );

  useEffect(() => {
    if (!active || !exchange) return undefined;
    // Another page may have received newer prices while this one was inactive.
    const known = Object.values(cache.getExchangeTickerMap(exchange));
    updateTickers((current) => mergeTickers(current, known));
    const subscription = getQuotationWebSocket()
      .getTickerWebSocket()
      .getTickerObservable(exchange)
      .subscribe((all) => {
        const own = [...all.values()].filter((ticker) => ticker.exchange === exchange);
        const replacesOld = own.some(
          (ticker) =>
            liveTicker(ticker) && !liveTicker(cache.getTicker(exchange, ticker.base, ticker.quote)),
        );
        cache.updateByArray(own);
        if (replacesOld || publishEvery) updateTickers((current) => mergeTickers(current, own));
      });
    return () => subscription.unsubscribe();
  }, [updateTickers, active, exchange, publishEvery]);

  return tickers;
}
