/*
 * Holds the record in state and feeds it from two sources while the page is active: requests,
 * whose result replaces the whole record, and pushes, which are merged with the last record. Both
 * stop when the page becomes inactive, and start anew when the bot or the API changes.
 */
import { addMissingValues, botChanged } from '@kestrelvane/quilmo_trade_ui';
import {
  type ExchangeOrder,
  type ExchangeOrderType,
  isRefusal,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useEffect, useEffectEvent, useState } from 'react';
import { EMPTY, filter, startWith, switchMap, tap } from 'rxjs';
import { usePageActive } from '../navigation/usePageActive';
import { OrderWebsocketObserve } from '../trade/orderPageHooks';

/** A bot's latest record. While the page is visible, the record is polled and updated by pushes. */
export const useBotRecord = (
  initialRecord: ExchangeOrder | undefined,
  orderId: string | undefined,
  orderType: ExchangeOrderType | undefined,
  tradeApi: TradeAPIImpl,
  /** Called when the service refuses to send a bot of which no record is known. */
  onUnavailable?: (refusal: unknown) => void,
): ExchangeOrder | undefined => {
  const [record, setRecord] = useState(initialRecord);
  const isActive = usePageActive();
  // An effect event sees the current `record` and callback without restarting the subscriptions
  // when they change.
  const reportRefusal = useEffectEvent((failure: unknown) => {
    if (!record && isRefusal(failure)) onUnavailable?.(failure);
  });
  useEffect(() => {
    if (!isActive || !orderId || !orderType) return;
    // `startWith` sends the first request at once. Each later change of this bot makes `switchMap`
    // drop the running request and begin again.
    const polling = botChanged.events
      .pipe(
        filter((changed) => changed.orderId === orderId),
        startWith(undefined),
        switchMap(() =>
          requestWithRetry(() =>
            (tradeApi.getQueryGridBasicInfoObservable(orderId, orderType) ?? EMPTY).pipe(
              tap({ error: reportRefusal }),
            ),
          ),
        ),
      )
      .subscribe(({ gridOrder }) => setRecord(gridOrder));
    // The updater form gets the latest record, which the effect doesn't depend on.
    const pushes = OrderWebsocketObserve()
      .pipe(filter(({ id }) => id === orderId))
      .subscribe((push) => setRecord((last) => (last ? addMissingValues(push, last) : push)));
    return () => {
      polling.unsubscribe();
      pushes.unsubscribe();
    };
  }, [isActive, tradeApi, orderId, orderType]);
  return record;
};
