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

/**
 * The text of what is wrong with a futures grid's range, if anything. With leverage L a position
 * survives a move of about one L-th of its price; and no order may lie further from the opening
 * price than the exchange takes.
 */
export function checkPriceRange(
  openPrice: DecimalInput,
  bottom: DecimalInput,
  top: DecimalInput,
  trend: GRID_TREND,
  leverage: number,
  str: Str,
  { multiplierUp, multiplierDown, precision }: ExchangeSymbol,
): string | undefined {
  const lowest = isNonZeroNumber(multiplierDown) ? SafeDecimal.mul(multiplierDown, openPrice) : 0;
  const highest = isNonZeroNumber(multiplierUp)
    ? SafeDecimal.mul(multiplierUp, openPrice)
    : undefined;

  const checkBottom = (bound: SafeDecimal) => {
    const min = SafeDecimal.max(bound, lowest);
    if (!min.greaterThan(bottom)) return undefined;
    return str('grid_future_low_bottom', {
      min: formatterDecimalToStr(min, precision, SafeDecimal.ROUND_CEIL),
    });
  };
  const checkTop = (bound?: SafeDecimal) => {
    const bounds = [bound, highest].filter((value) => value !== undefined);
    const max = bounds.length > 0 ? SafeDecimal.min(...bounds) : undefined;
    if (!max?.lessThan(top)) return undefined;
    return str('grid_future_high_top', { max: formatterDecimalToStr(max, precision) });
  };
  // Multiplied before it is divided, so that a bound of exactly 40000 is not 39999.99.
  const moved = (price: DecimalInput, by: number, of: number) => SafeDecimal.mul(price, by).div(of);
  /** The bound on the other side: as far from the safe price as the range's far end. */
  const mirrored = (end: DecimalInput, by: number) => moved(end, 2 * leverage, by).sub(end);

  if (trend === GRID_TREND.long) {
    return (
      checkBottom(moved(openPrice, leverage - 1, leverage)) ??
      checkTop(leverage > 1 ? mirrored(bottom, leverage - 1) : undefined)
    );
  }
  return (
    checkTop(moved(openPrice, leverage + 1, leverage)) ?? checkBottom(mirrored(top, leverage + 1))
  );
}
