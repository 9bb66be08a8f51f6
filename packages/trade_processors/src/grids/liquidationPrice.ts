import {
  type DecimalInput,
  type ExchangeSymbol,
  GRID_TREND,
  type GRID_TYPE,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { createPriceLadder, type PriceLadder } from './priceLadder';

interface BorrowedFunds {
  /** The base coins that each grid trades. */
  perVolume: DecimalInput;
  debt: DecimalInput;
  /** The grid is liquidated when its coins are worth less than this multiple of its debt. */
  liquidationBar: DecimalInput;
  pledgeBase: DecimalInput;
  pledgeQuote: DecimalInput;
}

/**
 * Finds the first line of a grid that fulfils a condition. It uses a binary search, so all lines
 * after this one have to fulfil the condition, too.
 */
function firstLine(count: number, fulfils: (line: number) => boolean): number {
  let first = 0;
  let beyond = count;
  while (first < beyond) {
    const middle = Math.floor((first + beyond) / 2);
    if (fulfils(middle)) beyond = middle;
    else first = middle + 1;
  }
  return first;
}

/**
 * The liquidation price of a grid on borrowed coins, as a decimal text; "" when its coins cover the
 * debt at any price. The grid's coins change at each line, so the price depends on the last line at
 * which they still cover the debt while the grid is losing. A binary search finds this line, since
 * no line beyond it covers the debt.
 */
export function findLiquidationPrice(
  ladder: PriceLadder | undefined,
  trend: GRID_TREND,
  { perVolume, debt, liquidationBar, pledgeBase, pledgeQuote }: BorrowedFunds,
  symbol: ExchangeSymbol,
): string {
  if (!ladder || !isNonZeroNumber(debt)) return '';
  const isLong = trend === GRID_TREND.long;
  const owed = SafeDecimal.mul(debt, liquidationBar);
  const baseAt = (line: number) =>
    SafeDecimal.mul(perVolume, ladder.count - 1 - line).add(pledgeBase);
  const quoteAt = (line: number) => ladder.sumBelow(line).mul(perVolume).add(pledgeQuote);
  const isCovered = (line: number) => {
    const price = ladder.priceAt(line);
    const coinValue = baseAt(line).mul(price).add(quoteAt(line));
    return coinValue.greaterThanOrEqualTo(isLong ? owed : owed.mul(price));
  };

  const border = firstLine(ladder.count, (line) => isCovered(line) === isLong);
  const isNeverCovered = isLong && border === ladder.count;
  if (isNeverCovered) return '';
  const line = isLong ? border : Math.max(border - 1, 0);
  const price = isLong
    ? owed.sub(quoteAt(line)).div(baseAt(line))
    : quoteAt(line).div(owed.sub(baseAt(line)));
  // Removes the rounding errors of divisions: otherwise cutting the decimals could turn 5327.49 into
  // 5327.48.
  const exact = price.toSignificantDigits(16);
  const cut = NumberCommonUtils.formatterDecimal(exact, symbol.precision);
  return cut.greaterThan(0) ? cut.toFixed() : '';
}

export const calculateLiquidationPrice = (
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  liquidationBar: DecimalInput,
  trend: GRID_TREND,
  perVolume: DecimalInput,
  debt: DecimalInput,
  gridType: GRID_TYPE,
  symbol: ExchangeSymbol,
  pledgeBase: DecimalInput,
  pledgeQuote: DecimalInput,
): string => {
  const funds = { perVolume, debt, liquidationBar, pledgeBase, pledgeQuote };
  return findLiquidationPrice(
    createPriceLadder(top, bottom, count, gridType),
    trend,
    funds,
    symbol,
  );
};
