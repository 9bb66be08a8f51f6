/*
 * Parameters and results of our own REST clients. Amounts are plain numbers; times have the unit
 * that the exchange uses.
 */

export interface ClientPair {
  /** The pair's name on the exchange. */
  symbol: string;
  base: string;
  quote: string;
}

export interface ClientSymbolInfo {
  pair: ClientPair;
  /** How many decimals amounts and prices of this pair may have. */
  basePrecision?: number;
  quotePrecision?: number;
  minQty?: number;
  maxQty?: number;
  minPrice?: number;
  maxPrice?: number;
  minCost?: number;
  maxCost?: number;
}

export interface ClientTicker {
  pair: ClientPair;
  timestamp: number;
  open: number;
  close: number;
  high: number;
  low: number;
  last: number;
  baseVol: number;
  quoteVol: number;
}

export type ClientLevel = [price: number, quantity: number];

export interface ClientDepth {
  pair: ClientPair;
  bids: ClientLevel[];
  asks: ClientLevel[];
}

export interface ClientTrade {
  pair: ClientPair;
  id: string;
  timestamp: number;
  price: number;
  qty: number;
  side: 'buy' | 'sell';
}

export interface ClientBalance {
  currency: string;
  free: number;
  used: number;
  total: number;
}

export type ClientOrderStatus = 'open' | 'partially_filled' | 'filled' | 'canceled' | 'closed';

export interface ClientOrder {
  id: string;
  pair: ClientPair;
  timestamp: number;
  side: 'buy' | 'sell';
  type: string;
  status: ClientOrderStatus;
  price: number;
  qty: number;
  execQty: number;
  commission: { qty: number; currency: string };
}

export interface ClientOrderRequest {
  pair: ClientPair;
  side: string;
  type: string;
  price: number | string;
  qty: number | string;
}

export interface ClientCancelRequest {
  pair: ClientPair;
  /** The id of the order to cancel. Without an id, every open order of the pair is cancelled. */
  id?: string;
}

export interface ClientAccountKey {
  key?: string;
  secret?: string;
  /** The third part of a key on some exchanges, such as a passphrase. */
  extra?: string;
}

export interface ClientErrorRecord {
  exchange: string;
  path: string;
  httpError?: { status: number; body: string };
  /** The exchange's own error, if the client knows its format. */
  marketError?: unknown;
  message?: string;
}

/** The requests for the user's account. */
export type AccountPath =
  'user_info' | 'balance' | 'order' | 'order_open' | 'order_history' | 'order_fills' | 'order_all';

export interface URIConfig {
  /** The exchange's host, without a "/" at its end. */
  endpoint: string;
  api?: string;
  version: string;
  path: {
    market: Readonly<Record<'symbol' | 'ticker' | 'depth' | 'trade', string>>;
    /** Empty for clients that read only public data. */
    account: Readonly<Partial<Record<AccountPath, string>>>;
  };
  /** The number of orders on a page of closed orders. */
  limit?: number;
  account?: ClientAccountKey;
}
