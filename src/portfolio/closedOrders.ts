import {
  type ClosedOrderPage,
  type ExchangeOrder,
  isRefusal,
  type Pair,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { inBackground } from '../device/requestTurns';
import { fetchEach, type RetryOptions } from './fetchEach';

/** Exchanges that allow fewer orders in a page send shorter pages. */
const PAGE_SIZE = 1000;

/**
 * How many pages of a pair are read. Without a limit, an account with very many orders on an
 * exchange with short pages would be read until the user closes the app, and never get a history.
 */
const MAX_PAGES = 200;

const NO_ORDERS: ClosedOrderPage = { orders: [] };

interface OrderList {
  pair: Pair;
  /** The pages that have been read, the latest orders first. */
  pages: ClosedOrderPage[];
}

/** Whether orders that were placed since `start` may follow after the pages of the list. */
function mayContinue({ pages }: OrderList, start: number): boolean {
  const previous = pages.at(-2);
  const { oldestId, oldestTimestamp } = pages.at(-1) ?? {};
  const isEmpty = oldestTimestamp === undefined;
  if (isEmpty || oldestTimestamp < start * 1000 || pages.length >= MAX_PAGES) return false;
  // An exchange that repeats its pages would otherwise be read again and again.
  const { oldestTimestamp: previousTimestamp = Infinity } = previous ?? {};
  return oldestTimestamp <= previousTimestamp && oldestId !== previous?.oldestId;
}

/** Some exchanges begin a page with the last order of the previous one: counts it only once. */
function ordersOf({ pages }: OrderList): ExchangeOrder[] {
  const orders = pages.flatMap((page) => page.orders);
  return [...new Map(orders.map((order) => [order.id, order])).values()];
}

/**
 * Reads the closed orders of a key on some pairs. Fails if a page gets lost: without some of the
 * orders, the balance history would be wrong, and would stay so.
 */
export class ClosedOrderReader {
  private readonly lists: readonly OrderList[];

  constructor(
    private readonly api: TradeAPIImpl,
    pairs: readonly Pair[],
  ) {
    this.lists = pairs.map((pair) => ({ pair, pages: [] }));
  }

  /** Returns the latest orders of each pair, as many as the exchange sends in one page. */
  async readLatest(): Promise<ExchangeOrder[]> {
    await this.readPages(
      this.lists.filter(({ pages }) => pages.length === 0),
      // Some exchanges refuse the orders of some pairs, or of all.
      { maxRetryCount: 2, answerAfter: (failure) => (isRefusal(failure) ? NO_ORDERS : undefined) },
    );
    return this.lists.flatMap(ordersOf);
  }

  /** Returns all orders that were placed since `start`, in seconds since 1970, and some older ones. */
  async readSince(start: number): Promise<ExchangeOrder[]> {
    await this.readLatest();
    const findUnread = () => this.lists.filter((list) => mayContinue(list, start));
    try {
      for (let unread = findUnread(); unread.length > 0; unread = findUnread()) {
        // An exchange may refuse further pages for a while after too many requests. Requests them
        // again for half a minute: hours that are stored without their orders stay wrong.
        await this.readPages(unread, { maxRetryCount: 7 });
      }
    } catch (failure) {
      // Some exchanges refuse older orders: the history is built from those that came.
      if (!isRefusal(failure)) throw failure;
    }
    return this.lists.flatMap(ordersOf);
  }

  /** Reads the next page of each list. */
  private readPages(
    lists: readonly OrderList[],
    retryOptions: RetryOptions<ClosedOrderPage>,
  ): Promise<void> {
    const request = ({ pair: { base, quote }, pages }: OrderList) => {
      const orderId = pages.at(-1)?.oldestId;
      const query = { base, quote, orderId, includeStrategy: true, limit: PAGE_SIZE };
      return inBackground(() => this.api.queryClosedOrderPage({ ...query, mustSucceed: true }));
    };
    return fetchEach(lists, {
      ...retryOptions,
      request,
      onAnswer: ({ pages }, page) => {
        pages.push(page);
      },
    });
  }
}
