import { type ExchangeOrder, ExchangeOrderStatus, TradeUtils } from '@kestrelvane/trade_lib';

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

/**
 * Whether a stopped bot stays among the running ones until the user has deleted it or started it
 * again. `hasRetryOverlay` says whether that choice covers its card: for bots of all types, and also
 * while the bot is still stopping.
 */
export const staysInList = (order: ExchangeOrder): boolean =>
  order.state === ExchangeOrderStatus.canceled &&
  retryableRecords.some((key) => order[key]?.canRetry);

export const hasRetryOverlay = (order: ExchangeOrder): boolean => {
  const inner = TradeUtils.getInnerOrder(order);
  return (
    inner !== undefined &&
    'canRetry' in inner &&
    inner.canRetry === true &&
    order.state !== ExchangeOrderStatus.submitted
  );
};

/**
 * A copy of a stopped bot that can't be started again. It replaces a bot that the user has deleted.
 */
export const withoutRetry = (order: ExchangeOrder): ExchangeOrder => {
  const stopped = { ...order };
  const key = retryableRecords.find((each) => order[each]);
  if (key) Object.assign(stopped, { [key]: { ...order[key], canRetry: false } });
  return stopped;
};
