import type { ExchangeOrder } from '@kestrelvane/trade_lib';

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
  const { close_time } = originOrderData as { close_time?: number | null };
  return close_time ?? undefined;
};
