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
export interface BorrowedFunds {
  /** Base coins of each grid. */
  perVolume: DecimalInput;
  debt: DecimalInput;
  /** How much the holdings must be worth, as a multiple of the debt. */
  liquidationBar: DecimalInput;
  pledgeBase: DecimalInput;
  pledgeQuote: DecimalInput;
}

/**
 * The price at which the grid is closed by force, as a decimal text: "" when there is none, since
 * it holds more than it owes at any price.
 *
 * What a grid holds depends on the price: so each line is asked in turn, from the dangerous end,
 * which price would be the last one with the holdings of that line.
 */
export function lastPriceOf(
  ladder: PriceLadder | undefined,
  trend: GRID_TREND,
  { perVolume, debt, liquidationBar, pledgeBase, pledgeQuote }: BorrowedFunds,
  symbol: ExchangeSymbol,
): string {
  if (!ladder || !isNonZeroNumber(debt)) return '';
  const owed = SafeDecimal.mul(debt, liquidationBar);
  const lines = ladder.all();
  let sum = new SafeDecimal(0);
  const holdings = lines.map((price, line) => {
    const base = SafeDecimal.mul(perVolume, lines.length - 1 - line).add(pledgeBase);
    const quote = sum.mul(perVolume).add(pledgeQuote);
    sum = sum.add(price);
    return { price, base, quote };
  });

  const write = (price: SafeDecimal): string => {
    const cut = NumberCommonUtils.formatterDecimal(price, symbol.precision);
    return cut.isFinite() && cut.greaterThan(0) ? cut.toFixed() : '';
  };

  if (trend === GRID_TREND.long) {
    for (const { price, base, quote } of holdings) {
      const last = owed.sub(quote).div(base);
      if (last.lessThanOrEqualTo(price)) return write(last);
    }
    return '';
  }
  let last = new SafeDecimal(0);
  for (const { price, base, quote } of holdings.reverse()) {
    last = quote.div(owed.sub(base));
    if (last.greaterThanOrEqualTo(price)) break;
  }
  return write(last);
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
  return lastPriceOf(createPriceLadder(top, bottom, count, gridType), trend, funds, symbol);
};
