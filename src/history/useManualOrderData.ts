import { type ClosedOrderPage, type ExchangeOrder, requestWithRetry } from '@kestrelvane/trade_lib';
import { useCallback, useEffect } from 'react';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { useKeyedState } from '../markets/live/useKeyedState';
import type { KeyInfo } from '../store/AppStoreState';

const PAGE_SIZE = 20;

interface PageQuery {
  /** When the list was last refreshed; 0 at first. */
  stamp: number;
  /** Id of the order that the page follows; absent for the first page. */
  cursor?: string;
  /** The last `cursor` before the list was hidden. Its page may not have arrived. */
  hiddenCursor?: string;
}

interface OrderPages {
  /** The stamp of the refresh that the pages belong to. */
  stamp: number;
  orders: readonly ExchangeOrder[];
  /** Id of the order that the next page follows; absent at the end of the list. */
  next: string | undefined;
  /**
   * Whether to fetch the next page without waiting for the user to scroll: the last page has added
   * no order, the list is too short to scroll, or the user has already scrolled to its end.
   */
  isNextNeeded: boolean;
}

/**
 * Adds a page to the previous ones. Orders that are listed already are left out; another stamp
 * starts a new list.
 */
export function addPage(
  previous: OrderPages | undefined,
  { stamp, cursor, hiddenCursor }: PageQuery,
  { orders, oldestId }: ClosedOrderPage,
): OrderPages {
  const listed = previous?.stamp === stamp ? previous.orders : [];
  const known = new Set(listed.map(({ id }) => id));
  const added = orders.filter(({ id }) => !known.has(id));
  // Sorts all orders, not just the added ones: a page that is fetched again may begin with new ones.
  const all = [...listed, ...added].sort((one, other) => other.timestamp - one.timestamp);
  // When a hidden list reappears, only its first page is fetched again. If that reaches the orders
  // listed before, the next page is still the one after them.
  if (previous && !cursor && added.length < orders.length) {
    // The list reports its end only once at the same length: if it was hidden before the next page
    // had arrived, nobody else would ask for that page.
    const isNextLost = previous.next === hiddenCursor;
    return { ...previous, orders: all, isNextNeeded: previous.isNextNeeded || isNextLost };
  }
  return {
    stamp,
    orders: all,
    // The list ends when a page holds only the order that it should have followed: some exchanges
    // repeat this order instead of sending an empty page.
    next: oldestId === cursor ? undefined : oldestId,
    isNextNeeded: added.length === 0 || all.length < PAGE_SIZE,
  };
}

/** The finished manual orders of a key and a pair, page by page, the latest first. */
export function useManualOrderData(
  { exchange, key_id }: KeyInfo,
  { base, quote }: { base: string; quote: string },
  isActive = true,
) {
  const listKey = [key_id, base, quote].join();
  const [{ stamp, cursor, hiddenCursor }, setPageQuery] = useKeyedState<PageQuery>(listKey, () => ({
    stamp: 0,
  }));
  const [pages, setPages] = useKeyedState<OrderPages | undefined>(listKey, () => undefined);

  useEffect(() => {
    // Orders can be filled while the list is hidden: when it reappears, it is fetched again from
    // its first page on.
    if (isActive) return;
    setPageQuery((last) => ({
      stamp: last.stamp,
      hiddenCursor: last.cursor ?? last.hiddenCursor,
    }));
  }, [isActive, setPageQuery]);

  useEffect(() => {
    if (!isActive) return undefined;
    const { api } = ExchangeDataProvider.getExchangeDataProviderNew(exchange, key_id);
    const query = {
      base,
      quote,
      orderId: cursor,
      limit: PAGE_SIZE,
      is_manual: true,
      includeStrategy: false,
      mustSucceed: true,
    };
    const subscription = requestWithRetry(() => api.queryClosedOrderPage(query), {
      name: 'useManualOrderData',
    }).subscribe((page) =>
      setPages((previous) => addPage(previous, { stamp, cursor, hiddenCursor }, page)),
    );
    return () => subscription.unsubscribe();
  }, [isActive, exchange, key_id, base, quote, stamp, cursor, hiddenCursor, setPages]);

  // After a refresh, the previous orders stay until the first page has arrived.
  const next = pages?.stamp === stamp ? pages.next : undefined;
  const loadMore = useCallback(() => {
    if (next) setPageQuery(() => ({ stamp, cursor: next }));
  }, [next, stamp, setPageQuery]);
  useEffect(() => {
    if (pages?.isNextNeeded) loadMore();
  }, [pages, loadMore]);

  return {
    orders: pages?.orders,
    hasMore: !pages || pages.next !== undefined,
    refresh: useCallback(() => setPageQuery(() => ({ stamp: Date.now() })), [setPageQuery]),
    loadMore,
  };
}
