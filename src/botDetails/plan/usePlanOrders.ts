import { type ExchangeOrder, requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { type Dispatch, type SetStateAction, useEffect, useRef, useState } from 'react';
import { EMPTY, expand, type Observable, Subscription, take } from 'rxjs';

const PAGE_SIZE = 50;

interface PlanOrders {
  orders: readonly ExchangeOrder[];
  /** That have come. */
  loadedPages: number;
  hasMore: boolean;
}

const nothingLoaded: PlanOrders = { orders: [], loadedPages: 0, hasMore: true };

/**
 * The spinner below the list stays until the last page has come, so a failed one is asked for again.
 * What follows a short page is asked for at once: a list that fits the screen is never scrolled.
 */
const appendPages = (
  api: TradeAPIImpl,
  orderId: string,
  first: number,
  setList: Dispatch<SetStateAction<PlanOrders>>,
): Subscription => {
  const load = (page: number): Observable<ExchangeOrder[]> =>
    requestWithRetry(() => api.queryAIPOrTWAPCustomOrdersOnce(orderId, page, PAGE_SIZE), {
      name: 'usePlanOrders',
    }).pipe(take(1));
  return load(first)
    .pipe(
      expand((loaded, index) =>
        loaded.length % PAGE_SIZE === 0 ? EMPTY : load(first + index + 1),
      ),
    )
    .subscribe((loaded) =>
      setList(({ orders, loadedPages }) => {
        // Every trade of the bot moves the pages by one.
        const known = new Set(orders.map(({ id }) => id));
        const newOrders = loaded.filter(({ id }) => !known.has(id));
        return {
          orders: [...orders, ...newOrders],
          loadedPages: loadedPages + 1,
          hasMore: loaded.length > 0,
        };
      }),
    );
};

/** What a bot has bought or sold, newest first, page by page. */
export const usePlanOrders = (api: TradeAPIImpl, orderId: string | undefined) => {
  const [{ orders, loadedPages, hasMore }, setList] = useState(nothingLoaded);
  const subscription = useRef(Subscription.EMPTY);

  useEffect(() => {
    if (!orderId) return undefined;
    setList(nothingLoaded);
    subscription.current = appendPages(api, orderId, 0, setList);
    return () => subscription.current.unsubscribe();
  }, [api, orderId]);

  const loadMore = () => {
    if (!orderId || !hasMore || loadedPages === 0 || !subscription.current.closed) return;
    subscription.current = appendPages(api, orderId, loadedPages, setList);
  };
  return { orders, hasMore, loadMore };
};
