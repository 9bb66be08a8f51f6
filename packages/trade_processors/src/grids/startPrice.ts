import {
  type DecimalInput,
  type ExchangeSymbol,
  GRID_TREND,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** The price at which the bot will begin: the trigger price, or the current one without a trigger. */
export const startPriceOf = (triggerPrice: string, currentPrice: string): string =>
  isNonZeroNumber(triggerPrice) ? triggerPrice : currentPrice;

/** Which way the price has to go to reach the trigger: "1" up, "-1" down. */
export function getConditionDirection(
  triggerPrice: DecimalInput,
  currentPrice: DecimalInput,
): '1' | '-1' | undefined {
  if (!isNonZeroNumber(triggerPrice)) return undefined;
  return new SafeDecimal(triggerPrice).greaterThanOrEqualTo(currentPrice) ? '1' : '-1';
}

/**
 * The price limits of a grid's first orders: a long grid has a highest purchase price, a short grid
 * a lowest selling price. Grids that invest both coins have no such limits.
 */
export function GridCheckOpenPositionPriceLimit(
  /**
   * How far the price of the first orders may lie from the start price, as a fraction; "" for no
   * limit.
   */
  ratio: string,
  triggerPrice: string,
  currentPrice: string,
  useAllCoins: boolean | undefined,
  trend: GRID_TREND,
  symbol: ExchangeSymbol,
): [buyLimit: string | undefined, sellLimit: string | undefined] {
  const price = startPriceOf(triggerPrice, currentPrice);
  if (!ratio || !isNonZeroNumber(price) || useAllCoins !== false) return [undefined, undefined];
  const limitAt = (factor: SafeDecimal) =>
    NumberCommonUtils.formatterDecimalToStr(factor.mul(price), symbol.precision);
  return trend === GRID_TREND.long
    ? [limitAt(SafeDecimal.add(1, ratio)), undefined]
    : [undefined, limitAt(SafeDecimal.sub(1, ratio))];
}
