import type { Ticker } from './prices';
import type { ServicesState } from './state';

interface Listener {
  /** Never empty. */
  readonly tickers: readonly Ticker[];
  send(tickers: readonly Ticker[]): void;
}

const BEAT_MS = 4;
/** After a longer stall, missed tickers are dropped rather than sent all at once. */
const MAX_GAP_MS = 200;

const rounded = (value: number): number => Number(value.toPrecision(6));

/** Within a tenth of a per cent, so that nearly every tick changes what a row shows. */
function moved(ticker: Ticker): Ticker {
  const factor = 1 + (Math.random() - 0.5) * 0.002;
  return {
    ...ticker,
    price: rounded(ticker.price * factor),
    fiat: rounded(ticker.fiat * factor),
    change: rounded((1 + ticker.change) * factor - 1),
  };
}

/** Goes through each listener's pairs in turn, as fast as the state says. */
export function createTickerStorm(state: ServicesState, findListeners: () => Listener[]) {
  let beat: NodeJS.Timeout | undefined;
  let listeners: Listener[] = [];
  let beatenAt = 0;
  let due = 0;
  let next = 0;

  const stop = (): void => {
    clearInterval(beat);
    beat = undefined;
  };

  const blow = (): void => {
    const { ticks = 0, perFrame = 1 } = state.tickerStorm ?? {};
    if (ticks <= 0 || listeners.length === 0) {
      stop();
      return;
    }
    const now = performance.now();
    due += (Math.min(now - beatenAt, MAX_GAP_MS) / 1000) * ticks;
    beatenAt = now;
    for (; due >= perFrame; due -= perFrame) {
      for (const { tickers, send } of listeners) {
        const frame = Array.from(
          { length: perFrame },
          (_, index) => tickers[(next + index) % tickers.length],
        );
        send(frame.flatMap((ticker) => (ticker ? moved(ticker) : [])));
      }
      next += perFrame;
    }
  };

  return {
    /** Called every second: begins and ends the storm, and finds out who listens to what. */
    follow(): void {
      listeners = state.tickerStorm?.ticks ? findListeners() : [];
      if (listeners.length === 0 || beat) return;
      beatenAt = performance.now();
      beat = setInterval(blow, BEAT_MS);
    },
  };
}
