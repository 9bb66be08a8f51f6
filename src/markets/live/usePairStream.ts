import { ExchangeID } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { asyncScheduler, type Observable, throttleTime } from 'rxjs';
import { tickerKey } from '../../device/GlobalTickerCache';
import { usePageActive } from '../../navigation/usePageActive';
import { useKeyedState } from './useKeyedState';

/** The operator's swaps are listed beside its spot pairs, but quoted on a market of their own. */
const marketOf = (exchange: string, base: string): string =>
  exchange === ExchangeID.QUILMOV2 && base.endsWith('.SWAP') ? ExchangeID.QUILMO_SWAP : exchange;

/** Milliseconds between two books or lists of trades on the screen: nobody reads faster. */
const UPDATE_INTERVAL_MS = 250;

/**
 * The latest value of a pair's stream while the screen can be seen, the first one at once. `listen`
 * must be the same function each time.
 */
export function usePairStream<T>(
  openStream: (market: string, base: string, quote: string) => Observable<T>,
  exchange: string,
  base: string,
  quote: string,
): T | undefined {
  const active = usePageActive();
  const [value, setValue] = useKeyedState<T | undefined>(
    tickerKey({ exchange, base, quote }),
    () => undefined,
  );

  useEffect(() => {
    if (!active || !exchange || !base || !quote) return undefined;
    const subscription = openStream(marketOf(exchange, base), base, quote)
      .pipe(throttleTime(UPDATE_INTERVAL_MS, asyncScheduler, { leading: true, trailing: true }))
      .subscribe((latest) => setValue(() => latest));
    return () => subscription.unsubscribe();
  }, [openStream, setValue, active, exchange, base, quote]);

  return value;
}
