import type {
  DecimalInput,
  ExchangeSymbol,
  GRID_TYPE,
  GridTradeLimits,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { type GridNeeds, gridNeeds } from './gridVolume';
import { startPriceOf } from './startPrice';
import { usePriceLadder } from './usePriceLadder';

/**
 * How much a grid needs of each coin when it invests both; `undefined` until the limits for its
 * orders are known.
 */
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
  const ladder = usePriceLadder(top, bottom, count, gridType);
  return useMemo(
    () => limits && gridNeeds({ ladder, price, perVolume, fee }, limits, symbol),
    [ladder, price, perVolume, limits, symbol, fee],
  );
}
