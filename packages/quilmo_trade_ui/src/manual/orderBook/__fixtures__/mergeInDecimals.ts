/*
 * Computes the expected result for the random test of the order book merge. Both sides take the
 * same path: group neighbouring levels by rounded price, cut the list, then add up running totals.
 * Only the rounding direction differs between bids and asks.
 */
import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { DepthData, DepthLevel } from '@kestrelvane/trade_processors';
import type { OrderbookViewData } from '../mergeOrderbook';

const { ROUND_CEIL, ROUND_DOWN, ROUND_FLOOR } = SafeDecimal;

/**
 * Merges the levels of an order book like `transferOrderbookToOrderbookView`, but calculates with
 * `SafeDecimal` only. That is slow but simple, so tests compare the fast version with it.
 */
export function mergeInDecimals(
  { bids, asks }: Pick<DepthData, 'bids' | 'asks'>,
  count: number,
  decimals: number,
  amountDecimals: number,
): OrderbookViewData {
  const merge = (levels: readonly DepthLevel[], rounding: 2 | 3) => {
    const merged: { price: SafeDecimal; quantity: SafeDecimal }[] = [];
    for (const level of levels) {
      // A NaN price becomes 0 here, as in the fast version.
      const price = new SafeDecimal(level.price || 0).toDecimalPlaces(decimals, rounding);
      const last = merged.at(-1);
      // Compares with the previous row only, so the levels must arrive sorted by price.
      if (last?.price.equals(price)) last.quantity = last.quantity.add(level.quantity);
      else merged.push({ price, quantity: new SafeDecimal(level.quantity) });
    }
    // Cut before adding up, so that the total covers the visible rows and the last row's `scale`
    // is 1, unless the total is 0.
    const shown = merged.slice(0, count);
    const total = SafeDecimal.sum(0, ...shown.map(({ quantity }) => quantity)).toNumber();
    let running = new SafeDecimal(0);
    const rows = shown.map(({ price, quantity }) => {
      running = running.add(quantity);
      return {
        price: price.toFixed(),
        volume: quantity.toDecimalPlaces(amountDecimals, ROUND_DOWN).toFixed(),
        totalVolume: running.toFixed(),
        scale: total ? running.toNumber() / total : 0,
      };
    });
    return { rows, total };
  };
  const bidSide = merge(bids, ROUND_FLOOR);
  const askSide = merge(asks, ROUND_CEIL);
  return {
    bids: bidSide.rows,
    asks: askSide.rows,
    bidTotalVolume: bidSide.total,
    askTotalVolume: askSide.total,
  };
}
