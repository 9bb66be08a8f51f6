import {
  decimalText,
  type ExchangeOrder,
  ExchangeOrderType,
  formatPercent,
  type SmartRebalanceCoin,
  SmartRebalanceMode,
  type SmartRebalanceOrder,
  SmartRebalanceSubType,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { countdownText } from '../../card/duration';
import { coinListText } from '../../stop/coinsSheet/coinsQuestion';
import { getOrderTypeDesc } from '../../types/orderTexts';

/** The name that the user gave the bot, or a name like "BTC/ETH/SOL... Multi-Coin Rebalance". */
export const basketName = (order: ExchangeOrder, $st: Str): string => {
  const { userOrderName, subType } = order.exchangeSROrder ?? {};
  if (userOrderName) return userOrderName;
  const type = `${ExchangeOrderType.SR}_${subType ?? SmartRebalanceSubType.double_coins}`;
  return `${coinListText(order)} ${getOrderTypeDesc(type, $st)}`;
};

/** The coins of a basket that have a price: all except the quote coin. */
export const pricedCoins = ({ quote, exchangeSROrder }: ExchangeOrder): SmartRebalanceCoin[] =>
  (exchangeSROrder?.coins ?? []).filter(({ base, isDeleted }) => base !== quote && !isDeleted);

/** The coins whose trigger prices the bot still waits for. */
export const awaitedCoins = ({ coins }: SmartRebalanceOrder): SmartRebalanceCoin[] =>
  coins.filter(
    ({ condition, conditionDirection, triggerTime }) =>
      condition !== undefined && conditionDirection !== undefined && triggerTime === 0,
  );

/** Describes the trigger price of a coin, like "BTC rises to 70000USDT". */
export const triggerText = (coin: SmartRebalanceCoin, quote: string, $st: Str): string => {
  const isRise = (coin.conditionDirection || 1) > 0;
  const direction = $st(isRise ? 'trade_direction_up' : 'trade_direction_down');
  return `${coin.baseDisplay} ${direction} ${decimalText(coin.condition)}${quote}`;
};

/** Describes when a bot rebalances next: the remaining time, or the deviation that triggers it. */
export const nextRebalanceText = (bot: SmartRebalanceOrder, now: number, $st: Str): string => {
  // `rebalanceEnabled` is undefined for older bots, which always rebalance.
  if (bot.rebalanceEnabled === false) return $st('sr_order_rebalance_unabled');
  if (bot.rebalanceTriggerType === SmartRebalanceMode.periodic) {
    return countdownText(bot.nextRebalanceTime - now, $st);
  }
  return $st('sr_order_period_threshold', {
    period: formatPercent(bot.rebalanceParam),
  });
};
