import type { WebSocket } from 'ws';

/** A pair, or all pairs of an exchange when it names none. */
export interface Selection {
  readonly exchange: string;
  readonly base?: string | undefined;
  readonly quote?: string | undefined;
  /** Of K-lines. */
  readonly interval?: string | undefined;
}

export interface Subscription {
  readonly selections: readonly Selection[];
  /** In seconds since 1970. */
  pushedAt: number;
}

export interface QuotationConnection {
  readonly path: string;
  /** By channel. */
  readonly subscriptions: Map<string, Subscription>;
  /** The last price that the client was sent, by "exchange/BASE/QUOTE". */
  readonly lastPrices: Map<string, number>;
  /** How many tickers it was sent. */
  tickers: number;
}

export type QuotationConnections = Map<WebSocket, QuotationConnection>;
