import type { Observable } from 'rxjs';
import type { ConnectorKey } from '../exchangeClients/connectorClients';

/*
 * Portfolio import reads what a user holds on an exchange. Figures are plain numbers, and times are
 * whole seconds.
 */

export type FetchKeyInfo = ConnectorKey;

export interface AccountBalance {
  currency: string;
  free: number;
  used: number;
  total: number;
}

/** A closed order. */
export interface FetchOrder {
  id: string;
  timestamp: number;
  base: string;
  quote: string;
  side: string;
  type: string;
  price: number;
  amount: number;
  filled: number;
  remaining: number;
  cost: number;
  fee: number;
  feecoin: string;
}

export interface FetchTransfer {
  id: string;
  timestamp: number;
  currency: string;
  amount: number;
  side: 'deposit' | 'withdraw';
  fee: number;
}

/** What a fetcher fails with, unless the operator's services have failed. */
export interface FetchError {
  exchange: string;
  /** What was being asked. */
  queryPath?: string;
  responseBody?: string;
  errorJSON?: string;
  errorText?: string;
  /** The exchange's own code and words. */
  statusCode?: string;
  statusMessage?: string;
}

export class FetchExchangeInfo {
  constructor(public symbols?: readonly unknown[]) {}
}

export class TimeRange {
  constructor(
    public startTime?: number,
    public endTime?: number,
  ) {}
}

export class FetchParams {
  constructor(
    /** The record from which paging goes on; absent for the first page. */
    public fromId?: string,
    public timeRange?: TimeRange,
  ) {}
}

/** Orders of one pair. */
export class FetchOrderParams extends FetchParams {
  base?: string;
  quote?: string;
}

/** A kind that is left out isn't asked for. */
export class FetchTransferParams extends FetchParams {
  deposit?: FetchParams;
  withdraw?: FetchParams;
}

/** Reads one account. An operation that a fetcher lacks gives no stream. */
export interface Fetcher {
  exchangeName(): string;
  fetchBalance(): Observable<AccountBalance[]>;
  fetchExchangeInfo(): Observable<FetchExchangeInfo> | undefined;
  /** Newest first. */
  fetchOrder(params?: FetchOrderParams): Observable<FetchOrder[]> | undefined;
  fetchTransfer(params: FetchTransferParams): Observable<FetchTransfer[]> | undefined;
}

/** For fetchers that read balances and nothing else. */
export abstract class BalanceFetcher implements Fetcher {
  abstract exchangeName(): string;
  abstract fetchBalance(): Observable<AccountBalance[]>;
  fetchExchangeInfo(): undefined {}
  fetchOrder(): undefined {}
  fetchTransfer(): undefined {}
}

/** A text for whatever can fail, also for what has no JSON. */
export function jsonOf(value: unknown): string {
  try {
    return JSON.stringify(value) ?? '';
  } catch {
    return String(value);
  }
}
