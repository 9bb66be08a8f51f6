import {
  type ExchangeOrder,
  ExchangeOrderType,
  formatPercent,
  getGridInnerOrder,
  SafeDecimal,
  SmartTradeType,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { getOrderTypeDesc } from '../../types/orderTexts';

/** Whether to convert the bot's coins into the coin that it earns. */
export type CoinsOption = 'convert' | 'keep';

/**
 * How coins are converted: a bot that earns the quote coin sells its coins, a bot that earns the
 * base coin buys it back.
 */
export type EarnDirection = 'sell' | 'buy';

const { gridFuture, fsa, cm_fsa, SR, smartTrade } = ExchangeOrderType;

const earnCoinOf = (order: ExchangeOrder): string | undefined =>
  getGridInnerOrder(order)?.earnCoin ?? order.quote;

export const earnDirection = (order: ExchangeOrder): EarnDirection =>
  order.orderType === gridFuture || earnCoinOf(order) === order.quote ? 'sell' : 'buy';

const optionTexts = {
  future: { convert: 'gird_future_cancel_optionA', keep: 'gird_future_cancel_optionB' },
  arbitrage: { convert: 'fsa_cancel_optionB', keep: 'fsa_cancel_optionA' },
  sell: { convert: 'grid_pro_sell', keep: 'grid_pro_not_sell' },
  buy: { convert: 'grid_pro_buy', keep: 'grid_pro_not_buy' },
} as const;

export const optionTextIds = (order: ExchangeOrder): Readonly<Record<CoinsOption, string>> => {
  const { orderType } = order;
  if (orderType === gridFuture) return optionTexts.future;
  if (orderType === fsa || orderType === cm_fsa) return optionTexts.arbitrage;
  return optionTexts[earnDirection(order)];
};

const smartTradeNames = {
  [SmartTradeType.smart_trade_buy_only]: 'bot_house_card_trailing_buy',
  [SmartTradeType.smart_trade_sell_only]: 'bot_house_card_trailing_sell',
  [SmartTradeType.smart_trade]: 'bot_house_card_smart_trade',
} as const;

/** The name of a bot: a smart trade is named after what it does, every other bot after its type. */
export const botNameOf = ({ orderType, exchangeSmartTradeOrder }: ExchangeOrder, $st: Str) =>
  orderType === smartTrade
    ? $st(smartTradeNames[exchangeSmartTradeOrder?.smartType ?? SmartTradeType.smart_trade])
    : getOrderTypeDesc(orderType, $st);

/** The coins of a basket, without those that the user has removed from it. */
const basketCoins = ({ exchangeSROrder }: ExchangeOrder) =>
  (exchangeSROrder?.coins ?? []).filter(({ isDeleted }) => !isDeleted);

const MAX_NAMED_COINS = 3;

/** The names of a basket's coins, at most three, like "BTC/ETH/SOL...". */
export const coinListText = (order: ExchangeOrder): string => {
  const names = basketCoins(order).map(({ baseDisplay }) => baseDisplay);
  const isLong = names.length > MAX_NAMED_COINS;
  return names.slice(0, MAX_NAMED_COINS).join('/') + (isLong ? '...' : '');
};

const basketQuestion = (order: ExchangeOrder, $st: Str): string => {
  const coins = basketCoins(order);
  const userOrderName = order.exchangeSROrder?.userOrderName;
  if (userOrderName)
    return $st('sr_cancel_content_3', { name: userOrderName, count: coins.length });
  const name = coinListText(order);
  const sold = coins.filter(({ base }) => base !== order.quote);
  const [coin] = sold;
  if (sold.length === coins.length)
    return $st('sr_cancel_content_1', { name, count: coins.length });
  return coin && sold.length === 1
    ? $st('sr_cancel_content_4', { name, coin: coin.baseDisplay })
    : $st('sr_cancel_content_5', { name, count: sold.length });
};

const openedPercent = ({ exchangeFSAOrder }: ExchangeOrder): string => {
  const { openInvestment = 0, investment = 0 } = exchangeFSAOrder ?? {};
  if (!investment) return '0%';
  return formatPercent(SafeDecimal.div(openInvestment, investment));
};

export const coinsQuestion = (order: ExchangeOrder, $st: Str): string => {
  const { orderType, baseDisplay: base, quote } = order;
  if (orderType === gridFuture) return $st('gird_future_cancel_content1', { base, quote });
  if (orderType === fsa) {
    return $st('fsa_opening_position_cancel_content', { value: openedPercent(order) });
  }
  if (orderType === SR) return basketQuestion(order, $st);
  return $st(earnDirection(order) === 'sell' ? 'grid_pro_content' : 'grid_pro_content1', {
    base,
    quote,
    bot: botNameOf(order, $st),
    base1: base,
    quote1: quote,
  });
};
