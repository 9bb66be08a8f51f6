import { type ExchangeOrder, requestWithRetry, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { type Dispatch, type SetStateAction, useEffect, useRef, useState } from 'react';
import { type Observable, Subscription, take } from 'rxjs';

const PAGE = 50;

interface PlanOrders {
  orders: readonly ExchangeOrder[];
  hasMore: boolean;
}

const nothingYet: PlanOrders = { orders: [], hasMore: true };

/** The spinner below the list stays until the page has come, so it is asked for until then. */
const appendPage = (
  request: () => Observable<ExchangeOrder[]>,
  setList: Dispatch<SetStateAction<PlanOrders>>,
): Subscription =>
  requestWithRetry(request, { name: 'usePlanOrders' })
    .pipe(take(1))
    .subscribe((loaded) =>
      setList(({ orders }) => {
        // Every trade of the bot moves the pages by one.
        const known = new Set(orders.map(({ id }) => id));
        const news = loaded.filter(({ id }) => !known.has(id));
        return { orders: [...orders, ...news], hasMore: loaded.length > 0 };
      }),
    );

/** What a bot has bought or sold, newest first, page by page. */
export const usePlanOrders = (api: TradeAPIImpl, orderId: string | undefined) => {
  const [list, setList] = useState(nothingYet);
  const asking = useRef(Subscription.EMPTY);

  useEffect(() => {
    if (!orderId) return undefined;
    setList(nothingYet);
    asking.current = appendPage(
      () => api.queryAIPOrTWAPCustomOrdersOnce(orderId, 0, PAGE),
      setList,
    );
    return () => asking.current.unsubscribe();
  }, [api, orderId]);

  const loadMore = () => {
    const { orders, hasMore } = list;
    if (!orderId || !hasMore || orders.length === 0 || !asking.current.closed) return;
    const page = Math.ceil(orders.length / PAGE);
    asking.current = appendPage(
      () => api.queryAIPOrTWAPCustomOrdersOnce(orderId, page, PAGE),
      setList,
    );
  };
  return { ...list, loadMore };
};
