import { rounded, type Ticker } from '../markets/prices';
import type { ServicesState } from '../state';

interface Listener {
  /** The tickers that the client has subscribed to: at least one. */
  readonly tickers: readonly Ticker[];
  send(tickers: readonly Ticker[]): void;
}

const INTERVAL_MS = 4;
/**
 * The maximum time for which missed tickers are sent later. After a longer delay they are dropped.
 */
const MAX_GAP_MS = 200;

/** Changes the price by up to 0.1 %, so that nearly every tick changes a row on the screen. */
function withChangedPrice(ticker: Ticker): Ticker {
  const factor = 1 + (Math.random() - 0.5) * 0.002;
  return {
    ...ticker,
    price: rounded(ticker.price * factor),
    fiat: rounded(ticker.fiat * factor),
    change: rounded((1 + ticker.change) * factor - 1),
  };
}

/**
 * Creates the load test: it sends tickers of each listener's pairs in turn, at the rate in
 * `state.tickerStorm`.
 */
export function createTickerStorm(state: ServicesState, findListeners: () => Listener[]) {
  let timer: NodeJS.Timeout | undefined;
  let listeners: Listener[] = [];
  let lastSentAt = 0;
  let dueTickers = 0;
  let nextIndex = 0;

  const stop = (): void => {
    clearInterval(timer);
    timer = undefined;
  };

  const sendDueTickers = (): void => {
    const { ticks = 0, perFrame = 1 } = state.tickerStorm ?? {};
    if (ticks <= 0 || listeners.length === 0) {
      stop();
      return;
    }
    const now = performance.now();
    dueTickers += (Math.min(now - lastSentAt, MAX_GAP_MS) / 1000) * ticks;
    lastSentAt = now;
    for (; dueTickers >= perFrame; dueTickers -= perFrame) {
      for (const { tickers, send } of listeners) {
        const frame = Array.from(
          { length: perFrame },
          (_, index) => tickers[(nextIndex + index) % tickers.length],
        );
        send(frame.flatMap((ticker) => (ticker ? withChangedPrice(ticker) : [])));
      }
      nextIndex += perFrame;
    }
  };

  return {
    /** Starts or stops the load test, and updates its listeners. Call this every second. */
    update(): void {
      listeners = state.tickerStorm?.ticks ? findListeners() : [];
      if (listeners.length === 0 || timer) return;
      lastSentAt = performance.now();
      timer = setInterval(sendDueTickers, INTERVAL_MS);
    },
  };
}
