/*
 * Converts the records of old grid bots and infinity grids into orders. Both kinds go through
 * `convertPairedGrid`, which reads the fields they share; the converter of each kind then adds its
 * own fields to that object. The exported functions hand the result to `convertBotWith` together
 * with the close time and a message. Unrealized profits, total profits and profit percentages are
 * set to 0 here, whatever the record holds.
 */
import {
  leadingNumberOrZero,
  numberOrAbsent,
  numberOrZero,
  textOrAbsent,
} from '../../checks/wireValues';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { InfinityGridOrder, OldGridOrder } from '../records/PairedGridOrder';
import type { InfinityGridRecord, OldGridRecord } from '../wire/botRecord';
import type { InfinityGridData, OldGridData } from '../wire/gridData';
import { type BaseDisplay, convertBotWith } from './commonBotFields';

/**
 * Builds a new object on each call. Both callers extend it in place with `Object.assign`, so it
 * must not become a shared constant, and a key they add under the same name would replace the one
 * from here.
 */
function convertPairedGrid(data: OldGridData | InfinityGridData) {
  const initPrice = leadingNumberOrZero(data.init_price);
  // The investment is counted in quote coins: a price of 2 with 3 base coins and 10 quote coins
  // gives 2 × 3 + 10 = 16. The sum stays a decimal until the end, since plain numbers could bring
  // in rounding errors. A missing fee rate becomes null and a missing closing price undefined, so
  // neither can be mistaken for a real 0.
  return {
    unrealizedProfit: 0,
    unrealizedProfitPercent: 0,
    puredUnrealizedProfit: 0,
    puredUnrealizedProfitPercent: 0,
    totalProfit: 0,
    totalProfitPercent: 0,
    puredTotalProfit: 0,
    puredTotalProfitPercent: 0,
    queryOrderTimestamp: 0,
    initPrice,
    totalInvest: SafeDecimal.mul(initPrice, leadingNumberOrZero(data.init_base_amount))
      .add(leadingNumberOrZero(data.init_quote_amount))
      .toNumber(),
    totalCost: numberOrZero(data.paired_cost),
    totalFeeInQuote: numberOrZero(data.paired_fee_in_quote),
    totalFeeRefundInQuote: numberOrZero(data.paired_fee_refund_in_quote),
    puredCost: numberOrZero(data.pured_paired_cost),
    puredFeeInQuote: numberOrZero(data.pured_paired_fee_in_quote),
    puredFeeRefundInQuote: numberOrZero(data.pured_paired_fee_refund_in_quote),
    userDefineFeeRate:
      data.user_defined_fee_rate == null ? null : Number(data.user_defined_fee_rate),
    trx_history: numberOrZero(data.exchange_order_pair_count),
    closedPrice: data.closed_price == null ? undefined : Number(data.closed_price),
    closedQuotePrice: data.closed_quote_price == null ? undefined : Number(data.closed_quote_price),
    latestBaseAmount: leadingNumberOrZero(data.base_amount),
    latestQuoteAmount: leadingNumberOrZero(data.quote_amount),
    canRetry: data.can_retry,
    lastRetryTime: data.last_retry_time,
  };
}

function convertOldGrid(data: OldGridData): OldGridOrder {
  const gridProfit = leadingNumberOrZero(data.grid_profit);
  const puredGridProfit = leadingNumberOrZero(data.pured_paired_profit);
  // Each profit is stored twice, so the field ending in `Original` keeps the record's value if the
  // other one is changed later. The two arrays are new for each order and not shared between
  // orders.
  return Object.assign(convertPairedGrid(data), {
    high: numberOrZero(data.top),
    low: numberOrZero(data.bottom),
    amount: numberOrZero(data.per_volume),
    number: numberOrZero(data.row),
    stop: numberOrZero(data.loss_stop),
    transactionAmount: data.closed_exchange_order_count,
    gridProfit,
    gridProfitOriginal: gridProfit,
    gridProfitPercent: 0,
    puredGridProfit,
    puredGridProfitOriginal: puredGridProfit,
    puredGridProfitPercent: 0,
    exchangeOrderIds: [],
    exchangeOrders: [],
    isAutoStopped: data.is_auto_stopped || false,
  });
}

function convertInfinityGrid(data: InfinityGridData): InfinityGridOrder {
  // Kept in a variable because `openInitPrice` below repeats the parsed opening price.
  const grid = convertPairedGrid(data);
  const profit = numberOrZero(data.profit);
  const puredProfit = numberOrZero(data.pured_paired_profit);
  // The stop and trailing prices use `numberOrAbsent`, so code that reads them must handle a
  // missing value; the stop of an old grid is read with `numberOrZero` instead. The sum invested
  // is in `totalInvest`, while `investment` is 0 after the conversion.
  return Object.assign(grid, {
    openInitPrice: grid.initPrice,
    stop: numberOrAbsent(data.loss_stop),
    trailing: numberOrAbsent(data.profit_stop),
    investment: 0,
    low: numberOrZero(data.bottom),
    bounds: numberOrZero(data.bounds),
    rate: numberOrZero(data.rate),
    transactionAmount: numberOrZero(data.closed_exchange_order_count),
    profit,
    profitOriginal: profit,
    profitPercent: 0,
    puredProfit,
    puredProfitOrigin: puredProfit,
    puredProfitPercent: 0,
    investAllocate: numberOrZero(data.invest_allocate),
  });
}

/**
 * An old grid shows its status text as the message. A bot without a close time gets 0, not
 * undefined.
 */
export function convertOldGridOrder(record: OldGridRecord, display: BaseDisplay): ExchangeOrder {
  return convertBotWith(record, display, {
    closeTimestamp: record.close_time || 0,
    msg: textOrAbsent(record.kv_order_data.status),
    exchangeGridOrder: convertOldGrid(record.kv_order_data),
  });
}

export function convertInfinityGridOrder(
  record: InfinityGridRecord,
  display: BaseDisplay,
): ExchangeOrder {
  const data = record.kv_order_data;
  // The reason takes precedence; the error text is used only if there is no reason.
  return convertBotWith(record, display, {
    closeTimestamp: record.close_time || 0,
    msg: textOrAbsent(data.reason_by) ?? textOrAbsent(data.error),
    innerStatus: data.status,
    note: textOrAbsent(record.note),
    closeNote: textOrAbsent(record.close_note),
    exchangeIGOrder: convertInfinityGrid(data),
  });
}
