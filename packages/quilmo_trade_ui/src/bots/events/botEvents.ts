import type { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { refreshOrderInfoFromRouteSwitch } from '../types/orderCardEnums';
import { deviceEvent } from './deviceEvent';
import { EventEmitterKey } from './EventEmitterKey';

export const priceTapped = deviceEvent<string>(EventEmitterKey.orderbook);

export const orderCreated = deviceEvent(EventEmitterKey.tradeOrderOperation);

/** A bot may have changed: lists and pages that show it should fetch it again. */
export const botChanged = deviceEvent<{ orderId: string; orderType: ExchangeOrderType }>(
  refreshOrderInfoFromRouteSwitch,
);
