/*
 * Checks the values of a grid form and turns them into a request. A check that fails throws a
 * message made by `str`, so control leaves at the first failure and the user sees one reason at a
 * time. `checkCommonParamsByLocal` runs the checks in a fixed order: the current price is verified
 * before the steps that compare with it, and the request is built once nothing has thrown. The fee
 * and profit checks ask for just the field they read, so they can also run without a full set of
 * parameters.
 */
import {
  type DecimalInput,
  ExchangeOrderType,
  formatPercent,
  type GridProParam,
  isNonZeroNumber,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { emptyFields } from '../shared/emptyFields';
import { GridCheckOpenPositionPriceLimit, getConditionDirection, startPriceOf } from './startPrice';
import { checkTakeProfitAndStopLost, priceOrNone } from './stopPrices';
import type { UserParams } from './UserParams';

const MIN_GRIDS = 2;
const MAX_GRIDS = 150;
const MAX_V3_GRIDS = 1000;

/** The minimum distance between the trigger price and the current one, as a fraction. */
const TRIGGER_DISTANCE = 0.0005;

/**
 * `||` makes a `maxGrids` of 0 count as unknown, so `MAX_V3_GRIDS` applies. For other bot types a
 * given `maxGrids` has no effect.
 */
export const maxGridsOf = (botType: string, maxGrids?: number): number =>
  botType === ExchangeOrderType.gridV3 ? maxGrids || MAX_V3_GRIDS : MAX_GRIDS;

export const checkRequiredParamsEmpty = (
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
): string[] => emptyFields({ grid_order_low: bottom, grid_order_high: top, gird_row_count: count });

function checkCount(row: number, { botType, maxGrids }: UserParams, str: Str): void {
  const max = maxGridsOf(botType, maxGrids);
  // Both limits are allowed: with a maximum of 150, the counts 2 and 150 pass and 151 throws.
  // `NaN` fails both comparisons, so it throws as well.
  if (row >= MIN_GRIDS && row <= max) return;
  throw botType === ExchangeOrderType.gridV3
    ? str('grid_count_range_wrong', { min: MIN_GRIDS, max })
    : str('grid_row_wrong');
}

function checkTriggerDistance(triggerPrice: string, currentPrice: string, str: Str): void {
  if (!isNonZeroNumber(triggerPrice)) return;
  const trigger = new SafeDecimal(triggerPrice);
  // At a current price of 20000 the two borders are 19990 and 20010. A trigger of 19995 is
  // refused, and so is 19990 itself, as both comparisons are strict. A trigger equal to the
  // current price takes the second branch and fails there.
  const priceAt = (distance: number) => SafeDecimal.add(1, distance).mul(currentPrice);
  const rate = formatPercent(TRIGGER_DISTANCE);
  if (trigger.lessThan(currentPrice)) {
    const isFarEnough = trigger.lessThan(priceAt(-TRIGGER_DISTANCE));
    if (!isFarEnough) throw str('trade_error_condition_need_less_than', { rate });
  } else {
    const isFarEnough = trigger.greaterThan(priceAt(TRIGGER_DISTANCE));
    if (!isFarEnough) throw str('trade_error_condition_need_greater_than', { rate });
  }
}

function checkMinimum(params: UserParams, str: Str): void {
  const { invest, minInvest, useAllCoins, symbol, earnCoin, earnCoinDisplay } = params;
  // Without a minimum there is nothing to compare. An investment of exactly the minimum passes.
  if (!minInvest || !new SafeDecimal(invest).lessThan(minInvest)) return;
  // A grid that invests both coins has a minimum for the quantity of each grid, in base coins.
  if (useAllCoins) {
    throw str('trade_error_low_amount', { amount: `${minInvest} ${symbol.baseDisplay}` });
  }
  const minimum = `${minInvest} ${earnCoinDisplay}`;
  throw earnCoin === symbol.base
    ? str('trade_error_low_amount', { amount: minimum })
    : str('trade_error_low_cost', { cost: minimum });
}

export function checkFee({ feeError }: Pick<UserParams, 'feeError'>, str: Str): void {
  if (feeError) throw str('trade_error_query_fee', { error: str(feeError) });
}

/** Refuses a grid if one of its steps, after fees, earns nothing. */
export function checkProfitPerGrid(
  { profitPerGrid }: Pick<UserParams, 'profitPerGrid'>,
  str: Str,
): void {
  // Missing profits don't block the grid: `undefined` and an empty list both pass.
  if (profitPerGrid?.some((profit) => profit <= 0)) {
    throw str('grid_error_profit_per_grid_is_zero');
  }
}

/**
 * The test for non-zero numbers has to stay, since a test of the sign alone can let zero through.
 */
const isAboveZero = (value: string) =>
  isNonZeroNumber(value) && new SafeDecimal(value).isPositive();

/**
 * Builds the part of the request that all kinds of grids share. Throws the user's message for the
 * first check that fails.
 */
export function checkCommonParamsByLocal(params: UserParams, str: Str): GridProParam {
  const { top, bottom, count, invest, trend, earnCoin, symbol, botType, gridType } = params;
  const { currentPrice, totalAvailable } = params;
  if (params.emptyErrors.length > 0) throw str('trade_params_not_fill_enough');
  if (!currentPrice) throw str('trade_query_ticker_error');
  checkFee(params, str);

  const row = new SafeDecimal(count).toNumber();
  checkCount(row, params, str);
  // Comes before the test for positive values, so a bottom of 5 with a top of 0 is reported as a
  // wrong range. Equal bounds are refused, too.
  if (new SafeDecimal(bottom).greaterThanOrEqualTo(top)) throw str('gird_price_range_error');
  if (![bottom, top, count, invest].every(isAboveZero)) {
    throw str('gird_params_need_great_than_zero');
  }

  // The checks below and the request use the same converted texts, so the prices that were checked
  // are the ones in the request.
  const triggerPrice = priceOrNone(params.triggerPrice);
  const stopLostPrice = priceOrNone(params.stopLostPrice);
  const takeProfitPrice = priceOrNone(params.takeProfitPrice);
  const startPrice = startPriceOf(triggerPrice, currentPrice);
  checkTakeProfitAndStopLost(trend, startPrice, top, bottom, str, takeProfitPrice, stopLostPrice);
  checkTriggerDistance(triggerPrice, currentPrice, str);
  checkMinimum(params, str);
  // Investing the whole balance is allowed; a larger amount throws.
  if (new SafeDecimal(invest).greaterThan(totalAvailable)) {
    throw str('trade_error_balance_not_enough');
  }
  const [buyLimit, sellLimit] = GridCheckOpenPositionPriceLimit(
    params.openPriceLimit,
    triggerPrice,
    currentPrice,
    params.useAllCoins,
    trend,
    symbol,
  );
  checkProfitPerGrid(params, str);

  return {
    base: symbol.base,
    quote: symbol.quote,
    type: botType,
    top,
    bottom,
    row,
    grid_type: gridType,
    earn_coin: earnCoin,
    trend,
    base_total_investment: earnCoin === symbol.base ? invest : '0',
    quote_total_investment: earnCoin === symbol.base ? '0' : invest,
    loss_stop: stopLostPrice,
    profit_stop: takeProfitPrice,
    condition: triggerPrice,
    condition_direction: getConditionDirection(triggerPrice, currentPrice),
    open_position_buy_limit: buyLimit,
    open_position_sell_limit: sellLimit,
    open_price: currentPrice,
    leverage: '1',
  };
}
