import { type ExchangeOrder, isNumber, memberOf } from '@kestrelvane/trade_lib';

/**
 * The closing time of a DCA or TWAP bot: its last trade, or the time from the service if the bot
 * never traded.
 */
export const planClosedAt = ({
  exchangeAIPOrder,
  exchangeTWAPOrder,
  originOrderData,
}: ExchangeOrder): number | undefined => {
  const lastTrade = (exchangeAIPOrder ?? exchangeTWAPOrder)?.lastInvestTime;
  if (lastTrade) return lastTrade * 1000;
  const closeTime = memberOf(originOrderData, 'close_time');
  return isNumber(closeTime) ? closeTime : undefined;
};
