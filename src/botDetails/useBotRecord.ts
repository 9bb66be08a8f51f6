import {
  type ExchangeOrder,
  type ExchangeOrderType,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { EMPTY, filter, map, merge } from 'rxjs';
import { usePageActive } from '../navigation/usePageActive';
import { OrderWebsocketObserve } from '../trade/orderPageHooks';

/**
 * A bot as the service tells of it while the page is seen, asked for every few seconds and heard of
 * in between.
 */
export const useBotRecord = (
  handedOver: ExchangeOrder | undefined,
  orderId: string | undefined,
  orderType: ExchangeOrderType | undefined,
  tradeApi: TradeAPIImpl,
): ExchangeOrder | undefined => {
  const [record, setRecord] = useState(handedOver);
  const isActive = usePageActive();
  useEffect(() => {
    if (!isActive || !orderId || !orderType) return;
    const polled = requestWithRetry(
      () => tradeApi.getQueryGridBasicInfoObservable(orderId, orderType) ?? EMPTY,
    ).pipe(map(({ gridOrder }) => gridOrder));
    const pushed = OrderWebsocketObserve().pipe(filter(({ id }) => id === orderId));
    const following = merge(polled, pushed).subscribe(setRecord);
    return () => following.unsubscribe();
  }, [isActive, tradeApi, orderId, orderType]);
  return record;
};
