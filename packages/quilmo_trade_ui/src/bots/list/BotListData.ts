import type { BotOrderPage, ExchangeOrder } from '@kestrelvane/trade_lib';
import { BehaviorSubject, finalize, type Observable, Subject, Subscription, take } from 'rxjs';
import { logListFailure } from './logListFailure';
import { mergePushedBot, replaceBot } from './pushedBots';

/** One page of what the list asks for now; the first one has no token. */
type PageRequest = (pageToken?: string) => Observable<BotOrderPage>;

/** A page that has been loaded, and that brings the same orders when it is asked for again. */
interface LoadedPage {
  token: string | undefined;
  /** The list has been loaded again since, but not this page. */
  isOld: boolean;
}

interface BotListState {
  /** As far as they are loaded, newest first; also those that the list doesn't draw. */
  orders: readonly ExchangeOrder[];
  /** The first page is on its way, and there is nothing to show until it comes. */
  isLoading: boolean;
  /** The user has pulled the list down. */
  isPulled: boolean;
}

export interface BotListPaging {
  /** A short list reports its end at once, before there is a first page. */
  firstTimeReachBottom: boolean;
  /** A further page is on its way. */
  isRefreshing: boolean;
  /** The last further page had no successor. */
  noMoreData: boolean;
  nextPageToken?: string | null;
}

const freshPaging: BotListPaging = {
  firstTimeReachBottom: true,
  isRefreshing: false,
  noMoreData: false,
};

/**
 * The bots of one list, put together from pages and pushes. Answers to a question that is no longer
 * the list's are dropped.
 */
export class BotListData {
  readonly state = new BehaviorSubject<BotListState>({
    orders: [],
    isLoading: true,
    isPulled: false,
  });
  readonly paging = new BehaviorSubject<BotListPaging>(freshPaging);

  #request: PageRequest | undefined;
  #firstPage = Subscription.EMPTY;
  #furtherPage = Subscription.EMPTY;
  #renewals = new Subscription();
  /** By the id of each order that a page has brought. */
  readonly #pages = new Map<string, LoadedPage>();
  #visibleIds: readonly string[] = [];
  readonly #pushes = new Subject<ExchangeOrder>();
  /** When the newest bot of the first page began. Younger ones are on no page, and come as pushes. */
  #newest = 0;

  /** Empties the list and fills it with the answers of a new question. */
  open(request: PageRequest): void {
    this.close();
    this.#request = request;
    this.#change({ isLoading: true, isPulled: false });
    this.reload();
  }

  /** Empties the list, and drops everything that is on its way. */
  close(): void {
    this.#request = undefined;
    this.#firstPage.unsubscribe();
    this.#startPaging();
    this.#change({ orders: [] });
  }

