import type { SubscribeEventType } from './SubscribeEventType';

/** A pair to subscribe to; the whole market when `base` and `quote` are empty. */
export interface SubscribePair {
  /** The exchange's id, such as "binance". */
  market: string;
  base: string;
  quote: string;
  /** The interval of the bars; only for K-lines. */
  interval?: string;
}

/** A subscription in the service's format: a whole market, or an entry of the list of pairs. */
export type QuotationSubscription =
  { exchange: string } | { base: string; quote: string; exchange: string; interval: string };

export type SendSubscriptions = (
  channel: SubscribeEventType,
  list: QuotationSubscription[],
) => void;
