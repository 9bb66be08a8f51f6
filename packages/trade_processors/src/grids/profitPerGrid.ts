import {
  calcProfitPerGrid,
  type DecimalInput,
  formatPercent,
  type GRID_TYPE,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';

const TINY = 0.0001;

/**
 * The profit of each grid as a fraction: the smallest and the largest for equal steps, a single one
 * for equal ratios. `undefined` while the fee is unknown (""): the profit would look too high.
 */
export const useProfitPerGrid = (
  gridType: GRID_TYPE,
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  fee: DecimalInput,
): number[] | undefined =>
  useMemo(
    () =>
      fee === ''
        ? undefined
        : calcProfitPerGrid(gridType, top, bottom, count, fee)?.map((profit) =>
            new SafeDecimal(profit).toDecimalPlaces(profit < TINY ? 6 : 4).toNumber(),
          ),
    [gridType, top, bottom, count, fee],
  );

const percentText = (profit: number): string => {
  const decimals = Math.abs(profit) < TINY ? 4 : 2;
  return formatPercent(profit, { decimals });
};

/**
 * The profits of the grids as a text: "4.76%-5.00%". It is "" while there is nothing to show. Some
 * screens have a `separator` of their own.
 */
export function profitPerGridText(
  profitPerGrid: readonly number[] | undefined,
  separator?: string,
): string {
  if (profitPerGrid?.length !== 1 && profitPerGrid?.length !== 2) return '';
  const texts = [...new Set(profitPerGrid.map(percentText))];
  // Negative figures are joined by "~", since a dash could be read as a minus.
  return texts.join(separator ?? (profitPerGrid.some((profit) => profit < 0) ? ' ~ ' : '-'));
}
