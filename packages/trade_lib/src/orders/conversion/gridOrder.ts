/*
 * Turns the server's record of a grid bot into an order that carries a grid record.
 * `convertGridOrder` has the outer order built first, then the grid record from the bot's data,
 * and stores the second in the field of the first that belongs to the bot's type. Grids of type
 * `grid_v3` and `future_grid` get further figures merged into the same grid object. The investment
 * is valued twice, in the quote coin and in the coin that the bot earns.
 */
import { leadingNumberOrZero, numberOrAbsent, numberOrZero } from '../../checks/wireValues';
import type { ExchangeOrder } from '../ExchangeOrder';
import { _calcTotalCostByEarnBase, _calcTotalCostByEarnQuote, earnsBase } from '../gridEarnings';
import { gridOrderKeyByType } from '../innerOrder';
import { convertBotState, handleState } from '../orderState';
import type { InnerOrderInfo } from '../records/InnerOrderInfo';
import type { GridRecord } from '../wire/botRecord';
import type { FutureGridData, GridData } from '../wire/gridData';
import { _convertToExternalOrderInfo, type BaseDisplay } from './commonBotFields';

/** Whether a bot with a start condition is still waiting for its price or has been triggered. */
function startCondition(data: GridData, isRunning: boolean) {
  // The server may send null, nothing or "0" for a bot without a condition, and all three count as
  // none. A price without a direction isn't a condition either.
  const isConditional = Number(data.condition ?? 0) !== 0 && data.condition_direction != null;
  const isTriggered = data.trigger_time != null;
  // A waiting bot stops waiting when it is stopped, hence `isRunning`. `conditionTriggered`
  // doesn't depend on it and stays true after the bot has ended.
  return {
    isConditionAndNotTriggered: isConditional && !isTriggered && isRunning,
    conditionTriggered: isConditional && isTriggered,
  };
}

/**
 * Reads most figures with `numberOrZero`. The others are for figures that are special when they are
 * missing (`numberOrAbsent` gives `undefined`, `Number` gives NaN), or that may have a unit behind
 * them (`leadingNumberOrZero`).
 */
export function _convertToInnerOrderInfo(record: GridRecord): InnerOrderInfo {
  const data: GridData = record.kv_order_data;
  // Mind the names: `initPrice` comes from `open_price`, while `openInitPrice` below comes from
  // `init_price`. The field `openPrice` passes on the value of `open_price` as the server sent it.
  const initPrice = leadingNumberOrZero(data.open_price);
  const initBaseAmount = leadingNumberOrZero(data.base_total_investment);
  const initQuoteAmount = leadingNumberOrZero(data.quote_total_investment);
  // Stays `undefined` if absent. Both cost calculations get it along with the open price, and a
  // condition other than 0 takes that price's place: 0.5 base and 1000 quote are worth 11000 at an
  // open price of 20000, but 13500 with a condition of 25000.
  const condition = numberOrAbsent(data.condition);
  const baseTotalAmount = leadingNumberOrZero(data.base_total_amount);
  const quoteTotalAmount = leadingNumberOrZero(data.quote_total_amount);
  const gridProfit = numberOrZero(data.grid_profit);
  const trendAndCoin = { trend: data.trend, earnCoin: data.earn_coin };
  // Both functions take the same arguments and differ in the coin of the result. The bot's type
  // decides together with the trend, the earned coin and the base, so a `grid_pro` with a short
  // trend is valued in base, but a `grid_classic` with the same trend in quote.
  const calcTotalCost = earnsBase(record.kv_order_type, trendAndCoin, record.base)
    ? _calcTotalCostByEarnBase
    : _calcTotalCostByEarnQuote;
  // Uses the same two steps as the outer order's `isRunning`, so the two can't disagree about
  // whether the bot runs.
  const start = startCondition(data, handleState(convertBotState(record.status)));
  // `totalInvest` is in the quote coin for each type, `totalCost` in the earned coin; add them up
  // or compare them only if the bot earns quote. `latestPrice`, `totalProfit`, `unRealizedProfit`
  // and the three percentages are 0 because they aren't read from the record, so a 0 there says
  // nothing about the bot. The risk defaults use `??`, which keeps a 0 from the server, and
  // `safeRiskDegree` is read from `risk_rate`, not from `risk_degree`.
  return {
    high: Number(data.top),
    low: Number(data.bottom),
    stop: numberOrAbsent(data.loss_stop),
    number: Number(data.row),
    amount: Number(data.per_volume),
    trailing: numberOrAbsent(data.profit_stop),
    openInitPrice: leadingNumberOrZero(data.init_price),
    gridType: data.grid_type,
    openPrice: data.open_price,
    earnCoin: data.earn_coin,
    trend: data.trend,
    openAction: data.open_action,
    openBaseAmount: leadingNumberOrZero(data.open_base_amount),
    openQuoteAmount: leadingNumberOrZero(data.open_quote_amount),
    initPrice,
    initBaseAmount,
    initQuoteAmount,
    latestBaseAmount: baseTotalAmount,
    latestQuoteAmount: quoteTotalAmount,
    baseAmount: leadingNumberOrZero(data.base_amount),
    quoteAmount: leadingNumberOrZero(data.quote_amount),
    latestPrice: 0,
    closedPrice: numberOrZero(data.closed_price),
    totalInvest: _calcTotalCostByEarnQuote(initBaseAmount, initPrice, condition, initQuoteAmount),
    totalCost: calcTotalCost(initBaseAmount, initPrice, condition, initQuoteAmount),
    gridProfit,
    gridProfitOriginal: gridProfit,
    totalProfit: 0,
    unRealizedProfit: 0,
    gridProfitPercent: 0,
    unrealizedProfitPercent: 0,
    totalProfitPercent: 0,
    pairedFeeInBase: numberOrZero(data.paired_fee_in_base),
    pairedFeeInQuote: numberOrZero(data.paired_fee_in_quote),
    filledOrdersAmount: numberOrZero(data.closed_exchange_order_count),
    transactionAmount: numberOrZero(data.placed_exchange_order_count),
    convertCoin: data.convert_into_earn_coin,
    canRetry: data.can_retry,
    lastRetryTime: data.last_retry_time,
    isAutoStopped: data.is_auto_stopped || false,
    trx_24h: data.trx_24h || 0,
    trx_history: data.exchange_order_paired_count || 0,
    condition,
    conditionDirection: numberOrAbsent(data.condition_direction),
    triggerTime: data.trigger_time ?? 0,
    isConditionAndNotTriggered: start.isConditionAndNotTriggered,
    conditionTriggered: start.conditionTriggered,
    leverage: numberOrZero(data.leverage),
    loanCoin: data.loan_coin,
    loanAmount: numberOrZero(data.loan_amount),
    interestAmount: numberOrZero(data.interest_amount),
    liquidatedTriggered: data.liquidated_triggered || false,
    liquidatedPrice: numberOrZero(data.liquidate_price),
    liquidatedDirection: numberOrZero(data.liquidate_direction),
    blowUpPrice: numberOrZero(data.blow_up_price),
    baseTotalAmount,
    quoteTotalAmount,
    baseFeeReserve: numberOrZero(data.base_fee_reserve),
    baseFeeRemain: numberOrZero(data.base_fee_remain),
    quoteFeeReserve: numberOrZero(data.quote_fee_reserve),
    quoteFeeRemain: numberOrZero(data.quote_fee_remain),
    averageCost: numberOrZero(data.average_cost),
    riskDegree: Number(data.risk_degree ?? 1.1),
    safeRiskDegree: Number(data.risk_rate ?? 1.3),
    baseMargin: numberOrZero(data.base_margin),
    quoteMargin: numberOrZero(data.quote_margin),
    totalFeeInBase: numberOrZero(data.total_fee_in_base),
    totalFeeInQuote: numberOrZero(data.total_fee_in_quote),
    feeTotalInvest: numberOrZero(data.fee_total_investment),
    avgOpenPrice: numberOrZero(data.grid_average_open_price),
    profitWithdrawn: numberOrZero(data.profit_withdrawn),
    openPositionBuyLimit: numberOrAbsent(data.open_position_buy_limit),
    openPositionSellLimit: numberOrAbsent(data.open_position_sell_limit),
  };
}

