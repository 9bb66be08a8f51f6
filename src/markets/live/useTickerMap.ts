import { useEffect, useMemo } from 'react';
import {
  GlobalTickerCache,
  type TickerMap,
  type TickerPair,
  tickerKey,
} from '../../device/GlobalTickerCache';
import { getQuotationWebSocket } from '../quotationSocket';
import { mergeTickers } from './mergeTickers';
import { useCachedTickers } from './useCachedTickers';

const NO_PAIRS: readonly TickerPair[] = [];

/** The live prices of pairs, by "exchange-BASE/QUOTE". Hidden screens set `enabled` to false. */
export function useTickerMap(pairs: readonly TickerPair[] = NO_PAIRS, enabled = true): TickerMap {
  // A text that identifies the pairs, because screens may pass a new array with the same pairs in
  // each render.
  const key = useMemo(() => pairs.map(tickerKey).join(), [pairs]);
  const [tickers, updateTickers] = useCachedTickers(key, () =>
    GlobalTickerCache.shared.getTickerMap(pairs),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for the pairs
  useEffect(() => {
    if (!enabled || pairs.length === 0) return undefined;
    const subscription = getQuotationWebSocket()
      .getTickerWebSocket()
      .getTickerObservableBatch(
        pairs.map(({ exchange, base, quote }) => ({ market: exchange, base, quote })),
      )
      .subscribe((pushed) => {
        GlobalTickerCache.shared.updateByArray(pushed);
        updateTickers((current) => mergeTickers(current, pushed));
      });
    return () => subscription.unsubscribe();
  }, [key, enabled, updateTickers]);

  return tickers;
}
