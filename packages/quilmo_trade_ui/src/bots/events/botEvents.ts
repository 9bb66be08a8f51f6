import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { refreshOrderInfoFromRouteSwitch } from '../types/orderCardEnums';
import { deviceEvent } from './deviceEvent';
import { EventEmitterKey } from './EventEmitterKey';

/** The user has tapped a price in an order book. */
export const priceTapped = deviceEvent<string>(EventEmitterKey.orderbook);

/** A bot or orders were created. */
export const orderCreated = deviceEvent(EventEmitterKey.tradeOrderOperation);

/** A bot may have changed: lists and pages that show it should fetch it again. */
export const botChanged = deviceEvent<{ orderId: string; orderType: ExchangeOrderType }>(
  refreshOrderInfoFromRouteSwitch,
);
