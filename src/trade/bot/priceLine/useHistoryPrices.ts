/*
 * Loads the past prices of a pair and keeps them by range while the component is mounted. The
 * effect fetches while the page is active, and again after a refresh or a change of pair or range;
 * the answer is checked, thinned and stored under its pair. Only prices stored for the current
 * pair are returned.
 */
import { useRefreshCount } from '@kestrelvane/quilmo_trade_ui';
import {
  isNumber,
  isRecordWith,
  memberOf,
  ObservableUtils,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { getHostConfig } from '../../../device/HostConfigManager';
import { usePageActive } from '../../../navigation/usePageActive';
import { type PriceLineRange, type PricePoint, spanOf, thinPrices } from './historyPrices';

/**
 * Checks entries one by one, so a malformed candle is dropped without losing the others.
 */
const isPricePoint = isRecordWith<PricePoint>({ date: isNumber, open: isNumber });

interface LoadedPrices {
  pair: string;
  byRange: Partial<Record<PriceLineRange, PricePoint[]>>;
}

/**
 * Returns the past prices of a pair; undefined until they are loaded. Ranges that were loaded
 * before are shown at once.
 */
export function useHistoryPrices(
  range: PriceLineRange,
  market = '',
  base = '',
  quote = '',
): PricePoint[] | undefined {
  const active = usePageActive();
  const refreshCount = useRefreshCount();
  const pair = `${market}-${base}/${quote}`;
  const [loaded, setLoaded] = useState<LoadedPrices>({ pair, byRange: {} });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a pull to refresh fetches again
  useEffect(() => {
    if (!active || !market || !base || !quote) return;
    const url = `${getHostConfig().klineHost}/query_merge_candle_data`;
    const subscription = requestWithRetry(
      () => {
        // Computed inside the request function, so that a repeated request can end at the present
        // time.
        const { start, end } = spanOf(range, Date.now());
        const query = { market, base, quote, start, end, interval: range };
        return ObservableUtils.get<unknown>(url, query);
      },
      { name: 'useHistoryPrices' },
    ).subscribe((answer) => {
      const history = memberOf(answer, 'history_price');
      // An answer without a list changes nothing: earlier prices stay, or the result stays
      // undefined.
      if (!Array.isArray(history)) return;
      const prices = thinPrices(history.filter(isPricePoint), range);
      // Ranges of the same pair are kept. For another pair the spread value is `false`, which adds
      // nothing, so the old ranges are dropped.
      setLoaded((last) => ({
        pair,
        byRange: { ...(last.pair === pair && last.byRange), [range]: prices },
      }));
    });
    // Stops a pending answer from being stored after the pair or range has changed.
    return () => subscription.unsubscribe();
  }, [active, refreshCount, range, pair, market, base, quote]);

  return loaded.pair === pair ? loaded.byRange[range] : undefined;
}
