import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  OrderInnerStatus,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { deviceEvent } from '../events/deviceEvent';
import { arbitrageOf } from '../types/arbitrageOf';

/**
 * The user has changed a bot's price gap limit. Carries the JSON of `{orderId, data}`, where `data`
 * is the limit as a fraction.
 */
export const gapLimitChanged = deviceEvent<string>('fsa_price_gap_change_success');

/**
 * Whether the bot is buying coins and selling contracts now. Its trades then depend on the price
 * gap for opening, otherwise on the gap for closing.
 */
export const isOpeningSide = (order: ExchangeOrder): boolean => {
  const { state, innerStatus } = order;
  if (state !== ExchangeOrderStatus.submitted) return false;
  const isAdjusting = innerStatus === OrderInnerStatus.adjustPosition;
  return (
    innerStatus === OrderInnerStatus.openPosition ||
    (isAdjusting && arbitrageOf(order)?.adjustPositionDirection === 'open')
  );
};

const isClosingSide = (order: ExchangeOrder): boolean => {
  const { state, innerStatus } = order;
  if (state === ExchangeOrderStatus.canceling) return true;
  if (state !== ExchangeOrderStatus.submitted) return false;
  const isAdjusting = innerStatus === OrderInnerStatus.adjustPosition;
  return (
    innerStatus === OrderInnerStatus.running ||
    (isAdjusting && arbitrageOf(order)?.adjustPositionDirection === 'close')
  );
};

/**
 * The price gap limit for the bot's present trades, in per cent. A running bot that isn't trading
 * has the limit for closing.
 */
export const currentLimit = (order: ExchangeOrder): SafeDecimal | undefined => {
  const bot = arbitrageOf(order);
  if (!bot) return undefined;
  if (isOpeningSide(order)) return SafeDecimal.mul(bot.priceDiffLimit, 100);
  return isClosingSide(order) ? SafeDecimal.mul(bot.closePriceDiffLimit, 100) : undefined;
};
