import { isRefusal, requestWithRetry } from '@kestrelvane/trade_lib';
import type { DataLoader, DataLoaderGetBarsParams } from 'klinecharts';
import { type Observable, of, retry, type Subscription, switchMap, timer } from 'rxjs';
import type { ChartSpan } from './chartSpan';
import { candleAt, correctCandles, withPrice } from './liveCandle';
import type { Candle, Pair, queryCandles } from './queryCandles';

/** The number of candles that are requested at once, and the most that the chart holds. */
const PAGE_SIZE = 500;
const MAX_CANDLES = 5000;

/** The shortest time between two drawings, because each new price draws the whole chart again. */
const DRAW_EVERY_MS = 450;
/**
 * The candles are loaded again if no price arrived for this long, because some may have been
 * missed.
 */
const SILENCE_MS = 10_000;
const REFRESH_EVERY_MS = 30_000;
/**
 * How far beyond the phone's time candles are requested. Without this, a phone whose clock is slow
 * would show an old chart.
 */
const MAX_CLOCK_DELAY_MS = 86_400_000;
/**
 * If no new price has come this long after the candles, they are loaded again: the price that was
 * known before may be newer than they are. Each failure doubles the delay, up to `REFRESH_EVERY_MS`.
 */
const UNCHANGED_PRICE_MS = 3000;
/** The time that the service needs to complete a candle after its end. */
const CLOSING_MS = 3000;
/**
 * Rejected requests are repeated after growing pauses, up to this one. A pair without candles rarely
 * gets some soon.
 */
const MAX_RETRY_DELAY_MS = 300_000;

/**
 * What the chart can show. While `changing`, it still shows the previous candles of the same pair.
 */
export type FeedState = 'loading' | 'changing' | 'failing' | 'empty' | 'ready';

interface Selection {
  pair: Pair;
  span: ChartSpan;
}

type SendCandles = DataLoaderGetBarsParams['callback'];

interface CandleFeedOptions {
  query: typeof queryCandles;
  onState: (state: FeedState) => void;
  /**
   * Called when missing candles were added between others: the chart has to read all of them again.
   */
  onRevised: () => void;
  /** Called when the chart has received the candles of a new selection. */
  onLoaded: () => void;
  onNewest: (candle: Candle) => void;
}

const isSamePair = (a: Pair, b: Pair | undefined): boolean =>
  a.exchange === b?.exchange && a.base === b.base && a.quote === b.quote;

const timeOf = (candle: Candle | undefined) => candle?.timestamp ?? 0;

/**
 * Provides the chart's candles: past ones from the service, the newest one from the live price. The
 * library neither checks whether a response still belongs to the selected pair, nor repeats a
 * failed request; this class does both.
 *
 * After `select`, the library calls `getBars`, which loads the newest candles, and then
 * `subscribeBar`. From then on, `setPrice` moves the newest candle, and `refresh` adds what live
 * prices don't contain.
 */
export class CandleFeed {
  private selection?: Selection;
  private candles: Candle[] = [];
  private isLoaded = false;
  private hasOlder = false;
  /** No candles before this time are requested, because the chart couldn't hold them. */
  private earliestTime = 0;
  private lastRequestId = 0;
  private loadSubscription?: Subscription;

  /**
   * Passes a candle to the chart; undefined until the chart has received the candles of the
   * selected pair.
   */
  private push?: (candle: Candle) => void;
  private price?: number;
  /** The last price that was known when the pair was selected: it may be days old. */
  private initialPrice?: number;
  private pricedAt = 0;
  private drawnAt = 0;
  private drawTimer?: ReturnType<typeof setTimeout>;

  private refreshSubscription?: Subscription;
  private unchangedPriceTimer?: ReturnType<typeof setTimeout>;
  private refreshDue = 0;
  /** The number of refreshes in a row that have failed. */
  private refreshFailures = 0;
  /**
   * The time of the newest candle that the service has sent. The candle was still incomplete then.
   */
  private fetchedUntil = 0;

  constructor(private readonly options: CandleFeedOptions) {}

