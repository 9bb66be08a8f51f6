import {
  ExchangeID,
  type ExchangeOrder,
  type ExchangeOrderSide,
  ExchangeOrderStatus,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useState } from 'react';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  endWith,
  exhaustMap,
  forkJoin,
  ignoreElements,
  tap,
  timer,
} from 'rxjs';
import { WebsocketProvider } from '../../account/WebsocketProvider';
import { loadDataProviders } from '../../markets/loadDataProviders';
import { usePageActive } from '../../navigation/usePageActive';
import { type KeyInfo, useKeyInfoList } from '../../store/keyInfoSlice';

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
  const pair = `${exchange}-${base}/${quote}`;
  const [loaded, setLoaded] = useState<{ pair: string; orders: PlacedOrder[] }>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each pair needs a map of its own
  const ordersOfKeys = useMemo(() => new Map<string, PlacedOrder[]>(), [pair]);

  useEffect(() => {
    if (!active || !enabled || base.endsWith('.SWAP')) return undefined;
    const allOrders = () => keys.flatMap(({ key_id }) => ordersOfKeys.get(key_id) ?? []);
    const show = (orders: PlacedOrder[]) => setLoaded({ pair, orders });
    const [firstKey] = keys;
    if (!firstKey) {
      show([]);
      return undefined;
    }

    const updateOrdersOfKey = (key: KeyInfo) =>
      queryOpenOrders(key, base, quote).pipe(
        tap((orders) => ordersOfKeys.set(key.key_id, orders.flatMap(toPlacedOrder))),
        // After a failed request, the key's last known orders stay.
        catchError(() => EMPTY),
        ignoreElements(),
        endWith(null),
      );
    const subscription = timer(0, POLL_INTERVAL_MS)
      .pipe(exhaustMap(() => forkJoin(keys.map(updateOrdersOfKey))))
      .subscribe(() => show(allOrders()));

    const { submitted, filled } = ExchangeOrderStatus;
    subscription.add(
      WebsocketProvider.accountWebSocket.getExchangeOrderObservable().subscribe((order) => {
        // An order without an exchange belongs to the operator's own exchange, the only one that
        // pushes manual orders.
        const { exchange: market = ExchangeID.QUILMOV2 } = order;
        const isOfPair = market === exchange && order.base === base && order.quote === quote;
        const [pushed] = toPlacedOrder(order);
        if (!isOfPair || !pushed) return;
        if (order.state !== submitted && order.state !== filled) return;
        for (const [keyId, orders] of ordersOfKeys) {
          ordersOfKeys.set(
            keyId,
            orders.filter(({ id }) => id !== pushed.id),
          );
        }
        if (order.state === submitted) {
          // A push doesn't name the order's key: assume the first key until the next poll.
          const orders = ordersOfKeys.get(firstKey.key_id) ?? [];
          ordersOfKeys.set(firstKey.key_id, [pushed, ...orders]);
        }
        show(allOrders());
      }),
    );
    return () => subscription.unsubscribe();
  }, [active, enabled, keys, ordersOfKeys, pair, exchange, base, quote]);

  return loaded?.pair === pair ? loaded.orders : undefined;
}
