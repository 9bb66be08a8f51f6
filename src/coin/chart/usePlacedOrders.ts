import {
  ExchangeID,
  type ExchangeOrder,
  type ExchangeOrderSide,
  ExchangeOrderStatus,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useEffect, useMemo } from 'react';
import { catchError, concatMap, defer, EMPTY, exhaustMap, filter, map, merge, timer } from 'rxjs';
import { WebsocketProvider } from '../../account/WebsocketProvider';
import { useKeyedState } from '../../markets/live/useKeyedState';
import { loadDataProviders } from '../../markets/loadDataProviders';
import { usePageActive } from '../../navigation/usePageActive';
import type { KeyInfo } from '../../store/AppStoreState';
import { useKeyInfoList } from '../../store/keyInfoSlice';

export interface PlacedOrder {
  id: string;
  side: ExchangeOrderSide;
  price: number;
}

const POLL_INTERVAL_MS = 30_000;

function toPlacedOrder({ id, exchangeCustomOrder }: ExchangeOrder): PlacedOrder[] {
  if (!exchangeCustomOrder) return [];
  const { side, price } = exchangeCustomOrder;
  return [{ id, side, price }];
}

const queryOpenOrders = (key: KeyInfo, base: string, quote: string) =>
  requestWithRetry(
    () =>
      defer(loadDataProviders).pipe(
        concatMap((providers) =>
          providers
            .getExchangeDataProviderByKeyInfo(key)
            .api.queryCustomOrderPage(
              { base, quote, limit: 1000, includeStrategy: true, mustSucceed: true },
              true,
              false,
            ),
        ),
      ),
    { name: 'usePlacedOrders', maxRetryCount: 2 },
  );

/** The open orders of a pair by key id. A key is missing until its first response. */
type OrdersOfKeys = ReadonlyMap<string, readonly PlacedOrder[]>;

const { submitted, filled } = ExchangeOrderStatus;

/**
 * Adds a pushed order, or removes it when it is filled. A push doesn't name the order's key: a new
 * order belongs to `defaultKeyId` until the next poll.
 */
function applyPush(known: OrdersOfKeys, order: ExchangeOrder, defaultKeyId: string): OrdersOfKeys {
  const [pushed] = toPlacedOrder(order);
  if (!pushed || (order.state !== submitted && order.state !== filled)) return known;
  const others = new Map(
    Array.from(known, ([keyId, orders]) => [keyId, orders.filter(({ id }) => id !== pushed.id)]),
  );
  return order.state === filled
    ? others
    : others.set(defaultKeyId, [pushed, ...(others.get(defaultKeyId) ?? [])]);
}

/**
 * The user's open orders on a spot pair, on all keys of the exchange; undefined until the first
 * response for this pair. Between two polls, pushes of the account socket keep them up to date.
 */
export function usePlacedOrders(
  exchange: string,
  base: string,
  quote: string,
  enabled: boolean,
): PlacedOrder[] | undefined {
  const active = usePageActive();
  const { keyInfos } = useKeyInfoList();
  const keys = useMemo(
    () => keyInfos.filter((key) => key.exchange === exchange),
    [keyInfos, exchange],
  );
  const [ordersOfKeys, update] = useKeyedState<OrdersOfKeys>(
    `${exchange}-${base}/${quote}`,
    () => new Map(),
  );

  useEffect(() => {
    const [firstKey] = keys;
    if (!active || !enabled || !firstKey || base.endsWith('.SWAP')) return undefined;

    const fetchOrdersOfKey = (key: KeyInfo) =>
      queryOpenOrders(key, base, quote).pipe(
        map(
          (orders) => (known: OrdersOfKeys) =>
            new Map(known).set(key.key_id, orders.flatMap(toPlacedOrder)),
        ),
        // After a failed request, the key's last known orders stay.
        catchError(() => EMPTY),
      );
    const polls = timer(0, POLL_INTERVAL_MS).pipe(
      exhaustMap(() => merge(...keys.map(fetchOrdersOfKey))),
    );
    const pushes = WebsocketProvider.accountWebSocket.getExchangeOrderObservable().pipe(
      // An order without an exchange belongs to the operator's own exchange, the only one that
      // pushes manual orders.
      filter(
        (order) =>
          (order.exchange ?? ExchangeID.QUILMOV2) === exchange &&
          order.base === base &&
          order.quote === quote,
      ),
      map((order) => (known: OrdersOfKeys) => applyPush(known, order, firstKey.key_id)),
    );
    const subscription = merge(polls, pushes).subscribe(update);
    return () => subscription.unsubscribe();
  }, [active, enabled, keys, update, exchange, base, quote]);

  return useMemo(
    () =>
      ordersOfKeys.size > 0
        ? keys.flatMap(({ key_id }) => ordersOfKeys.get(key_id) ?? [])
        : undefined,
    [keys, ordersOfKeys],
  );
}
