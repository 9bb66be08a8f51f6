import type { SubscribeEventType } from './SubscribeEventType';

/** What somebody wants to hear of. Without base and quote it is the whole market. */
export interface SubscribePair {
  /** Exchange id. */
  market: string;
  base: string;
  quote: string;
  /** Of K-lines only. */
  interval?: string;
}

/** What the service is told to send: a whole market, or an entry of a list. */
export type QuotationSubscription =
  { exchange: string } | { base: string; quote: string; exchange: string; interval: string };

export type SendSubscriptions = (
  channel: SubscribeEventType,
  list: QuotationSubscription[],
) => void;
