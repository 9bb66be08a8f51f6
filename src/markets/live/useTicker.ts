import type { Ticker } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { identity, take } from 'rxjs';
import { GlobalTickerCache, tickerKey } from '../../device/GlobalTickerCache';
import { usePageActive } from '../../navigation/usePageActive';
import { getQuotationWebSocket } from '../quotationSocket';
import { useKeyedState } from './useKeyedState';

const cache = GlobalTickerCache.shared;

/** The price of a pair, live while the screen is visible; with `once`, only the first push. */
export function useTicker(exchange = '', base = '', quote = '', once = false): Ticker | undefined {
  const active = usePageActive();
  // Starts with the saved price, as soon as the device has read it.
  const [ticker, setTicker] = useKeyedState(tickerKey({ exchange, base, quote }), () =>
    cache.getTicker(exchange, base, quote),
  );

  useEffect(() => {
    const subscription = cache.restored.subscribe(() =>
      setTicker((current) => current ?? cache.getTicker(exchange, base, quote)),
    );
    return () => subscription.unsubscribe();
  }, [setTicker, exchange, base, quote]);

  useEffect(() => {
    if (!active || !exchange || !base || !quote) return undefined;
    const subscription = getQuotationWebSocket()
      .getTickerWebSocket()
      .getTickerObservableByPair(exchange, base, quote)
      .pipe(once ? take(1) : identity)
      .subscribe((pushed) => {
        cache.updateTicker(pushed);
        if (pushed.base === base && pushed.quote === quote) setTicker(() => pushed);
      });
    return () => subscription.unsubscribe();
  }, [setTicker, active, exchange, base, quote, once]);

  return ticker;
}

/**
 * The price of a pair when the screen becomes visible, for components that needn't follow it. Until
 * a live price arrives, a saved one, which may be days old.
 */
export const useFirstTicker = (exchange: string, base: string, quote: string): Ticker | undefined =>
  useTicker(exchange, base, quote, true);
