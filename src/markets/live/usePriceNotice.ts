import { liveTicker } from '@kestrelvane/trade_lib';
import { useLatest } from '@kestrelvane/trade_processors';
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { interval } from 'rxjs';
import { GlobalTickerCache, type TickerPair } from '../../device/GlobalTickerCache';
import { usePageActive } from '../../navigation/usePageActive';
import { getQuotationWebSocket } from '../quotationSocket';

type Pairs = readonly (Partial<TickerPair> | undefined)[];

const tickersOf = (pairs: Pairs) => Object.values(GlobalTickerCache.shared.getTickerMap(pairs));

/** How long a page that has just opened waits for a new price before it marks the last one. */
const OPENING_SECONDS = 4;

/**
 * The text that marks the prices of some pairs when all of them are old; undefined while one is live.
 * Pairs without a price are marked only while there is no connection.
 */
export function usePriceNotice(pairs: Pairs): string | undefined {
  const str = useStr();
  const active = usePageActive();
  const latestPairs = useLatest(pairs);
  const [areOld, setOld] = useState(false);

  useEffect(() => {
    if (!active) return undefined;
    const subscription = interval(1000).subscribe((index) => {
      const tickers = tickersOf(latestPairs.current);
      const isDisconnected = getQuotationWebSocket().isDisconnected.value;
      setOld((wereOld) => {
        const isLate = tickers.length > 0 && (wereOld || index + 1 >= OPENING_SECONDS);
        return (isLate || isDisconnected) && !tickers.some(liveTicker);
      });
    });
    return () => subscription.unsubscribe();
  }, [active, latestPairs]);

  // A new price that renders the component ends the mark at once.
  return areOld && !tickersOf(pairs).some(liveTicker) ? str('network_error') : undefined;
}
