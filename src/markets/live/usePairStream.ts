import { ExchangeID } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { asyncScheduler, type Observable, throttleTime } from 'rxjs';
import { tickerKey } from '../../device/GlobalTickerCache';
import { usePageActive } from '../../navigation/usePageActive';
import { useKeyedState } from './useKeyedState';

/**
 * The exchange id under which a pair's prices are published. The operator's exchange lists swaps
 * with its spot pairs, but has another id for their prices.
 */
const marketOf = (exchange: string, base: string): string =>
  exchange === ExchangeID.QUILMOV2 && base.endsWith('.SWAP') ? ExchangeID.QUILMO_SWAP : exchange;

/** Order books and trades change on the screen at most this often: people can't read faster. */
const UPDATE_INTERVAL_MS = 250;

/**
 * Returns the latest order book or the latest trades of a pair, from a stream that is open only
 * while the screen is visible. `openStream` must be the same function in each render.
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
