import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { BehaviorSubject, finalize, type Observable, Subject, Subscription, take } from 'rxjs';
import { askForPages, type PageRequest } from './askForPages';
import { logListFailure } from './logListFailure';
import { mergePushedBot, replaceBot } from './pushedBots';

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
  #pageCount = 1;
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

  /** Asks again for all pages that are listed, and changes nothing until they are there. */
  reload(): void {
    if (!this.#request) return;
    this.#firstPage.unsubscribe();
    this.#firstPage = this.#ask(
      askForPages(this.#request, this.#pageCount),
      ({ orders, nextPageToken }) => {
        // The next page of the former list may not continue this one.
        const { isRefreshing } = this.paging.value;
        this.#furtherPage.unsubscribe();
        this.paging.next({ ...freshPaging, firstTimeReachBottom: false, nextPageToken });
        this.#newest = orders[0]?.timestamp ?? 0;
        this.state.next({ orders, isLoading: false, isPulled: false });
        if (isRefreshing) this.loadNextPage();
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
      ({ orders, nextPageToken: token }) => {
        this.#pageCount += 1;
        this.#setPaging({ isRefreshing: false, noMoreData: !token, nextPageToken: token });
        this.#change({ orders: [...this.state.value.orders, ...orders] });
      },
      () => this.#setPaging({ isRefreshing: false }),
    );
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

  #startPaging(): void {
    this.#furtherPage.unsubscribe();
    this.#pageCount = 1;
    this.paging.next(freshPaging);
  }

  #change(change: Partial<BotListState>): void {
    this.state.next({ ...this.state.value, ...change });
  }

  #setPaging(change: Partial<BotListPaging>): void {
    this.paging.next({ ...this.paging.value, ...change });
  }
}
