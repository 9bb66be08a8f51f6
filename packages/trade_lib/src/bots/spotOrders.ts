/*
 * Gives the calls for spot orders and markets their types, each with the bot adapter as the first
 * argument. The queries for open and closed orders take their other parameters and their result
 * from `ExchangeRoads`, so a change there changes them too.
 */
import type { Observable } from 'rxjs';
import type { ExchangeRoads } from '../api/AdapterContext';
import type { MarketRecord } from '../api/marketRecord';
import { notWritten } from '../api/notWritten';
import type { ManualOrderStatus } from '../enums/tradeEnums';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { BotAdapterContext } from './BotAdapterContext';
import type { CreateOrderRequest, CreateOrderResult } from './CreateOrderRequest';

export interface ManualOrderQuery {
  /**
   * A pair is given with both coins or left out altogether.
   */
  symbol?: { base: string; quote: string };
  limit?: number;
  fromId?: string;
  includeStrategy?: boolean;
  direct?: string;
  /**
   * `running` is 0, so compare with `undefined` to see whether a state was given; a test for truth
   * would mistake running orders for no filter.
   */
  state?: ManualOrderStatus;
}

// The adapter has sent the call to its local side already when there is one: what comes here goes
// to the operator's servers.
export const createMarketOrder: (
  api: BotAdapterContext,
  request: CreateOrderRequest,
) => Observable<CreateOrderResult> = notWritten;
export const createCustomOrder: typeof createMarketOrder = notWritten;
export const cancelCustomOrder: (
  api: BotAdapterContext,
  order: ExchangeOrder,
) => Observable<string> = notWritten;
export const fetchCloseOrders: (
  api: BotAdapterContext,
  ...query: Parameters<ExchangeRoads['queryCustomClosedOrdersRestApi']>
) => ReturnType<ExchangeRoads['queryCustomClosedOrdersRestApi']> = notWritten;
export const fetchOpenOrders: (
  api: BotAdapterContext,
  ...query: Parameters<ExchangeRoads['queryCustomOpenOrdersRestApi']>
) => ReturnType<ExchangeRoads['queryCustomOpenOrdersRestApi']> = notWritten;
export const fetchMarkets: (api: BotAdapterContext) => Observable<MarketRecord[]> = notWritten;

/**
 * The result may be `undefined` without an error, so callers have to handle both cases.
 */
export const getSpotOrder: (
  api: BotAdapterContext,
  symbol: string,
  orderId: string,
) => Observable<ExchangeOrder | undefined> = notWritten;
export const queryManualOrders: (
  api: BotAdapterContext,
  query: ManualOrderQuery,
) => Observable<ExchangeOrder[]> = notWritten;