  /** Asks again on the user's wish, who is at the top of the list. */
  refresh(): void {
    if (!this.#request) return;
    this.#change({ isPulled: true });
    this.#startPaging();
    this.reload();
  }

  /**
   * Asks for the first page again, and changes nothing until it is there. Older orders stay in the
   * list: their pages are asked for when they are on the screen.
   */
  reload(): void {
    if (!this.#request) return;
    this.#firstPage.unsubscribe();
    this.#firstPage = this.#ask(
      this.#request(),
      (page) => {
        const { isRefreshing, noMoreData, nextPageToken } = this.paging.value;
        // These answers may not know what has happened since.
        this.#furtherPage.unsubscribe();
        this.#dropRenewals();
        const older = this.#place(page, 0);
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

  loadNextPage(): void {
    const { firstTimeReachBottom, isRefreshing, noMoreData, nextPageToken } = this.paging.value;
    if (firstTimeReachBottom || isRefreshing || noMoreData) return;
    if (!nextPageToken || !this.#request) return;
    this.#setPaging({ isRefreshing: true });
    this.#furtherPage = this.#ask(
      this.#request(nextPageToken),
      (page) => {
        this.#place(page, this.state.value.orders.length, nextPageToken);
        this.#setEnd(page);
        this.#setPaging({ isRefreshing: false });
      },
      () => this.#setPaging({ isRefreshing: false }),
    );
  }

  /** Takes the ids of the orders that are on the screen, and brings these up to date. */
  show(visibleIds: readonly string[]): void {
    this.#visibleIds = visibleIds;
    this.#renewVisible();
  }

  /** Puts the answer in the place of the bot as it is listed. */
  renew(bot: Observable<ExchangeOrder>): Subscription {
    return this.#ask(bot, (order) =>
      this.#change({ orders: replaceBot(this.state.value.orders, order) }),
    );
  }

  lists({ id }: ExchangeOrder): boolean {
    return this.state.value.orders.some((order) => order.id === id);
  }

  /** Takes a bot that the service has pushed, or that the user has just changed. */
  push(order: ExchangeOrder): void {
    this.#pushes.next(order);
    this.#merge([order]);
  }

  /** Whatever is pushed while an answer is on its way may be newer, and has the last word. */
  #ask<Answer>(
    question: Observable<Answer>,
    accept: (answer: Answer) => void,
    giveUp = () => {},
  ): Subscription {
    const meanwhile = new Map<string, ExchangeOrder>();
    const pushes = this.#pushes.subscribe((order) => meanwhile.set(order.id, order));
    return question
      .pipe(
        take(1),
        finalize(() => pushes.unsubscribe()),
      )
      .subscribe({
        next: (answer) => {
          accept(answer);
          this.#merge([...meanwhile.values()]);
        },
        error: (failure) => {
          logListFailure(failure);
          giveUp();
        },
      });
  }

  #merge(pushes: readonly ExchangeOrder[]): void {
    const { orders, isLoading } = this.state.value;
    // Into a list that is still empty they come with its first page.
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
    // The page may begin elsewhere by the time of the answer.
    const { token } = page;
    const renewal = this.#ask(this.#request(token), (answer) => {
      const { orders } = this.state.value;
      const start = orders.findIndex(({ id }) => this.#pages.get(id) === page);
      // Its orders may all have come with the page before.
      if (start < 0) return;
      const older = this.#place(answer, start, token);
      if (older.length === 0) this.#setEnd(answer);
      this.#renewVisible();
    });
    this.#renewals.add(renewal);
  }

  /**
   * Puts a page into the list, from an index on, and takes away what it no longer holds. Gives the
   * older orders, which follow it.
   */
  #place({ orders, nextPageToken }: BotOrderPage, start: number, token?: string) {
    const listed = this.state.value.orders;
    const newer = listed.slice(0, start);
    const newerIds = new Set(newer.map(({ id }) => id));
    const brought = new Map(orders.map((order) => [order.id, order]));
    const end = orders.at(-1)?.timestamp ?? Number.POSITIVE_INFINITY;
    // What no page has brought comes again with its page, and so does all that a pull has forgotten.
    const staysBehind = ({ id, timestamp }: ExchangeOrder) =>
      this.#pages.has(id) && !brought.has(id) && timestamp <= end;
    const older = nextPageToken ? listed.slice(start).filter(staysBehind) : [];
    this.#change({
      orders: [
        ...newer.map((order) => brought.get(order.id) ?? order),
        ...orders.filter(({ id }) => !newerIds.has(id)),
        ...older,
      ],
    });

    const page = { token, isOld: false };
    for (const id of brought.keys()) this.#pages.set(id, page);
    const next = this.#pages.get(older[0]?.id ?? '');
    // Orders have come or gone: the next page begins elsewhere now.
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
    this.paging.next(freshPaging);
  }

  #change(change: Partial<BotListState>): void {
    this.state.next({ ...this.state.value, ...change });
  }

  #setPaging(change: Partial<BotListPaging>): void {
    this.paging.next({ ...this.paging.value, ...change });
  }
}
