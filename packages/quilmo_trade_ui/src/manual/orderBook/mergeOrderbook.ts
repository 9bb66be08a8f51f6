import type { DepthData, DepthLevel } from '@kestrelvane/trade_processors';
import {
  type Exact,
  plainText,
  ROUND_CEIL,
  ROUND_FLOOR,
  type Rounding,
  roundTo,
  sumExactly,
} from './exactSteps';

/** One row of an order book, its figures as decimal texts. */
export interface OrderbookEntry {
  price: string;
  volume: string;
  /** Of this row and all better ones. */
  totalVolume: string;
  /** The same as a share of the rows shown, 0 to 1. */
  scale: number;
}

export interface OrderbookViewData {
  bids: OrderbookEntry[];
  asks: OrderbookEntry[];
  bidTotalVolume: number;
  askTotalVolume: number;
}

interface MergedLevel {
  price: number;
  quantity: Exact;
  totalQuantity: Exact;
}

interface Row {
  price: number;
  /** The best price in it, before it was rounded. */
  best: number;
  quantities: number[];
}

/** Joins neighbours whose prices are one at that precision, until the rows are full. */
const mergeLevels = (
  levels: readonly DepthLevel[],
  count: number,
  decimals: number,
  rounding: Rounding,
): MergedLevel[] => {
  const rows: Row[] = [];
  let last: Row | undefined;
  for (const { price, quantity } of levels) {
    // Whatever lies between a price and its rounded one is rounded to the same.
    if (!last || !((price - last.best) * (price - last.price) <= 0)) {
      const rounded = Number(roundTo(price || 0, decimals, rounding));
      if (rounded !== last?.price) {
        if (rows.length >= count) break;
        last = { price: rounded, best: price, quantities: [] };
        rows.push(last);
      }
    }
    last.quantities.push(quantity);
  }
  let total: Exact = 0;
  return rows.map(({ price, quantities }) => {
    const quantity = sumExactly(quantities);
    total = sumExactly([total, quantity]);
    return { price, quantity, totalQuantity: total };
  });
};

const toRows = (merged: readonly MergedLevel[], total: number, amountDecimals: number) =>
  merged.map(
    ({ price, quantity, totalQuantity }): OrderbookEntry => ({
      price: plainText(price),
      volume: plainText(roundTo(quantity, amountDecimals, ROUND_FLOOR)),
      totalVolume: plainText(totalQuantity),
      scale: total ? Number(totalQuantity) / total : 0,
    }),
  );

/** The best levels of both sides, merged at a price precision, ready to be shown. */
export function transferOrderbookToOrderbookView(
  { bids, asks }: Pick<DepthData, 'bids' | 'asks'>,
  levels: number,
  pricePrecision: number,
  amountPrecision: number,
): OrderbookViewData {
  const mergedBids = mergeLevels(bids, levels, pricePrecision, ROUND_FLOOR);
  const mergedAsks = mergeLevels(asks, levels, pricePrecision, ROUND_CEIL);
  const bidTotalVolume = Number(mergedBids.at(-1)?.totalQuantity ?? 0);
  const askTotalVolume = Number(mergedAsks.at(-1)?.totalQuantity ?? 0);
  return {
    bids: toRows(mergedBids, bidTotalVolume, amountPrecision),
    asks: toRows(mergedAsks, askTotalVolume, amountPrecision),
    bidTotalVolume,
    askTotalVolume,
  };
}
