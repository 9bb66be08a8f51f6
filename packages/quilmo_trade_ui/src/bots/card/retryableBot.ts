import { type ExchangeOrder, ExchangeOrderStatus } from '@kestrelvane/trade_lib';

/** The kinds that the service stops when something is missing, and starts again on request. */
const retryableRecords = [
  'exchangeGridOrder',
  'exchangeIGOrder',
  'exchangeAIPOrder',
  'exchangeTWAPOrder',
] as const;

export const isRetryable = (order: ExchangeOrder): boolean =>
  order.state === ExchangeOrderStatus.canceled &&
  retryableRecords.some((key) => order[key]?.canRetry);

/** The same bot once the user has decided against another start. */
export const withoutRetry = (order: ExchangeOrder): ExchangeOrder => {
  const stopped = { ...order };
  const key = retryableRecords.find((each) => order[each]);
  if (key) Object.assign(stopped, { [key]: { ...order[key], canRetry: false } });
  return stopped;
};
