import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { parseSymbolInfo } from '../parseSymbolInfo';
import { useSymbolData } from './useSymbolData';

/**
 * All pairs of a coin on an exchange: the futures pairs when `base` is a futures contract,
 * otherwise the spot pairs.
 */
export function useRelatedSymbols(exchange: string, base: string): ExchangeSymbol[] | undefined {
  const { baseIcon, isFuture } = parseSymbolInfo({ base });
  const symbolData = useSymbolData(exchange, isFuture);
  const [related, setRelated] = useState<ExchangeSymbol[]>();

  // While another list loads, the previous one stays, so that the screen doesn't jump.
  useEffect(() => {
    if (!symbolData) return;
    setRelated(
      symbolData.allSymbols.filter((symbol) => parseSymbolInfo(symbol).baseIcon === baseIcon),
    );
  }, [symbolData, baseIcon]);

  return related;
}
