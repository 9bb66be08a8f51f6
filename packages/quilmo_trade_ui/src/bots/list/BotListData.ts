import type { BotOrderPage, ExchangeOrder } from '@kestrelvane/trade_lib';
import { BehaviorSubject, finalize, type Observable, Subject, Subscription, take } from 'rxjs';
import { logListFailure } from './logListFailure';
import { mergePushedBot, replaceBot } from './pushedBots';

/** Fetches one page of bots. Without a token, it fetches the first page. */
type PageRequest = (pageToken?: string) => Observable<BotOrderPage>;

/** A loaded page of the list, with the token that fetches this page again. */
interface LoadedPage {
  token: string | undefined;
  /**
   * Whether the list was reloaded after this page was fetched, so that the page may be outdated.
   */
  isOld: boolean;
}

interface BotListState {
  /** All loaded orders, newest first, including those that the list's filter hides. */
  orders: readonly ExchangeOrder[];
  /** Whether the first page is loading while there is nothing to show yet. */
  isLoading: boolean;
  /** Whether the list is loading because the user has pulled it down to refresh it. */
  isPulled: boolean;
}

export interface BotListPaging {
  /**
   * Whether the first page is still loading. Until it has loaded, no further page is requested: an
   * empty or short list reports at once that its end is reached.
   */
  firstTimeReachBottom: boolean;
  /** Whether the next page is loading. */
  isRefreshing: boolean;
  /**
   * Whether the last of several pages is loaded, which the footer then says. Stays false for a list
   * with a single page.
   */
  noMoreData: boolean;
  nextPageToken?: string | null;
}

const initialPaging: BotListPaging = {
  firstTimeReachBottom: true,
  isRefreshing: false,
  noMoreData: false,
};

/**
 * The bots of one list, merged from fetched pages and pushed updates. When the list's filter
 * changes, responses to earlier requests are ignored.
 */
export class BotListData {
  readonly state = new BehaviorSubject<BotListState>({
    orders: [],
    isLoading: true,
    isPulled: false,
  });
  readonly paging = new BehaviorSubject<BotListPaging>(initialPaging);

  #request: PageRequest | undefined;
  #firstPage = Subscription.EMPTY;
  #furtherPage = Subscription.EMPTY;
  #renewals = new Subscription();
  /** The page of each fetched order, by the order's id. */
  readonly #pages = new Map<string, LoadedPage>();
  #visibleIds: readonly string[] = [];
  readonly #pushes = new Subject<ExchangeOrder>();
  /**
   * The start time of the newest bot on the first page. A pushed bot that isn't listed yet is added
   * only if it is newer: an older one is on a page that hasn't been loaded.
   */
  #newest = 0;

  /** Empties the list, and fills it with the pages that `request` fetches. */
  open(request: PageRequest): void {
    this.close();
    this.#request = request;
    this.#change({ isLoading: true, isPulled: false });
    this.reload();
  }

  /** Empties the list, and cancels all pending requests. */
  close(): void {
    this.#request = undefined;
    this.#firstPage.unsubscribe();
    this.#startPaging();
    this.#change({ orders: [] });
  }

  /**
   * Fetches the list again after the user has pulled it down. Older pages are dropped, because the
   * user is at the top.
   */
  refresh(): void {
    if (!this.#request) return;
    this.#change({ isPulled: true });
    this.#startPaging();
    this.reload();
  }

  /**
   * Fetches the first page again, and keeps the list unchanged until it arrives. Older orders stay
   * in the list: their pages are fetched again when they become visible.
   */
  reload(): void {
    if (!this.#request) return;
    this.#firstPage.unsubscribe();
    this.#firstPage = this.#fetch(
      this.#request(),
      (page) => {
        const { isRefreshing, noMoreData, nextPageToken } = this.paging.value;
        // Cancels the requests for other pages, because their responses may be older than the first
        // page, which has just arrived.
        this.#furtherPage.unsubscribe();
        this.#dropRenewals();
        const older = this.#insertPage(page, 0);
        for (const { id } of older) this.#markOld(id);
        const isWhole = older.length === 0;
        this.paging.next({
          firstTimeReachBottom: false,
          isRefreshing: false,
          noMoreData: noMoreData && !isWhole,
          nextPageToken: isWhole ? page.nextPageToken : nextPageToken,
        });
        this.#newest = page.orders[0]?.timestamp ?? 0;
        this.#change({ isLoading: false, isPulled: false });
        if (isRefreshing) this.loadNextPage();
        this.#renewVisible();
      },
      () => this.#change({ isLoading: false, isPulled: false }),
    );
  }

  /**
   * Reloads the list unless it is loading already: otherwise a service that takes longer than the
   * time between two reloads would never update the list.
   */
  reloadUnlessLoading(): void {
    if (this.#firstPage.closed) this.reload();
  }

  loadNextPage(): void {
    const { firstTimeReachBottom, isRefreshing, noMoreData, nextPageToken } = this.paging.value;
    if (firstTimeReachBottom || isRefreshing || noMoreData) return;
    if (!nextPageToken || !this.#request) return;
    this.#setPaging({ isRefreshing: true });
    this.#furtherPage = this.#fetch(
      this.#request(nextPageToken),
      (page) => {
        this.#insertPage(page, this.state.value.orders.length, nextPageToken);
        this.#setEnd(page);
        this.#setPaging({ isRefreshing: false });
      },
      () => this.#setPaging({ isRefreshing: false }),
    );
  }

  /** Remembers which orders are visible, and fetches their pages again if they are outdated. */
  setVisibleIds(visibleIds: readonly string[]): void {
    this.#visibleIds = visibleIds;
    this.#renewVisible();
  }

  /** Fetches a single bot, and replaces its record in the list. */
  renew(bot: Observable<ExchangeOrder>): Subscription {
    return this.#fetch(bot, (order) =>
      this.#change({ orders: replaceBot(this.state.value.orders, order) }),
    );
  }

  lists({ id }: ExchangeOrder): boolean {
    return this.state.value.orders.some((order) => order.id === id);
  }

  /** Adds or updates a bot that the service has pushed or that the user has just changed. */
  push(order: ExchangeOrder): void {
    this.#pushes.next(order);
    this.#merge([order]);
  }

  /**
   * Sends a request. Bots that are pushed before its response arrives may be newer than the
   * response, so they are merged into the list again after it.
   */
  #fetch<Answer>(
    request: Observable<Answer>,
    onResponse: (answer: Answer) => void,
    onError = () => {},
  ): Subscription {
    const pushedMeanwhile = new Map<string, ExchangeOrder>();
    const pushes = this.#pushes.subscribe((order) => pushedMeanwhile.set(order.id, order));
    return request
      .pipe(
        take(1),
        finalize(() => pushes.unsubscribe()),
      )
      .subscribe({
        next: (answer) => {
          onResponse(answer);
          this.#merge([...pushedMeanwhile.values()]);
        },
        error: (failure) => {
          logListFailure(failure);
          onError();
        },
      });
  }

