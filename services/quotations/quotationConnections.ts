import type { WebSocket } from 'ws';

/**
 * What a client has subscribed to: one pair or, without `base` and `quote`, all pairs of an
 * exchange.
 */
export interface Selection {
  readonly exchange: string;
  readonly base?: string;
  readonly quote?: string;
  /** The length of a candle. Only subscriptions to candles have it. */
  readonly interval?: string;
}

export interface Subscription {
  readonly selections: readonly Selection[];
  /** The time when the client last got data for this subscription, in seconds since 1970. */
  pushedAt: number;
}

export interface QuotationConnection {
  readonly path: string;
  /** The client's subscriptions by channel. */
  readonly subscriptions: Map<string, Subscription>;
  /** The last price that was sent to the client, by "exchange/BASE/QUOTE". */
  readonly lastPrices: Map<string, number>;
  /** The number of tickers that were sent to the client. */
  tickers: number;
}

export type QuotationConnections = Map<WebSocket, QuotationConnection>;