  readonly loader: DataLoader = {
    getBars: (params) => {
      this.lastRequestId += 1;
      const requestId = this.lastRequestId;
      // Answers only the last of several requests: when pair and interval change together, the
      // library sends two.
      queueMicrotask(() => {
        if (requestId === this.lastRequestId) this.load(params);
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

  /**
   * Selects the pair and the interval of the candles. Afterwards the chart has to load its data
   * again. `price` is the pair's last known price.
   */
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
    // Compares the distance in both directions, because the clock may have been set back.
    if (Math.abs(now - this.pricedAt) > SILENCE_MS) this.refreshDue = 0;
    this.initialPrice = undefined;
    this.pricedAt = now;
    this.price = price;
    if (!this.push || this.drawTimer) return;
    const wait = Math.min(this.drawnAt + DRAW_EVERY_MS - now, DRAW_EVERY_MS);
    if (wait <= 0) this.drawPrice();
    else this.drawTimer = setTimeout(() => this.drawPrice(), wait);
  }

  /** Cancels all requests and timers. */
  end(): void {
    this.lastRequestId += 1;
    this.push = undefined;
    this.loadSubscription?.unsubscribe();
    this.refreshSubscription?.unsubscribe();
    clearTimeout(this.unchangedPriceTimer);
    clearTimeout(this.drawTimer);
    this.drawTimer = undefined;
  }

  private get newest(): Candle | undefined {
    return this.candles.at(-1);
  }

  private load({ type, callback }: DataLoaderGetBarsParams): void {
    this.loadSubscription?.unsubscribe();
    const { selection } = this;
    if (!selection) return;
    if (type === 'init') this.loadNewest(selection, callback);
    else if (type === 'forward') this.loadOlder(selection, callback);
    else callback([]);
  }

  private loadNewest(selection: Selection, callback: SendCandles): void {
    // Passes a copy of the candles, because the chart library changes the list.
    const sendCandles = () => callback([...this.candles], { forward: this.hasOlder });
    if (this.isLoaded) {
      sendCandles();
      return;
    }
    const { candleMs, pointCount = PAGE_SIZE } = selection.span;
    const fetchNewest = () => {
      const now = Date.now();
      this.earliestTime = now - MAX_CANDLES * candleMs;
      return this.fetchCandles(selection, now - pointCount * candleMs, now + MAX_CLOCK_DELAY_MS);
    };
    const request = requestWithRetry(fetchNewest, {
      name: 'candles',
      onRetry: () => this.options.onState('failing'),
      retryIf: (error) => !isRefusal(error),
    });
    const waitAfterRefusal = (_refusal: unknown, refusals: number) => {
      this.options.onState('empty');
      return timer(Math.min(1000 * 2 ** refusals, MAX_RETRY_DELAY_MS));
    };
    this.loadSubscription = request
      .pipe(retry({ delay: waitAfterRefusal }))
      .subscribe((candles) => {
        this.candles = candles;
        this.isLoaded = true;
        this.hasOlder = !selection.span.pointCount && candles.length > 0;
        this.fetchedUntil = timeOf(candles.at(-1));
        this.refreshDue = Date.now() + REFRESH_EVERY_MS;
        this.refreshFailures = 0;
        this.options.onState(candles.length > 0 ? 'ready' : 'empty');
        sendCandles();
        this.refreshIfPriceUnchanged();
      });
  }

  private loadOlder(selection: Selection, callback: SendCandles): void {
    const oldest = timeOf(this.candles[0]);
    if (!oldest) {
      callback([]);
      return;
    }
    const from = oldest - PAGE_SIZE * selection.span.candleMs;
    this.loadSubscription = this.fetchCandles(selection, from, oldest - 1000).subscribe({
      next: (fetched) => {
        const older = fetched.filter(({ timestamp }) => timestamp < oldest);
        this.candles = [...older, ...this.candles];
        this.hasOlder = older.length > 0 && from > this.earliestTime;
        callback(older, { forward: this.hasOlder });
      },
      // Reports that older candles may exist, so that the next scroll sends the request again.
      error: () => callback([], { forward: true }),
    });
  }

  /**
   * Fetches the candles between two times. If there are none, the exchange may have been closed for
   * a while: then all earlier candles are requested.
   */
  private fetchCandles({ pair, span }: Selection, from: number, to: number): Observable<Candle[]> {
    const query = (start: number) =>
      this.options.query(pair, span.interval, Math.max(start, this.earliestTime), to);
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

    const candle = candleAt(now, { price, newest, candleMs: selection.span.candleMs });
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

  private refreshIfPriceUnchanged(): void {
    clearTimeout(this.unchangedPriceTimer);
    const delay = Math.min(UNCHANGED_PRICE_MS * 2 ** this.refreshFailures, REFRESH_EVERY_MS);
    this.unchangedPriceTimer = setTimeout(() => {
      if (!this.price && this.newest) this.refresh();
    }, delay);
  }

  /** Loads what live prices don't contain: volumes, and the candles that were missed. */
  private refresh(): void {
    const { selection } = this;
    if (!selection || this.refreshSubscription?.closed === false) return;
    const now = Date.now();
    this.refreshDue = now + REFRESH_EVERY_MS;
    const from = this.fetchedUntil || now - PAGE_SIZE * selection.span.candleMs;
    this.refreshSubscription = this.options
      .query(selection.pair, selection.span.interval, from, now + MAX_CLOCK_DELAY_MS)
      .subscribe({
        next: (candles) => this.merge(candles),
        // With live prices, the next refresh follows soon anyway.
        error: () => {
          this.refreshFailures += 1;
          this.refreshIfPriceUnchanged();
        },
      });
  }

  private merge(fetched: readonly Candle[]): void {
    const { missing, newest } = correctCandles(this.candles, fetched);
    const lastTime = timeOf(fetched.at(-1));
    const isOver = lastTime > timeOf(newest);
    this.fetchedUntil = Math.max(this.fetchedUntil, lastTime);
    if (newest) {
      this.replaceNewest(isOver || !this.price ? newest : withPrice(newest, this.price));
    }
    if (missing.length === 0) return;
    this.candles = [...this.candles, ...missing].sort((a, b) => a.timestamp - b.timestamp);
    this.options.onRevised();
  }
}
