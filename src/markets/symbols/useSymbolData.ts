/*
 * Keeps a component supplied with the pairs of one exchange, prepared by `toSymbolData`. An effect
 * subscribes to the list for the current arguments and stores each list that arrives together with
 * a key made from those arguments. Rendering returns the stored data only while its key matches
 * the current arguments, so callers get undefined until the first list for them has arrived.
 */
import { isBotTradeSupported } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { ExchangeDataProvider } from '../ExchangeDataProvider';
import { followSymbols } from './loadSymbols';
import { type SymbolData, toSymbolData } from './toSymbolData';

/** The pairs of an exchange that the app can trade on: spot, futures, or both. */
export function useSymbolData(
  exchange?: string,
  isFuture = false,
  includeAll = false,
): SymbolData | undefined {
  // Identifies the arguments that a list was loaded for, such as "binance false true". It must
  // contain every argument that affects the request, or a list loaded for other arguments would
  // pass the check at the end.
  const requestKey = `${exchange} ${isFuture} ${includeAll}`;
  // Data and key share one state value, so that no render can see the data of one request with the
  // key of another.
  const [loaded, setLoaded] = useState<{ requestKey: string; data: SymbolData }>();

  useEffect(() => {
    // For an unsupported exchange nothing is requested and nothing is stored, so the hook keeps
    // returning undefined for it.
    if (!exchange || !isBotTradeSupported(exchange)) return;
    const provider = ExchangeDataProvider.getFakeProvider(exchange);
    // The source may emit more than once, and each list replaces the one before. `toSymbolData`
    // sorts the received array in place but returns a new object each time, so the state changes
    // and the component renders again even if the array is the same.
    const subscription = followSymbols(provider, { isFuture, all: includeAll }).subscribe(
      (symbols) => setLoaded({ requestKey, data: toSymbolData(symbols) }),
    );
    // Runs when the arguments change and when the component unmounts, so a list for earlier
    // arguments can no longer overwrite a later one.
    return () => subscription.unsubscribe();
  }, [exchange, isFuture, includeAll, requestKey]);

  // Right after a change of arguments the state still holds the previous list, because effects run
  // after rendering. After a switch from spot to futures the keys differ, so undefined is returned
  // until the futures pairs arrive. If the arguments change back before that, the stored spot list
  // matches again and is returned at once.
  return loaded?.requestKey === requestKey ? loaded.data : undefined;
}
