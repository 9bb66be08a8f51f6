/*
 * Converts the record of a smart-rebalance bot, which holds a whole portfolio of coins instead of
 * one pair. The general order is built first, because the start condition depends on its
 * `isRunning`; the bot's own data is then attached to it. That data combines the sums of the bot,
 * the start condition worked out from all coins, and one converted entry for each coin in the
 * order of the portfolio.
 */
import { numberOrAbsent, numberOrZero, textOrAbsent } from '../../checks/wireValues';
import { parseDisplay } from '../../pairs/display';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { SmartRebalanceCoin } from '../records/SmartRebalanceOrder';
import type { SmartRebalanceRecord } from '../wire/botRecord';
import type { PortfolioCoinData } from '../wire/smartRebalanceData';
import { _convertToExternalOrderInfo, type BaseDisplay } from './commonBotFields';

function convertCoin(
  coin: PortfolioCoinData,
  record: SmartRebalanceRecord,
  futureTag: string | undefined,
): SmartRebalanceCoin {
  // The display name is looked up for each coin, since the coins differ while quote and exchange
  // are those of the record. Missing prices and amounts become 0, but a missing condition stays
  // absent, because `numberOrZero` would make it look like a price of 0.
  return {
    orderId: coin.kv_order_id,
    base: coin.base,
    baseDisplay: parseDisplay(coin.base, record.quote, record.exchange, futureTag).baseDisplay,
    percent: coin.percent,
    openPrice: numberOrZero(coin.open_price),
    initPrice: numberOrZero(coin.init_price),
    initBaseAmount: numberOrZero(coin.init_base_amount),
    closePrice: numberOrZero(coin.closed_price),
    closeBaseAmount: numberOrZero(coin.closed_base_amount),
    currentBaseAmount: numberOrZero(coin.current_base_amount),
    condition: numberOrAbsent(coin.condition),
    conditionDirection: numberOrAbsent(coin.condition_direction),
    triggerTime: coin.trigger_time ?? 0,
    isDeleted: coin.is_deleted,
  };
}

/**
 * Tells whether the bot is still waiting for a start price, or when it was triggered. The first
 * coin that reaches its price starts the whole bot.
 */
function startCondition(portfolio: readonly PortfolioCoinData[], isRunning: boolean) {
  // One coin with both a condition and a direction makes the whole bot conditional. Only null
  // counts as "none", so a condition of "0" would count as well.
  const isConditional = portfolio.some(
    (coin) => coin.condition !== null && coin.condition_direction !== null,
  );
  // Trigger times matter only for a conditional bot. Without a condition the bot reports no
  // trigger, even if a coin has a time.
  const triggered = isConditional
    ? portfolio.find((coin) => coin.trigger_time !== null)
    : undefined;
  // A bot stopped before any coin reached its price is neither waiting nor triggered: both flags
  // are false and the time is 0.
  return {
    isConditionAndNotTriggered: isConditional && !triggered && isRunning,
    conditionTriggered: Boolean(triggered),
    triggerTime: triggered?.trigger_time ?? 0,
  };
}

export function convertSmartRebalanceOrder(
  record: SmartRebalanceRecord,
  display: BaseDisplay,
  futureTag: string | undefined,
): ExchangeOrder {
  const data = record.kv_order_data;
  // Throws before anything is built. Under `tryConvert` the text is logged and only this bot is
  // left out of the list.
  if (!data.portfolio) throw `bot ${record.kv_order_id} has no portfolio`;
  const order = _convertToExternalOrderInfo(record, display.baseDisplay, display.isLeverage);
  // `profit` comes from the record, while the unrealized and total profits and all percentages are
  // 0 after the conversion.
  order.exchangeSROrder = {
    totalInvest: numberOrZero(data.quote_total_investment),
    initQuoteAmount: numberOrZero(data.init_quote_amount),
    currentQuoteAmount: numberOrZero(data.current_quote_amount),
    closedQuoteAmount: numberOrZero(data.closed_quote_amount),
    rebalanceRecordCount: numberOrZero(data.rebalance_record_count),
    profit: numberOrZero(data.profit),
    unRealizedProfit: 0,
    totalProfit: 0,
    profitPercent: 0,
    unrealizedProfitPercent: 0,
    totalProfitPercent: 0,
    convertCoin: data.convert_into_earn_coin,
    subType: data.kv_order_sub_type,
    nextRebalanceTime: data.next_rebalance_time ?? 0,
    rebalanceInterval: data.rebalance_interval ?? 0,
    userOrderName: textOrAbsent(data.user_order_name),
    rebalanceEnabled: data.rebalance_enabled,
    rebalanceTriggerType: data.rebalance_trigger_type,
    rebalanceParam: data.rebalance_param,
    ...startCondition(data.portfolio, order.isRunning),
    coins: data.portfolio.map((coin) => convertCoin(coin, record, futureTag)),
  };
  return order;
}
