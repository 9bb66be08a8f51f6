import { type ExchangeOrder, requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { type Dispatch, type SetStateAction, useEffect, useRef, useState } from 'react';
import { EMPTY, expand, type Observable, Subscription, take } from 'rxjs';

const PAGE = 50;

interface PlanOrders {
  orders: readonly ExchangeOrder[];
  /** That have come. */
  pages: number;
  hasMore: boolean;
}

const nothingYet: PlanOrders = { orders: [], pages: 0, hasMore: true };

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
    requestWithRetry(() => api.queryAIPOrTWAPCustomOrdersOnce(orderId, page, PAGE), {
      name: 'usePlanOrders',
    }).pipe(take(1));
  return load(first)
    .pipe(expand((loaded, index) => (loaded.length % PAGE === 0 ? EMPTY : load(first + index + 1))))
    .subscribe((loaded) =>
      setList(({ orders, pages }) => {
        // Every trade of the bot moves the pages by one.
        const known = new Set(orders.map(({ id }) => id));
        const news = loaded.filter(({ id }) => !known.has(id));
        return { orders: [...orders, ...news], pages: pages + 1, hasMore: loaded.length > 0 };
      }),
    );
};

/** What a bot has bought or sold, newest first, page by page. */
export const usePlanOrders = (api: TradeAPIImpl, orderId: string | undefined) => {
  const [{ orders, pages, hasMore }, setList] = useState(nothingYet);
  const asking = useRef(Subscription.EMPTY);

  useEffect(() => {
    if (!orderId) return undefined;
    setList(nothingYet);
    asking.current = appendPages(api, orderId, 0, setList);
    return () => asking.current.unsubscribe();
  }, [api, orderId]);

  const loadMore = () => {
    if (!orderId || !hasMore || pages === 0 || !asking.current.closed) return;
    asking.current = appendPages(api, orderId, pages, setList);
  };
  return { orders, hasMore, loadMore };
};
