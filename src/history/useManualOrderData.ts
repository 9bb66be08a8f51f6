import { type ClosedOrderPage, type ExchangeOrder, requestWithRetry } from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useState } from 'react';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import type { KeyInfo } from '../store/keyInfoSlice';

const PAGE_SIZE = 20;

interface PageQuery {
  /** The key and the pair whose orders are listed. */
  subject: string;
  /** When the list was last refreshed; 0 at first. */
  stamp: number;
  /** Id of the order that the page follows; absent for the first page. */
  cursor?: string;
}

interface OrderPages extends Pick<PageQuery, 'subject' | 'stamp'> {
  orders: readonly ExchangeOrder[];
  /** Id of the order that the next page follows; absent at the end of the list. */
  next: string | undefined;
  /**
   * Whether to fetch the next page without waiting for the user to scroll: the last page has added
   * no order, or the list is too short to scroll.
   */
  isShort: boolean;
}

/**
 * Adds a page to the previous ones. Orders that are listed already are left out; another key, pair
 * or stamp starts a new list.
 */
export function addPage(
  previous: OrderPages | undefined,
  { subject, stamp, cursor }: PageQuery,
  { orders, oldestId }: ClosedOrderPage,
): OrderPages {
  const listed = previous?.subject === subject && previous.stamp === stamp ? previous.orders : [];
  const known = new Set(listed.map(({ id }) => id));
  const added = orders.filter(({ id }) => !known.has(id));
  // Sorts all orders, not just the added ones: a page that is fetched again may begin with new ones.
  const all = [...listed, ...added].sort((one, other) => other.timestamp - one.timestamp);
  return {
    subject,
    stamp,
    orders: all,
    // The list ends when a page holds only the order that it should have followed: some exchanges
    // repeat this order instead of sending an empty page.
    next: oldestId === cursor ? undefined : oldestId,
    isShort: added.length === 0 || all.length < PAGE_SIZE,
  };
}

/** The finished manual orders of a key and a pair, page by page, the latest first. */
export function useManualOrderData(
  keyInfo: KeyInfo,
  { base, quote }: { base: string; quote: string },
  isActive = true,
) {
  const { exchange, key_id } = keyInfo;
  const subject = [key_id, base, quote].join();
  const [pageQuery, setPageQuery] = useState<PageQuery>({ subject, stamp: 0 });
  const [loaded, setLoaded] = useState<OrderPages>();
  const isCurrent = pageQuery.subject === subject;
  if (!isCurrent) setPageQuery({ subject, stamp: 0 });
  const { stamp, cursor } = isCurrent ? pageQuery : { stamp: 0, cursor: undefined };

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
    }).subscribe((page) => setLoaded((pages) => addPage(pages, { subject, stamp, cursor }, page)));
    return () => subscription.unsubscribe();
  }, [isActive, exchange, key_id, base, quote, subject, stamp, cursor]);

  // After a refresh, the previous orders stay until the first page has arrived.
  const pages = loaded?.subject === subject ? loaded : undefined;
  const next = pages?.stamp === stamp ? pages.next : undefined;
  if (next && next !== cursor && pages?.isShort) setPageQuery({ subject, stamp, cursor: next });
  return {
    orders: pages?.orders,
    hasMore: !pages || pages.next !== undefined,
    refresh: useCallback(() => setPageQuery({ subject, stamp: Date.now() }), [subject]),
    loadMore: useCallback(() => {
      if (next) setPageQuery({ subject, stamp, cursor: next });
    }, [subject, stamp, next]),
  };
}
