import {
  ExchangeID,
  type ExchangeSymbol,
  type LeverageConfigures,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useCallback, useMemo } from 'react';
import type { Observable } from 'rxjs';
import { BinanceFutureMarginCalculator } from './BinanceFutureMarginCalculator';
import { BitgetFutureMarginCalculator } from './BitgetFutureMarginCalculator';
import { ByBitFutureMarginCalculator } from './ByBitFutureMarginCalculator';
import { FTXFutureMarginCalculator } from './FTXFutureMarginCalculator';
import type { FutureMarginCalculator } from './FutureMarginCalculator';
import { MXCFutureMarginCalculator } from './MXCFutureMarginCalculator';
import { useLeverageTable } from './useLeverageTable';

function withFullPosition(symbol: ExchangeSymbol): FutureMarginCalculator {
  const calculator = new FTXFutureMarginCalculator(symbol);
  calculator.isFullPosition = true;
  return calculator;
}

const makers: Readonly<Record<string, (symbol: ExchangeSymbol) => FutureMarginCalculator>> = {
  [ExchangeID.BYBIT]: (symbol) => new ByBitFutureMarginCalculator(symbol),
  [ExchangeID.MXC]: (symbol) => new MXCFutureMarginCalculator(symbol),
  [ExchangeID.FTX]: withFullPosition,
  [ExchangeID.BITGET]: (symbol) => new BitgetFutureMarginCalculator(symbol),
};

/** The exchange's own way to reckon with margins; nothing for exchanges that we don't know. */
export function useMarginCalculator(
  tradeAPI: Pick<TradeAPIImpl, 'requestBinanceLeverageConfigures'>,
  market: string,
  symbol: ExchangeSymbol,
): FutureMarginCalculator | undefined {
  const isBinance = market === ExchangeID.BINANCE;
  const request = useCallback(
    (): Observable<LeverageConfigures> =>
      tradeAPI.requestBinanceLeverageConfigures(ExchangeID.BINANCE),
    [tradeAPI],
  );
  const table = useLeverageTable(
    isBinance ? request : undefined,
    symbol.base,
    symbol.quote,
    'BinanceFutureMarginCalculator',
  );
  return useMemo(
    () => (isBinance ? new BinanceFutureMarginCalculator(symbol, table) : makers[market]?.(symbol)),
    [isBinance, table, market, symbol],
  );
}
