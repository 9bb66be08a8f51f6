import { isObject } from '../checks/fromOutside';
import type { Pair } from '../pairs/exchangeSymbols';
import type { MarketTicker, RawOrderBook, RawTicker, RawTrade } from './marketRecords';
import { DataType } from './marketRecords';

export const isPair = (pair: Pair | undefined, { base, quote }: Pair) =>
  pair?.base === base && pair.quote === quote;

export type MarketFrame =
  | { channel: typeof DataType.ticker; data: RawTicker[] }
  | { channel: typeof DataType.orderBook; data: [RawOrderBook] }
  | { channel: typeof DataType.trade; data: RawTrade[] };

const channels: readonly unknown[] = [DataType.ticker, DataType.orderBook, DataType.trade];

function isMarketFrame(frame: { channel: unknown; data: unknown }): frame is MarketFrame {
  return channels.includes(frame.channel);
}

/**
 * Reads a frame of a known channel. The service may add "|||" and the exchange to a channel's name.
 */
export function readFrame(frame: unknown): MarketFrame | undefined {
  if (!isObject(frame) || !('channel' in frame) || !('data' in frame)) {
    return undefined;
  }
  const named = { channel: String(frame.channel).split('|||')[0], data: frame.data };
  return isMarketFrame(named) ? named : undefined;
}

/**
 * Adds to a ticker whether its price has risen or fallen. While the price stays the same, the last
 * direction is kept.
 */
export function withDirection(
  ticker: MarketTicker,
  previous: MarketTicker | undefined,
): MarketTicker {
  if (!previous) return { ...ticker, isPriceUp: true };
  const isPriceUp =
    ticker.latest === previous.latest
      ? previous.isPriceUp !== false
      : ticker.latest > previous.latest;
  return { ...ticker, prePrice: previous.latest, isPriceUp };
}
