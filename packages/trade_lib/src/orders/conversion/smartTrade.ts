/*
 * Converts the record of a smart trade into an order and works out how much the trade invests.
 * Prices and amount are parsed first, because the order shows them and `calcTotalInvest` needs
 * them as numbers.
 */
import { numberOrAbsent, numberOrZero, textOrAbsent } from '../../checks/wireValues';
import { SmartTradeType } from '../../enums/tradeEnums';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { SmartTradeRecord } from '../wire/botRecord';
import { type BaseDisplay, convertBotWith } from './commonBotFields';

/** `amount` counts coins, except for a purchase at the market: there it is the sum to spend. */
function calcTotalInvest({
  type,
  buy,
  trigger,
  amount,
}: {
  type: SmartTradeType | undefined;
  buy: number;
  trigger: number;
  amount: number;
}): number {
  // A sale is valued at its trigger price: trigger 2 and amount 3 give 6. The buy price plays no
  // part.
  if (type === SmartTradeType.smart_trade_sell_only) {
    return SafeDecimal.mul(trigger, amount).toNumber();
  }
  // A buy price of 0 means a purchase at the market. Multiplying would then give an investment of
  // 0, so the amount is returned below.
  if (type === SmartTradeType.smart_trade && buy !== 0) {
    return SafeDecimal.mul(buy, amount).toNumber();
  }
  // Buy-only trades and trades without a known type end here, too: amount 50 at a buy price of 4
  // stays 50.
  return amount;
}

export function convertSmartTradeOrder(
  record: SmartTradeRecord,
  display: BaseDisplay,
): ExchangeOrder {
  const data = record.kv_order_data;
  const buy = numberOrZero(data.buy);
  const trigger = numberOrZero(data.trigger);
  const amount = numberOrZero(data.amount);
  // Null and 0 both become undefined, so a trade that is still open has neither a close time nor a
  // last trade time.
  const closeTime = record.close_time || undefined;
  // Fields read with `numberOrAbsent`, such as the sell price and the recorded high and low, can
  // be missing in the result and must be checked before use.
  return convertBotWith(record, display, {
    closeTimestamp: closeTime,
    lastTradeTime: closeTime,
    msg: textOrAbsent(data.error),
    innerStatus: data.status,
    key_id: record.key_id ?? undefined,
    note: textOrAbsent(record.note),
    closeNote: textOrAbsent(record.close_note),
    exchangeSmartTradeOrder: {
      buy,
      trigger,
      amount,
      trailingPercentage: numberOrZero(data.trailing_percentage),
      lossStop: numberOrZero(data.loss_stop),
      trailingStopProfit: numberOrZero(data.trailing_stop_profit),
      buyAmountFilled: numberOrAbsent(data.buy_amount_filled),
      profitTaken: data.profit_taken,
      recordHighPrice: numberOrAbsent(data.record_high_price),
      sellPrice: numberOrAbsent(data.sell_price),
      latestPrice: 0,
      totalInvest: calcTotalInvest({ type: data.smart_type, buy, trigger, amount }),
      profit: 0,
      profitPercent: 0,
      buyCost: numberOrAbsent(data.buy_cost),
      recordLowPrice: numberOrAbsent(data.record_low_price),
      smartType: data.smart_type,
      trailingBuyPercent: numberOrAbsent(data.trailing_buy_percent),
      convertCoin: data.convert_into_earn_coin ?? false,
    },
  });
}
