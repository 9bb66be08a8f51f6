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

/** What a grid on borrowed coins trades and owes. */
interface BorrowedFunds {
  /** Base coins of each grid. */
  perVolume: DecimalInput;
  debt: DecimalInput;
  /** How much the holdings must be worth, as a multiple of the debt. */
  liquidationBar: DecimalInput;
  pledgeBase: DecimalInput;
  pledgeQuote: DecimalInput;
}

/** The first line that fulfils a condition which all lines after it fulfil too. */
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
 * The price at which the grid is closed by force, as a decimal text: "" when there is none, since
 * it holds more than it owes at any price.
 *
 * What a grid holds changes at each line, so the price follows from the holdings of one line: the
 * outermost, seen from the safe end, at which they still cover the debt. Lines on either side of it
 * are all alike, so it is found by halving.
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
    const held = baseAt(line).mul(price).add(quoteAt(line));
    return held.greaterThanOrEqualTo(isLong ? owed : owed.mul(price));
  };

  const border = firstLine(ladder.count, (line) => isCovered(line) === isLong);
  if (isLong && border === ladder.count) return '';
  const line = isLong ? border : Math.max(border - 1, 0);
  const price = isLong
    ? owed.sub(quoteAt(line)).div(baseAt(line))
    : quoteAt(line).div(owed.sub(baseAt(line)));
  // The last digits are rounding errors of divisions, and cutting them would make 5327.48 of
  // 5327.49.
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
