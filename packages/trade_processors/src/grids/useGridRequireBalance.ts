import type {
  DecimalInput,
  ExchangeSymbol,
  GRID_TYPE,
  GridTradeLimits,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { calculateGridRequireBalance, type GridNeeds } from './gridVolume';
import { startPriceOf } from './startPrice';

/** Nothing while the limits are unknown. */
export function useGridRequireBalance(
  top: string,
  bottom: string,
  count: string,
  gridType: GRID_TYPE,
  currentPrice: string,
  triggerPrice: string,
  perVolume: string,
  limits: GridTradeLimits | undefined,
  symbol: ExchangeSymbol,
  fee: DecimalInput,
): GridNeeds | undefined {
  const price = startPriceOf(triggerPrice, currentPrice);
  return useMemo(
    () =>
      limits &&
      calculateGridRequireBalance(
        top,
        bottom,
        count,
        gridType,
        price,
        perVolume,
        limits,
        symbol,
        fee,
      ),
    [top, bottom, count, gridType, price, perVolume, limits, symbol, fee],
  );
}
