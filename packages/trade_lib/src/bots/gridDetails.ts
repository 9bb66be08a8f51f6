import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { BotAdapterContext } from './BotAdapterContext';

export interface GridBasicInfo {
  gridOrder: ExchangeOrder;
  openOrdersCount: number;
  closeOrdersCount: number;
}

/** One cycle of a grid: a buy and the sell that closed it, or one of them alone. */
export interface GridPairedOrder {
  tag?: string;
  sellOrder?: ExchangeOrder;
  buyOrder?: ExchangeOrder;
}

export interface GridPairedOrderPage {
  /** Null or absent on the last page. */
  nextPageToken?: string | null;
  pairedOrderList: GridPairedOrder[];
}

export interface GridBalancePoint {
  /** Seconds since 1970. */
  time_block: number;
  profit: string;
  balance: string;
  transactions: string;
  investment: string;
}

export interface GridBalanceHistory {
  /** The chart's span in days. */
  period_type: 1 | 7 | 30;
  previous_history_trx: number;
  sequence: GridBalancePoint[];
}

export const getQueryGridBasicInfoObservable: (
  api: BotAdapterContext,
  orderId: string,
  orderType: string,
) => Observable<GridBasicInfo> = notWritten;
export const getQueryGridCloseOrdersObservable: (
  api: BotAdapterContext,
  orderId: string,
  limit: number,
  orderType?: string,
) => Observable<GridPairedOrder[]> = notWritten;
export const getQueryGridCloseOrdersOnce: typeof getQueryGridCloseOrdersObservable = notWritten;
export const queryGridPairedCloseOrderList: (
  api: BotAdapterContext,
  orderId: string,
  orderType: string,
  pageToken?: string | null,
) => Observable<GridPairedOrderPage> = notWritten;
export const getQueryGridOpenOrdersObservable: (
  api: BotAdapterContext,
  orderId: string,
  orderType: string,
) => Observable<ExchangeOrder[]> = notWritten;
export const queryGridProBalanceSequence: (
  api: BotAdapterContext,
  orderType: string,
  orderId: string,
) => Observable<GridBalanceHistory | undefined> = notWritten;
