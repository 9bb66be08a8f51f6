import {
  calcProfitPerGridOnGeometric,
  type DecimalInput,
  GRID_TYPE,
  isNonZeroNumber,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/**
 * The maximum number of lines that a grid may have in any form. The limit applies while the user
 * types, since the field accepts any number of digits.
 */
const MAX_LINES = 1000;

/** The prices of a grid's lines, from the bottom (index 0) to the top. */
export interface PriceLadder {
  readonly count: number;
  priceAt(index: number): SafeDecimal;
  /** The approximate position of a price: 1.5 is halfway from line 1 to line 2. */
  lineAt(price: number): number;
  /** The sum of the prices of all lines below `index`. */
  sumBelow(index: number): SafeDecimal;
  all(): SafeDecimal[];
}

function equalSteps(top: SafeDecimal, bottom: SafeDecimal, count: number): PriceLadder {
  const range = top.sub(bottom);
  const steps = count - 1;
  // Divides last, so that no rounding error is multiplied.
  const priceAt = (index: number) =>
    index === steps ? top : bottom.add(range.mul(index).div(steps));
  return {
    count,
    priceAt,
    all: () => Array.from({ length: count }, (_, index) => priceAt(index)),
    lineAt: (price) => ((price - bottom.toNumber()) / range.toNumber()) * steps,
    sumBelow: (index) => bottom.mul(index).add(range.mul((index * (index - 1)) / 2).div(steps)),
  };
}

function equalRatios(top: SafeDecimal, bottom: SafeDecimal, count: number): PriceLadder {
  const growth = calcProfitPerGridOnGeometric(top, bottom, count, '');
  const ratio = SafeDecimal.add(growth, 1);
  const grown = (index: number) => bottom.mul(ratio.pow(index));
  return {
    count,
    priceAt: (index) => (index === count - 1 ? top : grown(index)),
    // Multiplies by the same ratio for each line, which is much faster than calculating its power.
    all() {
      const prices = [bottom];
      let price = bottom;
      for (let index = 1; index < count - 1; index += 1) {
        price = price.mul(ratio);
        prices.push(price);
      }
      return [...prices, top];
    },
    lineAt: (price) => Math.log(price / bottom.toNumber()) / Math.log1p(growth),
    // The growth from line to line is 0 when top and bottom differ only in their last digits.
    sumBelow: (index) => (growth === 0 ? bottom.mul(index) : grown(index).sub(bottom).div(growth)),
  };
}

/**
 * Creates the lines of a grid; `undefined` while the range or the count is empty, reversed or out
 * of bounds.
 */
export function createPriceLadder(
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  gridType: GRID_TYPE,
): PriceLadder | undefined {
  const [high, low] = [new SafeDecimal(top), new SafeDecimal(bottom)];
  const lines = new SafeDecimal(count).toNumber();
  if (!isNonZeroNumber(top) || !low.greaterThan(0) || !high.greaterThan(low)) return undefined;
  if (!Number.isInteger(lines) || lines < 2 || lines > MAX_LINES) return undefined;
  return gridType === GRID_TYPE.arithmetic
    ? equalSteps(high, low, lines)
    : equalRatios(high, low, lines);
}

/**
 * The prices of all lines of a grid, lowest first. Throws a plain text when the range or the count
 * is invalid.
 */
export function getPriceInterverArr(
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  gridType: GRID_TYPE,
): SafeDecimal[] {
  const ladder = createPriceLadder(top, bottom, count, gridType);
  if (!ladder) throw 'params has wrong';
  return ladder.all();
}

/** The index of the line that is nearest to a price; the upper line when the price lies halfway. */
export function nearestLine({ count, lineAt, priceAt }: PriceLadder, price: DecimalInput): number {
  const guess = Math.floor(lineAt(new SafeDecimal(price).toNumber())) || 0;
  const lower = Math.min(Math.max(guess, 0), count - 2);
  return isNearerToUpper(priceAt(lower), priceAt(lower + 1), price) ? lower + 1 : lower;
}

/** The index of the nearest price in a rising list; the upper one when `price` lies halfway. */
export function findPriceIndexInArr(levels: readonly SafeDecimal[], price: DecimalInput): number {
  const next = levels.findIndex((level) => level.greaterThanOrEqualTo(price));
  const [below, above] = [levels[next - 1], levels[next]];
  if (!above) return levels.length - 1;
  return below && !isNearerToUpper(below, above, price) ? next - 1 : next;
}

const isNearerToUpper = (lower: SafeDecimal, upper: SafeDecimal, price: DecimalInput) =>
  upper.sub(price).lessThanOrEqualTo(SafeDecimal.sub(price, lower));
