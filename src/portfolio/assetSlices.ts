import { SafeDecimal, unsignedPercent } from '@kestrelvane/trade_lib';
import type { AssetBalance } from './portfolioRecords';

const COLOURS = ['#8BA5FF', '#FF8EB0', '#FFAF83', '#F5C463', '#6DD5AF'];
const COLOUR_OF_REST = '#AEB3C5';
/** Coins below this fraction of the total are added up as "others". */
const MIN_FRACTION = 0.02;

interface AssetSlice {
  key: string;
  /** The coin's part of the total balance, in percent. */
  value: number;
  color: string;
  text: string;
}

interface SliceNames {
  nameOf: (currency: string) => string;
  /** The name of the slice for all other coins. */
  rest: string;
}

/** Slices for the largest coins and one for all others. `assets` starts with the largest coin. */
export function assetSlices(
  assets: readonly AssetBalance[],
  { nameOf, rest }: SliceNames,
): AssetSlice[] {
  const firstThinIndex = assets.findIndex(({ percent }) => percent < MIN_FRACTION);
  const count = Math.min(firstThinIndex < 0 ? assets.length : firstThinIndex, COLOURS.length);
  let remainder = new SafeDecimal(100);
  const slices = assets.slice(0, count).map(({ currency, percent }, index) => {
    const value = new SafeDecimal(percent).mul(100);
    remainder = remainder.sub(value.toDecimalPlaces(2, SafeDecimal.ROUND_HALF_UP));
    return {
      key: currency,
      value: value.toNumber(),
      color: COLOURS[index] ?? COLOUR_OF_REST,
      text: `${nameOf(currency)} ${unsignedPercent(value)}`,
    };
  });
  if (count === assets.length) return slices;
  const value = SafeDecimal.max(0, remainder);
  const text = `${rest} ${unsignedPercent(value)}`;
  return [...slices, { key: '', value: value.toNumber(), color: COLOUR_OF_REST, text }];
}
