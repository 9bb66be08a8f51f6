import { type ExchangeSymbol, isBotTradeSupported } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { parseSymbolInfo } from '../parseSymbolInfo';
import { useSymbolData } from './useSymbolData';

/**
 * A pair of which only the names may be known: the app has no list of pairs for exchanges that it
 * can't trade on.
 */
export type NamedSymbol = Pick<
  ExchangeSymbol,
  'symbol' | 'base' | 'quote' | 'baseDisplay' | 'isSpot' | 'isLeverage'
> &
  Partial<ExchangeSymbol>;

function symbolOfNames(exchange: string, base: string, quote: string): NamedSymbol {
  const { baseDisplay, isFuture, isLeverage } = parseSymbolInfo({ exchange, base, quote });
  return { symbol: `${base}/${quote}`, base, quote, baseDisplay, isSpot: !isFuture, isLeverage };
}

export function useExchangeSymbol(
  exchange?: string,
  base?: string,
  quote?: string,
): NamedSymbol | undefined {
  const symbolData = useSymbolData(exchange, false, true);
  return useMemo(() => {
    if (!exchange || !base || !quote) return undefined;
    return isBotTradeSupported(exchange)
      ? symbolData?.symbolMap.get(`${base}_${quote}`)
      : symbolOfNames(exchange, base, quote);
  }, [symbolData, exchange, base, quote]);
}
