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

/** One row of an order book. Numbers are decimal texts. */
export interface OrderbookEntry {
  price: string;
  volume: string;
  /** The volume of this row and of all rows with a better price. */
  totalVolume: string;
  /** `totalVolume` as a fraction of the volume of all visible rows, 0 to 1. */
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
  /** The best price of the levels that were merged into this row, before rounding. */
  bestPrice: number;
  quantities: number[];
}

/** Whether a value lies between two others; false when one of the three is NaN. */
const isBetween = (value: number, one: number, other: number): boolean =>
  (value - one) * (value - other) <= 0;

/** Merges levels that have the same price after rounding, and returns the best `count` rows. */
const mergeLevels = (
  levels: readonly DepthLevel[],
  count: number,
  decimals: number,
  rounding: Rounding,
): MergedLevel[] => {
  const rows: Row[] = [];
  let last: Row | undefined;
  for (const { price, quantity } of levels) {
    // A price between the row's best price and its rounded price rounds to the same price: skip the
    // slow rounding.
    if (!last || !isBetween(price, last.bestPrice, last.price)) {
      const rounded = Number(roundTo(price || 0, decimals, rounding));
      if (rounded !== last?.price) {
        if (rows.length >= count) break;
        last = { price: rounded, bestPrice: price, quantities: [] };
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

/**
 * Rounds prices, merges levels of the same price, and returns the best rows of both sides as texts.
 */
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
