import { type ClosedOrderPage, type ExchangeOrder, requestWithRetry } from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useState } from 'react';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import type { KeyInfo } from '../store/keyInfoSlice';

const PAGE_SIZE = 20;

/** A page of a list that began at a certain time. */
interface PageQuery {
  /** Whose list: a key and a pair. */
  subject: string;
  stamp: number;
  /** The order that the page follows. */
  cursor?: string | undefined;
}

interface OrderPages extends Pick<PageQuery, 'subject' | 'stamp'> {
  orders: readonly ExchangeOrder[];
  /** The order that the next page follows; absent at the end of the list. */
  next: string | undefined;
  /** Nothing has been added, or too little to scroll: the user can't ask for the next page. */
  isShort: boolean;
}

/** The pages before with one more. An order that has come already isn't listed twice. */
export function addPage(
  previous: OrderPages | undefined,
  { subject, stamp, cursor }: PageQuery,
  { orders, oldestId }: ClosedOrderPage,
): OrderPages {
  const listed = previous?.subject === subject && previous.stamp === stamp ? previous.orders : [];
  const known = new Set(listed.map(({ id }) => id));
  const added = orders
    .filter(({ id }) => !known.has(id))
    .sort((one, other) => other.timestamp - one.timestamp);
  const all = [...listed, ...added];
  return {
    subject,
    stamp,
    orders: all,
    // Some exchanges send the order that the page was asked to follow, and at the end nothing else.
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

  // What was there before a refresh stays until the first page has come.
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
