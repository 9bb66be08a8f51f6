import type { DecimalInput, GRID_TYPE } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { createPriceLadder, type PriceLadder } from './priceLadder';

/**
 * The price lines of the grid in a form. They are calculated again when the user changes the grid,
 * but not for each new market price.
 */
export const usePriceLadder = (
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  gridType: GRID_TYPE,
): PriceLadder | undefined =>
  useMemo(() => createPriceLadder(top, bottom, count, gridType), [top, bottom, count, gridType]);
