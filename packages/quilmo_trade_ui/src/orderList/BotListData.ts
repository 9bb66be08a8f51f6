import type { BotOrderPage, ExchangeOrder } from '@kestrelvane/trade_lib';
import { BehaviorSubject, type Observable, Subscription, take } from 'rxjs';
import { logListFailure } from './logListFailure';
import { mergePushedBot, replaceBot } from './pushedBots';

export interface BotListState {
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

/** One page of what the list asks for now; the first one has no token. */
export type PageRequest = (pageToken?: string) => Observable<BotOrderPage>;

const freshPaging: BotListPaging = {
  firstTimeReachBottom: true,
  isRefreshing: false,
  noMoreData: false,
};

/**
 * The bots of one list, put together from pages and pushes. A push that comes while a first page is
 * on its way may be newer than that page: it waits, and then goes into it. Answers to a question
 * that is no longer the list's are dropped.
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
  #isOutOfSight = false;
  /** One for each bot, in the order of their last pushes. */
  readonly #held = new Map<string, ExchangeOrder>();

  /** Empties the list and fills it with the answers of a new question. */
  open(request: PageRequest): void {
    this.close();
    this.#request = request;
    this.state.next({ orders: [], isLoading: true, isPulled: false });
    this.#loadFirstPage();
  }

  /** Drops everything that is on its way. */
  close(): void {
    this.#request = undefined;
    this.#held.clear();
    this.#firstPage.unsubscribe();
    this.#furtherPage.unsubscribe();
    this.paging.next(freshPaging);
  }

  /** Asks again; the list stands as it is until the answer comes. */
  reload(): void {
    if (this.#request) this.#loadFirstPage();
  }

  /** The same on the user's wish. */
  refresh(): void {
    if (!this.#request) return;
    this.#change({ isPulled: true });
    this.#furtherPage.unsubscribe();
    this.paging.next(freshPaging);
    this.#loadFirstPage();
  }

  loadNextPage(): void {
    const { firstTimeReachBottom, isRefreshing, noMoreData, nextPageToken } = this.paging.value;
    if (firstTimeReachBottom || isRefreshing || noMoreData || !nextPageToken) return;
    this.#setPaging({ isRefreshing: true });
    this.#furtherPage = this.#ask(nextPageToken, {
      next: ({ orders, nextPageToken: token }) => {
        this.#setPaging({ isRefreshing: false, noMoreData: !token, nextPageToken: token });
        this.#change({ orders: [...this.state.value.orders, ...orders] });
      },
      error: () => this.#setPaging({ isRefreshing: false }),
    });
  }

  /** Takes a bot that the service has pushed. */
  push(order: ExchangeOrder): void {
    this.#held.delete(order.id);
    this.#held.set(order.id, order);
    this.#mergeHeld();
  }

  /** While nobody sees the list it holds its pushes back, and draws nothing. */
  setOutOfSight(isOutOfSight: boolean): void {
    this.#isOutOfSight = isOutOfSight;
    this.#mergeHeld();
  }

  replace(order: ExchangeOrder): void {
    this.#change({ orders: replaceBot(this.state.value.orders, order) });
  }

  #loadFirstPage(): void {
    this.#firstPage.unsubscribe();
    this.#firstPage = this.#ask(undefined, {
      next: ({ orders, nextPageToken }) => {
        // What was to follow the former first page need not follow this one.
        const { isRefreshing } = this.paging.value;
        this.#furtherPage.unsubscribe();
        this.paging.next({ ...freshPaging, firstTimeReachBottom: false, nextPageToken });
        this.state.next({ orders, isLoading: false, isPulled: false });
        if (isRefreshing) this.loadNextPage();
      },
      error: () => this.#change({ isLoading: false, isPulled: false }),
    });
    this.#firstPage.add(() => this.#mergeHeld());
  }

  #ask(
    token: string | undefined,
    { next, error }: { next: (page: BotOrderPage) => void; error: () => void },
  ): Subscription {
    const request = this.#request;
    if (!request) return Subscription.EMPTY;
    return request(token)
      .pipe(take(1))
      .subscribe({
        next,
        error: (failure) => {
          logListFailure(failure);
          error();
        },
      });
  }

  #mergeHeld(): void {
    if (!this.#firstPage.closed || this.#isOutOfSight || this.#held.size === 0) return;
    const orders = [...this.#held.values()].reduce(mergePushedBot, this.state.value.orders);
    this.#held.clear();
    this.#change({ orders });
  }

  #change(change: Partial<BotListState>): void {
    this.state.next({ ...this.state.value, ...change });
  }

  #setPaging(change: Partial<BotListPaging>): void {
    this.paging.next({ ...this.paging.value, ...change });
  }
}
