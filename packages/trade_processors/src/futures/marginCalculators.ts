/*
 * Selects the margin rules that apply to a symbol on the given exchange. Binance has a path of its
 * own, because its calculator also takes a leverage table that is requested through the API, while
 * the exchanges in the map need just the symbol. Both paths run the same hooks in the same order:
 * for the other exchanges the table hook simply gets no request.
 */
import { ExchangeID, type ExchangeSymbol, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { BinanceFutureMarginCalculator } from './BinanceFutureMarginCalculator';
import { BitgetFutureMarginCalculator } from './BitgetFutureMarginCalculator';
import { ByBitFutureMarginCalculator } from './ByBitFutureMarginCalculator';
import { FTXFutureMarginCalculator } from './FTXFutureMarginCalculator';
import type { FutureMarginCalculator } from './FutureMarginCalculator';
import { MXCFutureMarginCalculator } from './MXCFutureMarginCalculator';
import { useLeverageTable } from './useLeverageTable';

const factories: Readonly<Record<string, (symbol: ExchangeSymbol) => FutureMarginCalculator>> = {
  [ExchangeID.BYBIT]: (symbol) => new ByBitFutureMarginCalculator(symbol),
  [ExchangeID.MXC]: (symbol) => new MXCFutureMarginCalculator(symbol),
  [ExchangeID.FTX]: (symbol) => new FTXFutureMarginCalculator(symbol),
  [ExchangeID.BITGET]: (symbol) => new BitgetFutureMarginCalculator(symbol),
};

interface MarginRules {
  /** `undefined` for exchanges whose rules we don't know. */
  calculator: FutureMarginCalculator | undefined;
  /** Whether the calculator still lacks the rules that the exchange publishes in a file. */
  isLoading: boolean;
}

/** The margin rules of the exchange. */
export function useMarginCalculator(
  tradeAPI: Pick<TradeAPIImpl, 'requestBinanceLeverageConfigures'>,
  market: string,
  symbol: ExchangeSymbol,
): MarginRules {
  const isBinance = market === ExchangeID.BINANCE;
  // `useLeverageTable` requires a memoized function, so this one changes only with the exchange or
  // the API.
  const request = useMemo(
    () =>
      isBinance ? () => tradeAPI.requestBinanceLeverageConfigures(ExchangeID.BINANCE) : undefined,
    [isBinance, tradeAPI],
  );
  const [table, isLoading] = useLeverageTable(request, symbol.base, symbol.quote, {
    reader: 'BinanceFutureMarginCalculator',
    name: 'requestBinanceLeverageConfigures',
  });
  // For Binance, the first calculator is built without a table and replaced once the table
  // arrives. After failed requests `isLoading` is false although the table is still absent.
  const calculator = useMemo(
    () =>
      isBinance ? new BinanceFutureMarginCalculator(symbol, table) : factories[market]?.(symbol),
    [isBinance, table, market, symbol],
  );
  return { calculator, isLoading };
}
