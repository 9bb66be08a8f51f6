import { isRefusal, requestWithRetry } from '@kestrelvane/trade_lib';
import type { DataLoader, DataLoaderGetBarsParams } from 'klinecharts';
import { EMPTY, type Observable, of, retry, type Subscription, switchMap, timer } from 'rxjs';
import type { ChartSpan } from './chartSpan';
import { candleOf, correctCandles, withPrice } from './liveCandle';
import type { Candle, Pair, queryCandles } from './queryCandles';

/** How many candles are asked for at a time, and how many the chart holds at most. */
const PAGE_SIZE = 500;
const MAX_CANDLES = 5000;

/** Prices are drawn at most this often: each one costs a drawing of the whole chart. */
const DRAW_EVERY_MS = 450;
/** After such a silence prices may have been missed. */
const SILENCE_MS = 10_000;
const REFRESH_EVERY_MS = 30_000;
/** The service needs a moment to close a candle. */
const CLOSING_MS = 3000;
/** A service that has no candles of a pair won't have any soon. */
const MAX_REST_MS = 300_000;

/** While `changing`, the chart still shows the pair's former candles. */
export type FeedState = 'loading' | 'changing' | 'failing' | 'empty' | 'ready';

interface Selection {
  pair: Pair;
  span: ChartSpan;
}

interface CandleFeedOptions {
  query: typeof queryCandles;
  onState: (state: FeedState) => void;
  /** Candles were missing between others: the chart has to take all of them anew. */
  onRevised: () => void;
  /** The chart has taken the candles of another subject. */
  onLoaded: () => void;
  onNewest: (candle: Candle) => void;
}

const isSamePair = (a: Pair, b: Pair | undefined): boolean =>
  a.exchange === b?.exchange && a.base === b.base && a.quote === b.quote;

const timeOf = (candle: Candle | undefined) => candle?.timestamp ?? 0;

/**
 * Brings the chart its candles: those of the past from the service, the newest one from the live
 * price. The library neither checks whether an answer still belongs to what it shows, nor ever asks
 * again while one is missing; both are seen to here.
 */
export class CandleFeed {
  private selection?: Selection;
  private candles: Candle[] = [];
  private isLoaded = false;
  private hasOlder = false;
  /** Nothing before this moment is asked for. */
  private earliestTime = 0;
  private lastRequestId = 0;
  private loadSubscription?: Subscription;

  /** Hands a candle to the chart; only while it shows those of the present subject. */
  private push?: (candle: Candle) => void;
  private price?: number;
  /** What was known of the price before this pair was chosen: it may be days old. */
  private initialPrice?: number;
  private pricedAt = 0;
  private drawnAt = 0;
  private drawTimer?: ReturnType<typeof setTimeout>;

  private refreshSubscription?: Subscription;
  private refreshDue = 0;
  /** The last candle that the service has told of; it was still open then. */
  private fetchedUntil = 0;

  constructor(private readonly options: CandleFeedOptions) {}

  readonly loader: DataLoader = {
    getBars: (params) => {
      this.lastRequestId += 1;
      const number = this.lastRequestId;
      // A change of pair and of interval makes the library ask twice in a row.
      queueMicrotask(() => {
        if (number === this.lastRequestId) this.answer(params);
      });
    },
    subscribeBar: ({ callback }) => {
      this.push = callback;
      this.options.onLoaded();
      if (this.newest) this.options.onNewest(this.newest);
      if (this.price) this.drawPrice();
    },
    unsubscribeBar: () => {
      this.push = undefined;
    },
  };

  /** The chart has to be told to load afterwards. `price` is the last that is known of the pair. */
  select(selection: Selection, price?: number): void {
    this.end();
    const showsPair = this.isLoaded && isSamePair(selection.pair, this.selection?.pair);
    this.selection = selection;
    this.candles = [];
    this.isLoaded = false;
    this.price = undefined;
    this.initialPrice = price;
    this.options.onState(showsPair ? 'changing' : 'loading');
  }

  setPrice(price: number | undefined): void {
    if (!price || price === this.initialPrice) return;
    const now = Date.now();
    if (now - this.pricedAt > SILENCE_MS) this.refreshDue = 0;
    this.initialPrice = undefined;
    this.pricedAt = now;
    this.price = price;
    if (!this.push || this.drawTimer) return;
    const wait = this.drawnAt + DRAW_EVERY_MS - now;
    if (wait <= 0) this.drawPrice();
    else this.drawTimer = setTimeout(() => this.drawPrice(), wait);
  }

  /** Stops everything that is under way. */
  end(): void {
    this.lastRequestId += 1;
    this.push = undefined;
    this.loadSubscription?.unsubscribe();
    this.refreshSubscription?.unsubscribe();
    clearTimeout(this.drawTimer);
    this.drawTimer = undefined;
  }

  private get newest(): Candle | undefined {
    return this.candles.at(-1);
  }

