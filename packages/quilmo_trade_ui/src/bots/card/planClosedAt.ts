import type { ExchangeOrder } from '@kestrelvane/trade_lib';

/**
 * When a DCA or TWAP bot has ended: with its last trade. The service alone knows of the end of one
 * that never traded.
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
