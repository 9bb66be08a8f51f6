import type { TickerPush } from './tickerPushes';

/**
 * Holds back tickers that come faster than anybody can read them. Of each pair only the newest is
 * kept, and nothing else is done with the others.
 */
export class NewestTickers {
  private readonly waiting = new Map<string, TickerPush>();
  private isAwaited = false;
  private deliveredAt = 0;

  /** Delivers with a frame of the screen, and at most once in `interval` milliseconds. */
  constructor(
    private readonly interval: number,
    private readonly deliver: (items: TickerPush[]) => void,
  ) {}

  add(items: readonly TickerPush[]): void {
    for (const item of items) this.waiting.set(`${item.e}/${item.b}/${item.q}`, item);
    if (this.isAwaited) return;
    this.isAwaited = true;
    // A clock that was put back must not hold prices up for as long.
    const wait = Math.min(this.interval, this.deliveredAt + this.interval - Date.now());
    if (wait > 0) setTimeout(() => requestAnimationFrame(this.flush), wait);
    else requestAnimationFrame(this.flush);
  }

  private readonly flush = (): void => {
    const items = [...this.waiting.values()];
    this.waiting.clear();
    this.isAwaited = false;
    this.deliveredAt = Date.now();
    this.deliver(items);
  };
}
