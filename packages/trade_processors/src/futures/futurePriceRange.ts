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
  // Multiplies a price by a fraction. Divides last, so that a result of exactly 40000 doesn't
  // become 39999.99.
  const scaled = (price: DecimalInput, numerator: number, denominator: number) =>
    SafeDecimal.mul(price, numerator).div(denominator);
  // Calculates the limit for the other end of the range. At one opening price, `end` would be just
  // safe from liquidation. The other end may lie as far from that price as `end` does.
  const mirrored = (end: DecimalInput, safeLeverage: number) =>
    scaled(end, 2 * leverage, safeLeverage).sub(end);

  if (trend === GRID_TREND.long) {
    // A long position without leverage is never liquidated, so its top has no limit of its own.
    return (
      checkBottom(scaled(openPrice, leverage - 1, leverage)) ??
      checkTop(leverage > 1 ? mirrored(bottom, leverage - 1) : Number.POSITIVE_INFINITY)
    );
  }
  return (
    checkTop(scaled(openPrice, leverage + 1, leverage)) ?? checkBottom(mirrored(top, leverage + 1))
  );
}
