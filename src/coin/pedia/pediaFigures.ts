import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { AppMessageId } from '../../messages/en';
import type { CoinCapDetail } from '../useCoinCapItem';
import type { CoinRatio } from './CoinBasicInfo';

/** A coin's market value in US dollars, and its percentages; undefined where data is missing. */
export function marketStats(cap: CoinCapDetail) {
  const { price, circulate, supply, volume_24h, cap_percent } = cap;
  const worth = circulate && price ? SafeDecimal.mul(circulate, price) : undefined;
  return {
    worth,
    marketPercent: cap_percent ? SafeDecimal.mul(cap_percent, 100) : undefined,
    turnoverPercent: worth && SafeDecimal.div(volume_24h || 0, worth).mul(100),
    circulationPercent:
      circulate && supply ? SafeDecimal.div(circulate, supply).mul(100) : undefined,
  };
}

/** The profit since the ICO in percent; undefined when unknown or 0. */
export function icoReturn(icoPrice: number | undefined, price: number | undefined) {
  if (!icoPrice || !price) return undefined;
  const gain = new SafeDecimal(price).sub(icoPrice).div(icoPrice).mul(100);
  return gain.isZero() ? undefined : gain;
}

export interface Slice {
  titleId: AppMessageId;
  color: string;
  /** How much of all coins went to this recipient, in percent. */
  value: number;
}

const RECIPIENTS = [
  ['Team', 'pedia.team', '#FF9D60'],
  ['ICO', 'pedia.ico', '#FFDD54'],
  ['Foundation', 'pedia.foundation', '#81EBC5'],
  ['Incentive', 'pedia.incentive', '#AF7DFF'],
  ['Mining', 'pedia.mining', '#FF7676'],
] as const;

/**
 * The slices of the pie chart that shows who received the coins at the start. The rest up to 100%
 * is shown as "others".
 */
export function distribution(ratio: CoinRatio): Slice[] {
  const others = (value: number): Slice => ({
    titleId: 'pedia.other',
    color: '#7DC1FF',
    value,
  });
  const slices: Slice[] = RECIPIENTS.flatMap(([field, titleId, color]) => {
    const value = Number(ratio[field]);
    return value ? [{ titleId, color, value }] : [];
  });
  if (slices.length === 0) return ratio.Other ? [others(100)] : [];
  const rest = new SafeDecimal(100).sub(sumOf(slices));
  return rest.greaterThan(0) ? [...slices, others(rest.toNumber())] : slices;
}

const sumOf = (slices: readonly Slice[]) =>
  slices.reduce((sum, { value }) => sum.add(value), new SafeDecimal(0));

export const slicePercent = (slice: Slice, slices: readonly Slice[]) =>
  SafeDecimal.div(slice.value, sumOf(slices)).mul(100);
