/*
 * Converts the records of trailing-stop, stop-limit and stop-limit pro bots into orders. The three
 * functions work alike: they read the bot's data, turn its texts into numbers and hand one
 * type-specific record to `convertBotWith`, which also gets the display name. They differ in what
 * they pass on besides that record, such as the close time, and in how they treat missing values.
 */
import { leadingNumberOrZero, numberOrZero, textOrAbsent } from '../../checks/wireValues';
import { ExchangeOrderSide } from '../../enums/tradeEnums';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { StopLimitProRecord, StopLimitRecord, TrailingStopRecord } from '../wire/botRecord';
import { type BaseDisplay, convertBotWith } from './commonBotFields';

export function convertTrailingStopOrder(
  record: TrailingStopRecord,
  display: BaseDisplay,
): ExchangeOrder {
  const data = record.kv_order_data;
  // The status is passed on twice and unconverted, as the message and as `state` of the inner
  // record. The latter is therefore the service's own word, not an `ExchangeOrderStatus`.
  return convertBotWith(record, display, {
    closeTimestamp: record.close_time || 0,
    msg: textOrAbsent(data.status),
    exchangeTrailingStopLimitOrder: {
      buy: leadingNumberOrZero(data.buy),
      trigger: leadingNumberOrZero(data.trigger),
      amount: leadingNumberOrZero(data.amount),
      trailing_percentage: leadingNumberOrZero(data.trailing_percentage),
      loss_stop: leadingNumberOrZero(data.loss_stop),
      trailing_stop_profit: leadingNumberOrZero(data.trailing_stop_profit),
      state: data.status,
      average_buy_price: leadingNumberOrZero(data.average_buy_price),
      buy_amount: leadingNumberOrZero(data.buy_amount),
      profit_taken: leadingNumberOrZero(data.profit_taken),
    },
  });
}

export function convertStopLimitOrder(
  record: StopLimitRecord,
  display: BaseDisplay,
): ExchangeOrder {
  const data = record.kv_order_data;
  // Parsed once because the order shows it twice, as `price` and as `limit`; the two must stay
  // equal.
  const limit = numberOrZero(data.limit);
  // No close time or message is passed on for this type. `filled_value` is 0 even if a part is
  // filled, so the value of the filled part can't be read from this record.
  return convertBotWith(record, display, {
    exchangeStopLimitOrder: {
      exchangeOrderIds: [],
      side: data.side,
      type: record.kv_order_type,
      price: limit,
      amount: numberOrZero(data.amount),
      filled_amount: numberOrZero(data.filled),
      filled_value: 0,
      stop: numberOrZero(data.stop),
      limit,
    },
  });
}

export function convertStopLimitProOrder(
  record: StopLimitProRecord,
  display: BaseDisplay,
): ExchangeOrder {
  const data = record.kv_order_data;
  // An open order has 0 or null here, and both become undefined. A trailing stop without a close
  // time gets 0 instead, so code that handles both types must accept either form.
  const closeTime = record.close_time || undefined;
  // Here the filled value and the average price do come from the record, as `cost` and `average`.
  // The condition is read with plain `Number`, so an undefined one would give NaN rather than 0,
  // while a missing trigger time becomes 0.
  return convertBotWith(record, display, {
    closeTimestamp: closeTime,
    lastTradeTime: closeTime,
    msg: textOrAbsent(data.reason_by),
    innerStatus: data.status,
    exchangeSLProOrder: {
      side: data.side,
      type: data.type,
      condition: Number(data.condition),
      conditionDirection: data.condition_direction,
      triggerTime: data.trigger_time || 0,
      price: numberOrZero(data.price),
      amount: numberOrZero(data.amount),
      filled_amount: numberOrZero(data.filled),
      filled_value: numberOrZero(data.cost),
      latestPrice: 0,
      fee: numberOrZero(data.fee),
      // The exchange takes its fee from the coin that the user receives.
      feeCoin: data.side === ExchangeOrderSide.buy ? record.base : record.quote,
      avgDealPrice: numberOrZero(data.average),
      priceChange: 0,
    },
  });
}
