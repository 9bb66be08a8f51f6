import {
  type ArbitrageOrder,
  type ExchangeOrder,
  ExchangeOrderStatus,
  OrderInnerStatus,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** A device-wide event: the user has changed a bot's limit. Its text is `{orderId, data}`, `data` being a share. */
export const fsa_price_gap_change_success = 'fsa_price_gap_change_success';

/** What both kinds of arbitrage bots call the same. */
export const arbitrageOf = (order: ExchangeOrder): ArbitrageOrder | undefined =>
  order.exchangeFSAOrder ?? order.exchangeCMFSAOrder;

/** The bot buys coins and sells contracts now; otherwise the gap counts that it would close at. */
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

/** The price gap, in per cent, that the bot waits for now, or that it would next wait for. */
export const currentLimit = (order: ExchangeOrder): SafeDecimal | undefined => {
  const bot = arbitrageOf(order);
  if (!bot) return undefined;
  if (isOpeningSide(order)) return SafeDecimal.mul(bot.priceDiffLimit, 100);
  return isClosingSide(order) ? SafeDecimal.mul(bot.closePriceDiffLimit, 100) : undefined;
};
