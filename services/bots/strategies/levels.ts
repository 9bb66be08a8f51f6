import { sumOf } from '../../core/amounts';
import { priceDecimals } from '../../quotes';

interface GridShape {
  readonly bottom: number;
  readonly top: number;
  /** How many prices the grid has, both ends included. */
  readonly row: number;
  readonly geometric: boolean;
}

export function gridLevels({ bottom, top, row, geometric }: GridShape): number[] {
  const exactLevel = (index: number): number =>
    geometric
      ? bottom * (top / bottom) ** (index / (row - 1))
      : bottom + ((top - bottom) * index) / (row - 1);
  // Exchanges take no other prices than the pair's own.
  const decimals = priceDecimals(bottom);
  const roundedLevel = (index: number): number => Number(exactLevel(index).toFixed(decimals));
  return Array.from({ length: row }, (_, index) =>
    index === 0 ? bottom : index === row - 1 ? top : roundedLevel(index),
  );
}

/** The level at the current price carries no order: buys lie below it, sales above. */
export function gapAt(levels: readonly number[], price: number): number {
  const distances = levels.map((level) => Math.abs(level - price));
  return distances.lastIndexOf(Math.min(...distances));
}

/** Base coins for the sales above the gap, and quote coins for the buys below, per unit traded. */
export function unitNeeds(levels: readonly number[], gap: number) {
  return {
    base: levels.length - 1 - gap,
    quote: sumOf(levels.slice(0, gap), (level) => level),
  };
}

/** How much each order trades when all that the grid may use is worth `value` quote coins. */
export function volumeFor(levels: readonly number[], price: number, value: number): number {
  const { base, quote } = unitNeeds(levels, gapAt(levels, price));
  return value / (quote + price * base);
}
