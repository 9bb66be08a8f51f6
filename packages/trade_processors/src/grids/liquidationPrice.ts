import {
  type DecimalInput,
  type ExchangeSymbol,
  GRID_TREND,
  type GRID_TYPE,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { createPriceLadder } from './priceLadder';

/**
 * The price at which a grid on borrowed coins is closed by force, as a decimal text: "" when there
 * is none, since the grid holds more than it owes at any price.
 *
 * What a grid holds depends on the price: so each line is asked in turn, from the dangerous end,
 * which price would be the last one with the holdings of that line.
 */
export function calculateLiquidationPrice(
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  /** How much the holdings must be worth, as a multiple of the debt. */
  liquidationBar: DecimalInput,
  trend: GRID_TREND,
  perVolume: DecimalInput,
  debt: DecimalInput,
  gridType: GRID_TYPE,
  symbol: ExchangeSymbol,
  pledgeBase: DecimalInput,
  pledgeQuote: DecimalInput,
): string {
  const ladder = createPriceLadder(top, bottom, count, gridType);
  if (!ladder || !isNonZeroNumber(debt)) return '';
  const owed = SafeDecimal.mul(debt, liquidationBar);

  const lastPriceAt = (line: number): SafeDecimal => {
    const base = SafeDecimal.mul(perVolume, ladder.count - 1 - line).add(pledgeBase);
    const quote = ladder.sumBelow(line).mul(perVolume).add(pledgeQuote);
    return trend === GRID_TREND.long ? owed.sub(quote).div(base) : quote.div(owed.sub(base));
  };

  const write = (price: SafeDecimal): string => {
    const cut = NumberCommonUtils.formatterDecimal(price, symbol.precision);
    return cut.isFinite() && cut.greaterThan(0) ? cut.toFixed() : '';
  };

  if (trend === GRID_TREND.long) {
    for (let line = 0; line < ladder.count; line += 1) {
      const price = lastPriceAt(line);
      if (price.lessThanOrEqualTo(ladder.priceAt(line))) return write(price);
    }
    return '';
  }
  for (let line = ladder.count - 1; line > 0; line -= 1) {
    const price = lastPriceAt(line);
    if (price.greaterThanOrEqualTo(ladder.priceAt(line))) return write(price);
  }
  return write(lastPriceAt(0));
}
