import type { ChartPoint, ChartRange } from '@kestrelvane/quilmo_trade_ui';
import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { DepthData, DepthLevel } from '@kestrelvane/trade_processors';

/** Price across, all that is offered up to it upwards; both curves from the left to the right. */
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

/** The middle between both sides lies in the middle, and each gets the room of the wider one. */
export function balanceTotalRange({ bidEntrys, askEntrys }: DepthCurves): ChartRange {
  const [lowestAsk, highestAsk] = [askEntrys[0]?.x, askEntrys.at(-1)?.x];
  const [lowestBid, highestBid] = [bidEntrys[0]?.x, bidEntrys.at(-1)?.x];
  // A side that is empty is drawn as if it began where the other one does.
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

/** The best price of each side, and how far they are apart. */
export function spreadTexts({ bids, asks }: Pick<DepthData, 'bids' | 'asks'>) {
  const [bid, ask] = [bids[0]?.price, asks[0]?.price];
  const priceText = (price: number | undefined) =>
    price === undefined ? MISSING : new SafeDecimal(price).toFixed();
  const spread =
    bid && ask
      ? `${SafeDecimal.max(0, SafeDecimal.sub(ask, bid)).div(bid).mul(100).toFixed(2)}%`
      : MISSING;
  return { bid: priceText(bid), ask: priceText(ask), spread };
}
