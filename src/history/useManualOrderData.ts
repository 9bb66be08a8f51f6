import { type ExchangeOrder, requestWithRetry } from '@kestrelvane/trade_lib';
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
  hasMore: boolean;
}

/** The pages before with one more. An order that has come already isn't listed twice. */
export function addPage(
  before: OrderPages | undefined,
  { subject, stamp, cursor }: PageQuery,
  page: readonly ExchangeOrder[],
): OrderPages {
  const listed = before?.subject === subject && before.stamp === stamp ? before.orders : [];
  const known = new Set(listed.map(({ id }) => id));
  const added = page
    .filter(({ id }) => !known.has(id))
    .sort((one, other) => other.timestamp - one.timestamp);
  return {
    subject,
    stamp,
    orders: [...listed, ...added],
    // The exchange sends full pages, of which other kinds of orders have been taken out.
    hasMore: page.length > 0 && page.at(-1)?.id !== cursor,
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
  const [asked, setAsked] = useState<PageQuery>({ subject, stamp: 0 });
  const [held, setHeld] = useState<OrderPages>();
  const isCurrent = asked.subject === subject;
  if (!isCurrent) setAsked({ subject, stamp: 0 });
  const { stamp, cursor } = isCurrent ? asked : { stamp: 0, cursor: undefined };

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
    const asking = requestWithRetry(() => api.queryCustomOrderPage(query, false, false), {
      name: 'useManualOrderData',
    }).subscribe((page) => {
      setHeld((pages) => addPage(pages, { subject, stamp, cursor }, page));
      // Probably the last one, but only the next page can tell. A list this short never scrolls.
      const last = page.at(-1)?.id;
      if (page.length < PAGE_SIZE && last) setAsked({ subject, stamp, cursor: last });
    });
    return () => asking.unsubscribe();
  }, [isActive, exchange, key_id, base, quote, subject, stamp, cursor]);

  // What was there before a refresh stays until the first page has come.
  const pages = held?.subject === subject ? held : undefined;
  const oldest = pages?.stamp === stamp && pages.hasMore ? pages.orders.at(-1)?.id : undefined;
  return {
    orders: pages?.orders,
    hasMore: pages?.hasMore ?? true,
    refresh: useCallback(() => setAsked({ subject, stamp: Date.now() }), [subject]),
    loadMore: useCallback(() => {
      if (oldest) setAsked({ subject, stamp, cursor: oldest });
    }, [subject, stamp, oldest]),
  };
}
