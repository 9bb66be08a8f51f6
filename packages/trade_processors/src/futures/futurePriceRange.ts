import {
  type DecimalInput,
  type ExchangeSymbol,
  GRID_TREND,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

const { formatterDecimalToStr } = NumberCommonUtils;

interface LeveragedRange {
  openPrice: DecimalInput;
  bottom: DecimalInput;
  top: DecimalInput;
  trend: GRID_TREND;
  leverage: number;
}

/**
 * Returns a message if the range of a futures grid is too wide. With leverage L a position survives a
 * price move of about 1/L, and the exchange accepts orders only near the opening price.
 */
export function checkPriceRange(
  { openPrice, bottom, top, trend, leverage }: LeveragedRange,
  { multiplierUp, multiplierDown, precision }: ExchangeSymbol,
  str: Str,
): string | undefined {
  const lowest = isNonZeroNumber(multiplierDown) ? SafeDecimal.mul(multiplierDown, openPrice) : 0;
  const highest = isNonZeroNumber(multiplierUp)
    ? SafeDecimal.mul(multiplierUp, openPrice)
    : Number.POSITIVE_INFINITY;

  const checkBottom = (bound: SafeDecimal) => {
    const min = SafeDecimal.max(bound, lowest);
    if (!min.greaterThan(bottom)) return undefined;
    return str('grid_future_low_bottom', {
      min: formatterDecimalToStr(min, precision, SafeDecimal.ROUND_CEIL),
    });
  };
  const checkTop = (bound: DecimalInput) => {
    const max = SafeDecimal.min(bound, highest);
    if (!max.lessThan(top)) return undefined;
    return str('grid_future_high_top', { max: formatterDecimalToStr(max, precision) });
  };
  const isLong = trend === GRID_TREND.long;
  // With leverage L, a long position is liquidated at about (L − 1) ÷ L of its opening price, and a
  // short one at (L + 1) ÷ L.
  const numerator = isLong ? leverage - 1 : leverage + 1;
  // Divides last, so that a result of exactly 40000 doesn't become 39999.99.
  const liquidationPrice = SafeDecimal.mul(openPrice, numerator).div(leverage);
  // The limit for the opposite end of the range. Takes the opening price at which `end` would be the
  // liquidation price: the opposite end may lie as far from it as `end` does.
  const oppositeLimit = (end: DecimalInput) =>
    SafeDecimal.mul(end, 2 * leverage)
      .div(numerator)
      .sub(end);

  if (isLong) {
    // A long position without leverage is never liquidated, so its top has no limit of its own.
    const maxTop = leverage > 1 ? oppositeLimit(bottom) : Number.POSITIVE_INFINITY;
    return checkBottom(liquidationPrice) ?? checkTop(maxTop);
  }
  return checkTop(liquidationPrice) ?? checkBottom(oppositeLimit(top));
}