  #merge(pushes: readonly ExchangeOrder[]): void {
    const { orders, isLoading } = this.state.value;
    // While the first page is loading, `#fetch` collects the pushes and merges them afterwards.
    if (!this.#request || isLoading || pushes.length === 0) return;
    const merge = (list: readonly ExchangeOrder[], push: ExchangeOrder) =>
      mergePushedBot(list, push, this.#newest);
    this.#change({ orders: pushes.reduce(merge, orders) });
  }

  #markOld(id: string): void {
    const page = this.#pages.get(id);
    if (page) page.isOld = true;
  }

  #renewVisible(): void {
    for (const id of this.#visibleIds) {
      const page = this.#pages.get(id);
      if (page?.isOld) this.#renewPage(page);
    }
  }

  #renewPage(page: LoadedPage): void {
    if (!this.#request) return;
    page.isOld = false;
    // The page's token is copied, because the page may get another one before the response arrives.
    const { token } = page;
    const renewal = this.#fetch(this.#request(token), (answer) => {
      const { orders } = this.state.value;
      const start = orders.findIndex(({ id }) => this.#pages.get(id) === page);
      // Ignores the response if no listed order belongs to this page any more: the previous page
      // may contain them all by now.
      if (start < 0) return;
      const older = this.#insertPage(answer, start, token);
      if (older.length === 0) this.#setEnd(answer);
      this.#renewVisible();
    });
    this.#renewals.add(renewal);
  }

  /**
   * Inserts a page into the list at index `start`, and removes orders that the page no longer
   * contains. Returns the older orders, which follow the page.
   */
  #insertPage({ orders, nextPageToken }: BotOrderPage, start: number, token?: string) {
    const listed = this.state.value.orders;
    const newer = listed.slice(0, start);
    const newerIds = new Set(newer.map(({ id }) => id));
    const pageOrders = new Map(orders.map((order) => [order.id, order]));
    const end = orders.at(-1)?.timestamp ?? Number.POSITIVE_INFINITY;
    // Removes orders whose page isn't known: pushed ones, and all older ones after a pull to
    // refresh. They come back when their page is loaded.
    const isOnOlderPage = ({ id, timestamp }: ExchangeOrder) =>
      this.#pages.has(id) && !pageOrders.has(id) && timestamp <= end;
    const older = nextPageToken ? listed.slice(start).filter(isOnOlderPage) : [];
    this.#change({
      orders: [
        ...newer.map((order) => pageOrders.get(order.id) ?? order),
        ...orders.filter(({ id }) => !newerIds.has(id)),
        ...older,
      ],
    });

    const page = { token, isOld: false };
    for (const id of pageOrders.keys()) this.#pages.set(id, page);
    const next = this.#pages.get(older[0]?.id ?? '');
    // If orders were added to this page or removed from it, the next page begins elsewhere and has
    // another token.
    if (next && nextPageToken && next.token !== nextPageToken) {
      next.token = nextPageToken;
      next.isOld = true;
    }
    return older;
  }

  #setEnd({ nextPageToken }: BotOrderPage): void {
    this.#setPaging({ noMoreData: !nextPageToken, nextPageToken });
  }

  #dropRenewals(): void {
    this.#renewals.unsubscribe();
    this.#renewals = new Subscription();
  }

  #startPaging(): void {
    this.#furtherPage.unsubscribe();
    this.#dropRenewals();
    this.#pages.clear();
    this.paging.next(initialPaging);
  }

  #change(change: Partial<BotListState>): void {
    this.state.next({ ...this.state.value, ...change });
  }

  #setPaging(change: Partial<BotListPaging>): void {
    this.paging.next({ ...this.paging.value, ...change });
  }
}
