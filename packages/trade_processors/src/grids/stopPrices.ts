import {
  type DecimalInput,
  GRID_TREND,
  isNonZeroNumber,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/** Returns the user's input unchanged, but "" for a price of 0, which means no price. */
export const priceOrNone = (price: string): string => (isNonZeroNumber(price) ? price : '');

interface StopMessages {
  profit: string;
  loss: string;
}

interface Stops {
  trend: GRID_TREND;
  /** One of the two stop prices has to lie above `highest`, the other one below `lowest`. */
  highest: DecimalInput;
  lowest: DecimalInput;
  takeProfit: string;
  stopLoss: string;
}

/**
 * Checks the two stop prices of a grid. A long grid takes its profit above its price range and
 * stops its loss below it, a short grid reversed.
 */
function checkStops(
  { trend, highest, lowest, takeProfit, stopLoss }: Stops,
  messages: Record<GRID_TREND, StopMessages>,
  str: Str,
): void {
  const isAbove = (price: string) => new SafeDecimal(price).greaterThan(highest);
  const isBelow = (price: string) => new SafeDecimal(price).lessThan(lowest);
  const isLong = trend === GRID_TREND.long;
  const isOnProfitSide = isLong ? isAbove : isBelow;
  const isOnLossSide = isLong ? isBelow : isAbove;
  const { profit, loss } = isLong ? messages.long : messages.short;

  if (takeProfit && !isOnProfitSide(takeProfit)) throw str(profit);
  if (stopLoss && !isOnLossSide(stopLoss)) throw str(loss);
}

/**
 * Checks the stop prices of a new grid, where "" means none. Throws the user's message for the
 * first error.
 */
export const checkTakeProfitAndStopLost = (
  trend: GRID_TREND,
  price: DecimalInput,
  top: DecimalInput,
  bottom: DecimalInput,
  str: Str,
  takeProfit: string,
  stopLoss: string,
): void =>
  checkStops(
    {
      trend,
      highest: SafeDecimal.max(top, price),
      lowest: SafeDecimal.min(bottom, price),
      takeProfit,
      stopLoss,
    },
    {
      long: { profit: 'grid_bullish_take_profit_error', loss: 'grid_bullish_stop_loss_error' },
      short: { profit: 'grid_bealish_take_profit_error', loss: 'grid_bealish_stop_loss_error' },
    },
    str,
  );

/**
 * Checks the stop prices of a running grid. They only have to lie on the right sides of the current
 * price, which may have left the grid's range.
 */
export const checkTakeProfitAndStopLostForRunningOrder = (
  trend: GRID_TREND,
  price: DecimalInput,
  str: Str,
  takeProfit: string,
  stopLoss: string,
): void =>
  checkStops(
    { trend, highest: price, lowest: price, takeProfit, stopLoss },
    {
      long: {
        profit: 'grid_bullish_take_profit_error_current_price',
        loss: 'grid_bullish_stop_loss_error_current_price',
      },
      short: {
        profit: 'grid_bealish_take_profit_error_current_price',
        loss: 'grid_bealish_stop_loss_error_current_price',
      },
    },
    str,
  );

/** The values of a grid with leverage on which its liquidation depends. */
interface Liquidation {
  trend: GRID_TREND;
  quote: string;
  /** "" or 0 when the grid can't be liquidated, or when its liquidation price isn't known. */
  liquidationPrice: DecimalInput;
}

/**
 * Throws the user's message for a stop loss that a grid would reach only after its liquidation, or
 * at the same price.
 */
export function checkStopLossBeforeLiquidation(
  stopLoss: string,
  { trend, quote, liquidationPrice }: Liquidation,
  str: Str,
): void {
  if (!stopLoss || !isNonZeroNumber(liquidationPrice)) return;
  const isLong = trend === GRID_TREND.long;
  const price = new SafeDecimal(liquidationPrice);
  const isStoppedFirst = isLong ? price.lessThan(stopLoss) : price.greaterThan(stopLoss);
  if (isStoppedFirst) return;
  throw str(
    isLong
      ? 'grid_bullish_stop_loss_error_liquidation'
      : 'grid_bealish_stop_loss_error_liquidation',
    { price: price.toFixed(), quote },
  );
}
