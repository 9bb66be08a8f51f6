import type { Ticker } from '@kestrelvane/trade_lib';

/** A ticker as it is pushed. Numbers may come as texts. */
export interface TickerPush {
  /** The exchange's id, such as "binance". */
  e: string;
  n: string;
  b: string;
  q: string;
  /** The last price: `p` in the quote coin, `u` in the reference currency. */
  p: number | string;
  u: number | string;
  /** The price change over 24 hours as a fraction. */
  c: number | string;
  h: number | string;
  l: number | string;
  /** The traded volume: `v` in the base coin, `w` in the quote coin. */
  v: number | string;
  w: number | string;
}

export function parsePushData(item: TickerPush): Ticker {
  const latest = Number(item.p);
  const changePercent = Number(item.c);
  return {
    exchange: item.e,
    fullName: item.n,
    symbol: `${item.b}/${item.q}`,
    base: item.b,
    quote: item.q,
    latest,
    fiat: Number(item.u),
    latestAmount: 0,
    changePercent,
    prev24HPrice: latest - changePercent * latest,
    high: Number(item.h),
    low: Number(item.l),
    baseVol: Number(item.v),
    quoteVol: Number(item.w),
    receivedAt: Date.now(),
  };
}

/** Sets whether the last price change was a rise. This remains while the price stays the same. */
export function setTickerPriceUp(ticker: Ticker, previous: Ticker | undefined): void {
  if (!previous) {
    ticker.isPriceUp = true;
    return;
  }
  ticker.prePrice = previous.latest;
  ticker.isPriceUp =
    ticker.latest === previous.latest
      ? (previous.isPriceUp ?? true)
      : ticker.latest > previous.latest;
}
