import { isBotTradeSupported } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { ExchangeDataProvider } from '../ExchangeDataProvider';
import { followSymbols } from './loadSymbols';
import { type SymbolData, toSymbolData } from './toSymbolData';

/** The pairs of an exchange that runs bots: its spot market, its futures market, or both. */
export function useSymbolData(
  exchange?: string,
  isFuture = false,
  includeAll = false,
): SymbolData | undefined {
  const wanted = `${exchange} ${isFuture} ${includeAll}`;
  const [loaded, setLoaded] = useState<{ wanted: string; data: SymbolData }>();

  useEffect(() => {
    if (!exchange || !isBotTradeSupported(exchange)) return;
    const provider = ExchangeDataProvider.getFakeProvider(exchange);
    const loading = followSymbols(provider, isFuture, includeAll).subscribe((symbols) =>
      setLoaded({ wanted, data: toSymbolData(symbols) }),
    );
    return () => loading.unsubscribe();
  }, [exchange, isFuture, includeAll, wanted]);

  return loaded?.wanted === wanted ? loaded.data : undefined;
}