/**
 * Holds the figures that a futures grid has on top of the common ones. An absent amount becomes 0,
 * but the margin coin is passed on as it is.
 */
function convertFutures(data: FutureGridData) {
  return {
    marginCoin: data.future_margin_coin,
    lockedMargin: numberOrZero(data.future_locked_margin),
    lockedPosition: numberOrZero(data.future_locked_position),
    futurePosition: numberOrZero(data.future_position),
    realizedProfit: numberOrZero(data.future_realized_profit),
    initMargin: numberOrZero(data.future_init_margin),
    chargedMargin: numberOrZero(data.future_charged_margin),
    futureFeeTotal: numberOrZero(data.future_fee_total),
    marginReserve: numberOrZero(data.future_margin_reserve),
    swapFeeTotal: numberOrZero(data.swap_fee_total),
    realInitMargin: numberOrZero(data.future_real_init_margin),
    realInitMarginDiff: numberOrZero(data.future_real_init_margin_diff),
  };
}

/**
 * Converts a bot of the eight newer grid types. Each type keeps the grid record in a field of its
 * own.
 */
export function convertGridOrder(record: GridRecord, display: BaseDisplay): ExchangeOrder {
  const order = _convertToExternalOrderInfo(record, display.baseDisplay, display.isLeverage);
  const grid = _convertToInnerOrderInfo(record);
  switch (record.kv_order_type) {
    case 'grid_v3':
      // `Object.assign` adds to `grid` itself, which is fresh from the conversion above, so no
      // other order is changed. The `case` also narrows the type of the record, without which
      // `base_need` and `quote_need` couldn't be read here.
      order.exchangeGridV3Order = Object.assign(grid, {
        baseNeed: numberOrZero(record.kv_order_data.base_need),
        quoteNeed: numberOrZero(record.kv_order_data.quote_need),
      });
      break;
    case 'future_grid':
      order.exchangeFutureGridOrder = Object.assign(grid, convertFutures(record.kv_order_data));
      break;
    default:
      // The six remaining types need no extra figures, and the map names the field for each. A
      // type with figures of its own needs a `case` above, or they are dropped.
      order[gridOrderKeyByType[record.kv_order_type]] = grid;
  }
  return order;
}
