import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { parseSymbolInfo } from '../parseSymbolInfo';
import { useSymbolData } from './useSymbolData';

/**
 * All pairs of a coin on an exchange: the futures pairs when `base` is a futures contract,
 * otherwise the spot pairs.
 */
export function useRelatedSymbols(exchange: string, base: string): ExchangeSymbol[] | undefined {
  const { baseIcon, isFuture } = parseSymbolInfo({ base });
  const symbolData = useSymbolData(exchange, isFuture);
  return useMemo(
    () => symbolData?.allSymbols.filter((symbol) => parseSymbolInfo(symbol).baseIcon === baseIcon),
    [symbolData, baseIcon],
  );
}
