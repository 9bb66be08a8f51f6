import { type ExchangeOrder, requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import {
  type Dispatch,
  type SetStateAction,
  useCallback,
  useEffect,
  useRef,
  useState,
} from 'react';
import { EMPTY, expand, type Observable, Subscription, take } from 'rxjs';

const PAGE_SIZE = 50;

interface PlanOrders {
  orders: readonly ExchangeOrder[];
  loadedPages: number;
  hasMore: boolean;
}

const nothingLoaded: PlanOrders = { orders: [], loadedPages: 0, hasMore: true };

/**
 * Loads a page of the bot's trades, and retries until the request succeeds. After an incomplete
 * page, loads the next page at once to find the end of the list: a list that fits the screen is
 * never scrolled, so `loadMore` wouldn't be called and the spinner would stay.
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
      expand((loaded, index) => {
        const isFullPage = loaded.length === PAGE_SIZE;
        const isEnd = loaded.length === 0;
        return isFullPage || isEnd ? EMPTY : load(first + index + 1);
      }),
    )
    .subscribe((loaded) =>
      setList(({ orders, loadedPages }) => {
        // Skips orders that are already in the list: each new trade shifts all pages by one, so a
        // page can repeat orders of the page before.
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

/** The trades of a DCA or TWAP bot, newest first, loaded page by page. */
export const usePlanOrders = (api: TradeAPIImpl, orderId: string | undefined) => {
  const [{ orders, loadedPages, hasMore }, setList] = useState(nothingLoaded);
  const subscription = useRef(Subscription.EMPTY);

  useEffect(() => {
    if (!orderId) return undefined;
    setList(nothingLoaded);
    subscription.current = appendPages(api, orderId, 0, setList);
    return () => subscription.current.unsubscribe();
  }, [api, orderId]);

  const loadMore = useCallback(() => {
    if (!orderId || !hasMore || loadedPages === 0 || !subscription.current.closed) return;
    subscription.current = appendPages(api, orderId, loadedPages, setList);
  }, [api, orderId, hasMore, loadedPages]);
  return { orders, hasMore, loadMore };
};
