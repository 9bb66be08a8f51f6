import type { ChartPoint, ChartRange } from '@kestrelvane/quilmo_trade_ui';
import { decimalText, SafeDecimal } from '@kestrelvane/trade_lib';
import type { DepthData, DepthLevel } from '@kestrelvane/trade_processors';

/**
 * The two curves of the depth chart. Their points are sorted by ascending price: `x` is a price,
 * `y` the total quantity from the best price to `x`.
 */
export interface DepthCurves {
  bidEntrys: readonly ChartPoint[];
  askEntrys: readonly ChartPoint[];
}

const addUp = (levels: readonly DepthLevel[]): ChartPoint[] => {
  let total = 0;
  return levels.map(({ price, quantity }) => {
    total += quantity;
    return { x: price, y: total };
  });
};

export const depthCurves = ({ bids, asks }: Pick<DepthData, 'bids' | 'asks'>): DepthCurves => ({
  bidEntrys: addUp(bids).reverse(),
  askEntrys: addUp(asks),
});

/**
 * The depth chart's price range. The spread is in the middle, and both sides get the width of the
 * wider one.
 */
export function balanceTotalRange({ bidEntrys, askEntrys }: DepthCurves): ChartRange {
  const [lowestAsk, highestAsk] = [askEntrys[0]?.x, askEntrys.at(-1)?.x];
  const [lowestBid, highestBid] = [bidEntrys[0]?.x, bidEntrys.at(-1)?.x];
  // An empty side is treated as if it began at the best price of the other side.
  const bestBid = highestBid ?? lowestAsk ?? 0;
  const bestAsk = lowestAsk ?? bestBid;
  const bidSpan = bestBid - (lowestBid ?? bestBid);
  const askSpan = (highestAsk ?? bestAsk) - bestAsk;
  const gap = Math.abs(bestAsk - bestBid);
  return bidSpan > askSpan
    ? [bestBid - bidSpan, bestBid + bidSpan + gap]
    : [bestAsk - askSpan - gap, bestAsk + askSpan];
}

const MISSING = '--';

export function spreadTexts({ bids, asks }: Pick<DepthData, 'bids' | 'asks'>) {
  const [bid, ask] = [bids[0]?.price, asks[0]?.price];
  const priceText = (price: number | undefined) =>
    price === undefined ? MISSING : decimalText(price);
  const spread =
    bid && ask
      ? `${SafeDecimal.max(0, SafeDecimal.sub(ask, bid)).div(bid).mul(100).toFixed(2)}%`
      : MISSING;
  return { bid: priceText(bid), ask: priceText(ask), spread };
}
