/*
 * Checks the pedia page's computed figures with small numbers, above all what becomes of them when
 * a value is missing or 0.
 */
import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import type { CoinCapDetail } from '../useCoinCapItem';
import type { CoinRatio } from './CoinBasicInfo';
import { distribution, icoReturn, marketStats, slicePercent } from './pediaFigures';

// The percentages are cut after two decimals, not rounded: 60 of 110 is 54.545…%, shown as 54.54%.
// A lone `Other` fills the whole pie, whatever its value.
it.each<[CoinRatio, string]>([
  [{ Team: 20, ICO: 30 }, 'team 20.00% ico 30.00% other 50.00%'],
  [{ Other: 40 }, 'other 100.00%'],
  // If the parts of the team, the ICO and so on exceed 100% together, they are scaled down, and the
  // slice "others" disappears.
  [{ Team: 60, ICO: 50 }, 'team 54.54% ico 45.45%'],
  [{ Team: 0 }, ''],
])('shows the distribution %o as %s', (ratio, expected) => {
  const slices = distribution(ratio);
  const texts = slices.map((slice) => {
    const percent = NumberCommonUtils.toPercent(slicePercent(slice, slices), false);
    return `${slice.titleId.replace('pedia.', '')} ${percent}`;
  });
  expect(texts.join(' ')).toBe(expected);
});

// From 0.5 to 1 the price doubles, a profit of 100%. Equal prices give undefined, just like an
// unknown one.
it('computes the profit since the ICO if both prices are known', () => {
  expect(icoReturn(0.5, 1)?.toNumber()).toBe(100);
  expect(icoReturn(0.5, 0.5)).toBeUndefined();
  expect(icoReturn(0, 1)).toBeUndefined();
});

it('leaves out the market figures for which data is missing', () => {
  const cap = { price: 2, circulate: 50, supply: 200, volume_24h: 10, cap_percent: 0.01 };
  // The expected arrays follow the order of the fields that `marketStats` returns: market value,
  // share of the market, turnover, circulation.
  const statsWithout = (missing: object) =>
    Object.values(marketStats({ ...cap, ...missing } as CoinCapDetail)).map((each) =>
      each?.toNumber(),
    );
  // 2 × 50 = 100, 0.01 as a percentage is 1, 10 of 100 is 10%, and 50 of 200 is 25%.
  expect(statsWithout({})).toEqual([100, 1, 10, 25]);
  // The turnover is relative to the market value, so it disappears with it.
  expect(statsWithout({ price: 0 })).toEqual([undefined, 1, undefined, 25]);
  expect(statsWithout({ circulate: undefined })).toEqual([undefined, 1, undefined, undefined]);
  expect(statsWithout({ supply: 0, cap_percent: 0 })).toEqual([100, undefined, 10, undefined]);
});
