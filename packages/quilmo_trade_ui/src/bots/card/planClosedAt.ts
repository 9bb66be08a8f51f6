import { type ExchangeOrder, isNumber, memberOf } from '@kestrelvane/trade_lib';

/**
 * The time at which a stopped DCA or TWAP bot was closed. Without a time from the service, it is that
 * of the last trade, although the bot may have waited for the next one for days.
 */
export const planClosedAt = ({
  exchangeAIPOrder,
  exchangeTWAPOrder,
  originOrderData,
}: ExchangeOrder): number | undefined => {
  const closeTime = memberOf(originOrderData, 'close_time');
  if (isNumber(closeTime) && closeTime > 0) return closeTime;
  const lastTrade = (exchangeAIPOrder ?? exchangeTWAPOrder)?.lastInvestTime;
  return lastTrade ? lastTrade * 1000 : undefined;
};
