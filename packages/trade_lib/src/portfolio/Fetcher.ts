import type { Observable } from 'rxjs';
import type { ConnectorKey } from '../exchangeClients/connectorClients';

/*
 * Records of portfolio import, which reads a user's account on an exchange. Amounts are plain
 * numbers, and times are whole seconds.
 */

export type FetchKeyInfo = ConnectorKey;

export interface AccountBalance {
  currency: string;
  free: number;
  used: number;
  total: number;
}

/** A closed order of the imported account. */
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

/** The error of a fetcher. Errors of the operator's services are passed on unchanged instead. */
export interface FetchError {
  exchange: string;
  queryPath?: string;
  responseBody?: string;
  errorJSON?: string;
  errorText?: string;
  /** The exchange's error code; `statusMessage` is its message. */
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
    /** Id of the record after which the page starts; absent for the first page. */
    public fromId?: string,
    public timeRange?: TimeRange,
  ) {}
}

export class FetchOrderParams extends FetchParams {
  base?: string;
  quote?: string;
}

/** Deposits are fetched only with `deposit`, and withdrawals only with `withdraw`. */
export class FetchTransferParams extends FetchParams {
  deposit?: FetchParams;
  withdraw?: FetchParams;
}

/**
 * Reads one account. Operations that a fetcher doesn't support return `undefined`, except
 * `fetchExchangeInfo` of the cloud fetchers, which throws.
 */
export interface Fetcher {
  exchangeName(): string;
  fetchBalance(): Observable<AccountBalance[]>;
  fetchExchangeInfo(): Observable<FetchExchangeInfo> | undefined;
  /** Fetches orders, the newest first. */
  fetchOrder(params?: FetchOrderParams): Observable<FetchOrder[]> | undefined;
  fetchTransfer(params: FetchTransferParams): Observable<FetchTransfer[]> | undefined;
}

/** Base of fetchers that read only balances. */
export abstract class BalanceFetcher implements Fetcher {
  abstract exchangeName(): string;
  abstract fetchBalance(): Observable<AccountBalance[]>;
  fetchExchangeInfo(): undefined {}
  fetchOrder(): undefined {}
  fetchTransfer(): undefined {}
}

/** The JSON of an error or response, or `String(value)` for values without JSON. */
export function jsonOf(value: unknown): string {
  try {
    return JSON.stringify(value) ?? '';
  } catch {
    return String(value);
  }
}
