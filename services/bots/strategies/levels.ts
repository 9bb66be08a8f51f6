import { sumOf } from '../../core/amounts';
import { priceDecimals } from '../../markets/prices';

interface GridShape {
  readonly bottom: number;
  readonly top: number;
  /** The number of price levels, including `bottom` and `top`. */
  readonly row: number;
  readonly geometric: boolean;
}

export function gridLevels({ bottom, top, row, geometric }: GridShape): number[] {
  const exactLevel = (index: number): number =>
    geometric
      ? bottom * (top / bottom) ** (index / (row - 1))
      : bottom + ((top - bottom) * index) / (row - 1);
  // Round each level: exchanges refuse prices with too many decimals.
  const decimals = priceDecimals(bottom);
  const roundedLevel = (index: number): number => Number(exactLevel(index).toFixed(decimals));
  return Array.from({ length: row }, (_, index) => {
    if (index === 0) return bottom;
    return index === row - 1 ? top : roundedLevel(index);
  });
}

/**
 * Returns the index of the level closest to the price. A grid has no order there: see
 * `createGridOrders`.
 */
export function gapAt(levels: readonly number[], price: number): number {
  const distances = levels.map((level) => Math.abs(level - price));
  return distances.lastIndexOf(Math.min(...distances));
}

/**
 * What the open orders need when each trades one base coin: base coins for the sell orders above
 * the gap, and quote coins for the buy orders below it.
 */
export function unitNeeds(levels: readonly number[], gap: number) {
  return {
    base: levels.length - 1 - gap,
    quote: sumOf(levels.slice(0, gap), (level) => level),
  };
}

/** The base coins of each order when all orders together may use `value` quote coins. */
export function volumeFor(levels: readonly number[], price: number, value: number): number {
  const { base, quote } = unitNeeds(levels, gapAt(levels, price));
  return value / (quote + price * base);
}
