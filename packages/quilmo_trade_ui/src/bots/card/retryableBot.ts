import { type ExchangeOrder, ExchangeOrderStatus } from '@kestrelvane/trade_lib';

/**
 * The types of bots that the service stops when something is missing, such as money, and can start
 * again later.
 */
const retryableRecords = [
  'exchangeGridOrder',
  'exchangeIGOrder',
  'exchangeAIPOrder',
  'exchangeTWAPOrder',
] as const;

export const isRetryable = (order: ExchangeOrder): boolean =>
  order.state === ExchangeOrderStatus.canceled &&
  retryableRecords.some((key) => order[key]?.canRetry);

/**
 * A copy of a stopped bot that can't be started again. It replaces a bot that the user has deleted.
 */
export const withoutRetry = (order: ExchangeOrder): ExchangeOrder => {
  const stopped = { ...order };
  const key = retryableRecords.find((each) => order[each]);
  if (key) Object.assign(stopped, { [key]: { ...order[key], canRetry: false } });
  return stopped;
};
