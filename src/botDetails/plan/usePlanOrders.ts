import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { usePages } from '@kestrelvane/trade_processors';
import { useEffect, useMemo } from 'react';
import { map } from 'rxjs';

const PAGE_SIZE = 50;

/** The trades of a DCA or TWAP bot, newest first, loaded page by page. */
export const usePlanOrders = (api: TradeAPIImpl, orderId: string | undefined) => {
  const { pages, hasMore, loadMore } = usePages(
    orderId ?? '',
    orderId
      ? (pageNumber: number | undefined = 0) =>
          api
            .queryAIPOrTWAPCustomOrdersOnce(orderId, pageNumber, PAGE_SIZE)
            .pipe(map((page) => ({ page, next: page.length > 0 ? pageNumber + 1 : undefined })))
      : undefined,
    { name: 'usePlanOrders' },
  );

  // After an incomplete page, loads the next page at once to find the end of the list: a list that
  // fits the screen is never scrolled, so `loadMore` wouldn't be called and the spinner would stay.
  useEffect(() => {
    if (pages?.at(-1)?.length !== PAGE_SIZE) loadMore();
  }, [pages, loadMore]);

  const orders = useMemo(() => {
    // A new trade shifts all pages by one, so a page can repeat orders of the page before.
    const byId = new Map((pages ?? []).flat().map((order) => [order.id, order]));
    return [...byId.values()];
  }, [pages]);
  return { orders, hasMore: hasMore || !pages, loadMore };
};
