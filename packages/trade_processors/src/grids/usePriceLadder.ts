import type { DecimalInput, GRID_TYPE } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { createPriceLadder, type PriceLadder } from './priceLadder';

/** The lines of a form's grid, calculated again for another range but not for each price. */
export const usePriceLadder = (
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  gridType: GRID_TYPE,
): PriceLadder | undefined =>
  useMemo(() => createPriceLadder(top, bottom, count, gridType), [top, bottom, count, gridType]);
