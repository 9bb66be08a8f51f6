/*
 * Declares two ways to ask for orders, one with positional arguments and one with a query object;
 * both promise `ExchangeOrder` lists.
 */
import type { Observable } from 'rxjs';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { AdapterContext } from './AdapterContext';
import { notWritten } from './notWritten';

/**
 * Each field is optional, so a query may leave out the pair, which `queryCustomOrders` requires.
 */
export interface CustomOrderQuery {
  base?: string;
  quote?: string;
  /** The order that the page begins behind. */
  orderId?: string;
  limit?: number;
  is_manual?: boolean;
  includeStrategy?: boolean;
}

export const queryCustomOrders: (
  api: AdapterContext,
  base: string,
  quote: string,
  isOpen: boolean,
  fromId?: string,
  limit?: number,
  isManual?: boolean,
) => Observable<ExchangeOrder[]> = notWritten;
export const queryCustomOrderPage: (
  api: AdapterContext,
  query: CustomOrderQuery,
  isOpen: boolean,
  keepPolling: boolean,
) => Observable<ExchangeOrder[]> = notWritten;