  private answer({ type, callback }: DataLoaderGetBarsParams): void {
    this.loadSubscription?.unsubscribe();
    if (type === 'init') this.loadNewest(callback);
    else if (type === 'forward') this.loadOlder(callback);
    else callback([]);
  }

  private loadNewest(callback: DataLoaderGetBarsParams['callback']): void {
    // The library adds to the list that it is given.
    const answer = () => callback([...this.candles], { forward: this.hasOlder });
    if (this.isLoaded) {
      answer();
      return;
    }
    const { selection } = this;
    if (!selection) return;
    const { length, count = PAGE_SIZE } = selection.span;
    const ask = () => {
      const now = Date.now();
      this.earliestTime = now - Math.max(count, MAX_CANDLES) * length;
      return this.read(now - count * length, now);
    };
    const asking = requestWithRetry(ask, {
      name: 'candles',
      onRetry: () => this.options.onState('failing'),
      retryIf: (error) => !isRefusal(error),
    });
    const rest = (_refusal: unknown, refusals: number) => {
      this.options.onState('empty');
      return timer(Math.min(1000 * 2 ** refusals, MAX_REST_MS));
    };
    this.loadSubscription = asking.pipe(retry({ delay: rest })).subscribe((candles) => {
      this.candles = candles;
      this.isLoaded = true;
      this.hasOlder = !selection.span.count && candles.length > 0;
      this.fetchedUntil = timeOf(candles.at(-1));
      this.refreshDue = Date.now() + REFRESH_EVERY_MS;
      this.options.onState(candles.length > 0 ? 'ready' : 'empty');
      answer();
    });
  }

  private loadOlder(callback: DataLoaderGetBarsParams['callback']): void {
    const { selection } = this;
    const oldest = timeOf(this.candles[0]);
    if (!selection || !oldest) {
      callback([]);
      return;
    }
    const from = oldest - PAGE_SIZE * selection.span.length;
    this.loadSubscription = this.read(from, oldest - 1000).subscribe({
      next: (found) => {
        const older = found.filter(({ timestamp }) => timestamp < oldest);
        this.candles = [...older, ...this.candles];
        this.hasOlder = older.length > 0 && from > this.earliestTime;
        callback(older, { forward: this.hasOlder });
      },
      // The next scroll asks again.
      error: () => callback([], { forward: true }),
    });
  }

  /** An exchange may have rested for a whole page: then everything before it is asked for. */
  private read(from: number, to: number): Observable<Candle[]> {
    const { selection } = this;
    if (!selection) return EMPTY;
    const query = (start: number) =>
      this.options.query(
        selection.pair,
        selection.span.interval,
        Math.max(start, this.earliestTime),
        to,
      );
    return query(from).pipe(
      switchMap((candles) =>
        candles.length > 0 || from <= this.earliestTime ? of(candles) : query(this.earliestTime),
      ),
    );
  }

  private drawPrice(): void {
    clearTimeout(this.drawTimer);
    this.drawTimer = undefined;
    const { price, selection, newest } = this;
    if (!price || !selection || !this.push) return;
    const now = Date.now();
    this.drawnAt = now;

    const candle = candleOf(price, now, newest, selection.span.length);
    if (candle.timestamp === newest?.timestamp) {
      this.replaceNewest(candle);
    } else {
      this.append(candle);
      this.refreshDue = Math.min(this.refreshDue, now + CLOSING_MS);
    }
    if (now >= this.refreshDue) this.refresh();
  }

  private replaceNewest(candle: Candle): void {
    this.candles[this.candles.length - 1] = candle;
    this.notifyChart(candle);
  }

  private append(candle: Candle): void {
    if (this.candles.length === 0) this.options.onState('ready');
    this.candles.push(candle);
    this.notifyChart(candle);
  }

  private notifyChart(candle: Candle): void {
    this.push?.(candle);
    this.options.onNewest(candle);
  }

  /** The price alone tells neither volumes nor what has been missed. */
  private refresh(): void {
    const { selection } = this;
    if (!selection || this.refreshSubscription?.closed === false) return;
    const now = Date.now();
    this.refreshDue = now + REFRESH_EVERY_MS;
    const from = this.fetchedUntil || now - PAGE_SIZE * selection.span.length;
    this.refreshSubscription = this.options
      .query(selection.pair, selection.span.interval, from, now)
      .subscribe({
        next: (candles) => this.merge(candles),
        // The next one is not far.
        error: () => {},
      });
  }

  private merge(told: readonly Candle[]): void {
    const { missing, newest } = correctCandles(this.candles, told);
    this.fetchedUntil = Math.max(this.fetchedUntil, timeOf(told.at(-1)));
    if (newest && this.price) this.replaceNewest(withPrice(newest, this.price));
    if (missing.length === 0) return;
    this.candles = [...this.candles, ...missing].sort((a, b) => a.timestamp - b.timestamp);
    this.options.onRevised();
  }
}
