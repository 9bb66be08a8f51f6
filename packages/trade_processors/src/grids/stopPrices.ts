import {
  type DecimalInput,
  GRID_TREND,
  isNonZeroNumber,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/** As typed: a price of 0 stands for none. */
export const priceOrNone = (price: string): string => (isNonZeroNumber(price) ? price : '');

interface StopMessages {
  profit: string;
  loss: string;
}

/** Profit is taken where the trend leads, and losses are stopped on the other side. */
function checkStops(
  trend: GRID_TREND,
  upperBounds: DecimalInput[],
  lowerBounds: DecimalInput[],
  str: Str,
  takeProfit: string,
  stopLoss: string,
  messages: Record<GRID_TREND, StopMessages>,
): void {
  const isAbove = (price: string) =>
    new SafeDecimal(price).greaterThan(SafeDecimal.max(...upperBounds));
  const isBelow = (price: string) =>
    new SafeDecimal(price).lessThan(SafeDecimal.min(...lowerBounds));
  const isLong = trend === GRID_TREND.long;
  const { profit, loss } = isLong ? messages.long : messages.short;

  if (takeProfit && !(isLong ? isAbove : isBelow)(takeProfit)) throw str(profit);
  if (stopLoss && !(isLong ? isBelow : isAbove)(stopLoss)) throw str(loss);
}

/** For a new grid. Throws the text of the first price that is wrong; "" stands for none. */
export const checkTakeProfitAndStopLost = (
  trend: GRID_TREND,
  price: DecimalInput,
  top: DecimalInput,
  bottom: DecimalInput,
  str: Str,
  takeProfit: string,
  stopLoss: string,
): void =>
  checkStops(trend, [top, price], [bottom, price], str, takeProfit, stopLoss, {
    long: { profit: 'grid_bullish_take_profit_error', loss: 'grid_bullish_stop_loss_error' },
    short: { profit: 'grid_bealish_take_profit_error', loss: 'grid_bealish_stop_loss_error' },
  });

/** For a grid that runs already: only its price counts, since it may have left its range. */
export const checkTakeProfitAndStopLostForRunningOrder = (
  trend: GRID_TREND,
  price: DecimalInput,
  str: Str,
  takeProfit: string,
  stopLoss: string,
): void =>
  checkStops(trend, [price], [price], str, takeProfit, stopLoss, {
    long: {
      profit: 'grid_bullish_take_profit_error_current_price',
      loss: 'grid_bullish_stop_loss_error_current_price',
    },
    short: {
      profit: 'grid_bealish_take_profit_error_current_price',
      loss: 'grid_bealish_stop_loss_error_current_price',
    },
  });
