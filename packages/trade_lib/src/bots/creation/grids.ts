/*
 * Translates the parameters of three kinds of grid form into a `BotOrder`. Each builder is a pure
 * mapping; they differ in path, in field names and in how an empty field is sent: left out, as
 * null or as the text "0".
 */
import type { GridParam, GridProParam, IGParam } from '../../orders/CreateOrderRequest';
import { type BotOrder, beginnersTag, orNull, pathOfGrid, SHARED_PATH, whenSet } from './BotOrder';

/**
 * Renames the form's fields to the service's: `high` becomes `top`, `number` becomes `row`,
 * `amount` becomes `per_volume`. A fee rate of 0 counts as empty, so it is left out.
 */
export function oldGrid(grid: GridParam): BotOrder {
  return {
    kv_order_type: 'grid',
    path: SHARED_PATH,
    base: grid.base,
    quote: grid.quote,
    kv_order_data: {
      top: grid.high,
      bottom: grid.low,
      row: grid.number,
      per_volume: grid.amount,
      loss_stop: grid.stop,
      ...whenSet('user_defined_fee_rate', grid.feeRate),
      ...(grid.feeRateToExchange ? { fee_set_to_exchange: 1 } : {}),
    },
    tag_info: beginnersTag(grid.userFirstOrder),
  };
}

/** Describes a new bot of the eight newer grid types, which all take the same parameters. */
export function newerGrid(grid: GridProParam): BotOrder {
  // An empty investment is sent as "0", but other optional fields become null: an empty `leverage`
  // gives null. The type also sets the path, so `grid_pro` goes to `/order/grid_pro/create` and
  // `grid_v3` to `/orders/grid_v3/`.
  return {
    kv_order_type: grid.type,
    path: pathOfGrid(grid.type),
    base: grid.base,
    quote: grid.quote,
    acceptsIgnoreState: true,
    kv_order_data: {
      top: grid.top,
      bottom: grid.bottom,
      row: grid.row,
      grid_type: grid.grid_type,
      earn_coin: grid.earn_coin,
      trend: grid.trend,
      base_total_investment: grid.base_total_investment || '0',
      quote_total_investment: grid.quote_total_investment || '0',
      open_position_buy_limit: orNull(grid.open_position_buy_limit),
      open_position_sell_limit: orNull(grid.open_position_sell_limit),
      loss_stop: orNull(grid.loss_stop),
      profit_stop: orNull(grid.profit_stop),
      condition: orNull(grid.condition),
      condition_direction: orNull(grid.condition_direction),
      leverage: orNull(grid.leverage),
      per_volume: orNull(grid.per_volume),
      open_price: orNull(grid.open_price),
    },
    tag_info: beginnersTag(grid.userFirstOrder),
  };
}

/**
 * Uses the shared path, so only `kv_order_type` tells the service which bot to create.
 */
export function infinityGrid(grid: IGParam): BotOrder {
  return {
    kv_order_type: grid.type,
    path: SHARED_PATH,
    base: grid.base,
    quote: grid.quote,
    kv_order_data: {
      invest: grid.invest,
      invest_allocate: grid.invest_allocate,
      bottom: grid.bottom,
      rate: grid.rate,
      profit_stop: orNull(grid.profit_stop),
      loss_stop: orNull(grid.loss_stop),
      invest_coin: orNull(grid.invest_coin),
    },
  };
}
