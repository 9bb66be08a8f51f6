/*
 * Pins the results of the grid calculations with figures small enough to work out by hand: the
 * lines, the quantities, the liquidation price and the profit texts. Most cases go through
 * `GridTradingUtils`, whose functions take long lists of positional arguments, so the order of the
 * values matters in each call. The running sums are tested on `createPriceLadder` directly.
 */
import type { DecimalInput, GRID_TREND, GRID_TYPE } from '@kestrelvane/trade_lib';
import { describe, expect, it } from 'vitest';
import { btcUsdt } from '../__fixtures__/forms';
import { GridTradingUtils as grids } from './GridTradingUtils';
import { createPriceLadder } from './priceLadder';

/**
 * Compares decimals as texts, so that a difference in any digit fails the test.
 */
const textOf = (values: { toString(): string }[]) => values.map(String);

describe('the lines of a grid', () => {
  // The count is the number of lines, not of steps: 4 lines from 1 to 2 make 3 steps of a third.
  // For equal ratios, 121 ÷ 100 over 2 steps gives a factor of 1.1.
  it.each<[string, DecimalInput, DecimalInput, DecimalInput, GRID_TYPE, string[]]>([
    ['equal steps', 110, '100', 3, 'arithmetic', ['100', '105', '110']],
    [
      'steps without an end',
      2,
      1,
      4,
      'arithmetic',
      ['1', '1.3333333333333333333', '1.6666666666666666667', '2'],
    ],
    ['equal ratios', '121', 100, '3', 'geometric', ['100', '110', '121']],
  ])('%s', (_, top, bottom, count, gridType, lines) => {
    expect(textOf(grids.getPriceInterverArr(top, bottom, count, gridType))).toEqual(lines);
  });

  it.each([
    [100, 100, 3],
    [110, 0, 3],
    [110, -5, 3],
    ['', 100, 3],
    [110, 100, 1],
    [110, 100, 2.5],
    [110, 100, 1001],
    [110, 100, 99999999],
    ['1e999', 100, 3],
  ])('rejects a grid from %s to %s with %s lines', (top, bottom, count) => {
    expect(() => grids.getPriceInterverArr(top, bottom, count, 'arithmetic')).toThrow(
      'params has wrong',
    );
    // The same wrong input that makes the list of lines throw gives a quantity of 0 here.
    expect(grids.getPerGridValume(top, bottom, count, 0, 100, 105, 'geometric', 'long')).toBe(0);
  });

  it.each<GRID_TYPE>(['arithmetic', 'geometric'])(
    'sums the prices below each of 1000 %s lines',
    (gridType) => {
      const ladder = createPriceLadder('69000.5', '0.0123', 1000, gridType);
      let sum = 0;
      for (let line = 0; line < 1000; line += 1) {
        // Without a ladder this is `NaN`, which fails the assertion below instead of passing
        // unnoticed.
        const added = ladder?.sumBelow(line).toNumber() ?? Number.NaN;
        expect(added / (sum || 1)).toBeCloseTo(sum ? 1 : 0, 9);
        // Added after the comparison, because `sumBelow` leaves out the price of the line itself.
        sum += ladder?.priceAt(line).toNumber() ?? 0;
      }
    },
  );

  // A price halfway between two lines belongs to the upper one, and prices outside the grid get
  // its first or last line.
  it.each([
    [90, 0],
    [102.4, 0],
    [102.5, 1],
    [107.49, 1],
    [107.5, 2],
    [120, 2],
  ])('%d is nearest to line %i of 100, 105, 110', (price, line) => {
    const lines = grids.getPriceInterverArr(110, 100, 3, 'arithmetic');
    expect(grids.findPriceIndexInArr(lines, price)).toBe(line);
  });
});

describe('quantities', () => {
  // At 50, below the grid, 1 coin and 100 in money are worth 150. Two coins are held at 50 each,
  // so each grid gets 150 ÷ 100 = 1.5.
  it.each<[string, number, number, number, number]>([
    // Each grid trades 210 ÷ (100 + 105) coins.
    ['money', 0, 210, 105, 1.024390243902439],
    ['coins', 2, 0, 105, 1.024390243902439],
    ['both below the grid', 1, 100, 50, 1.5],
    ['no price', 1, 100, 0, 0],
  ])('spreads %s over the grids', (_, base, quote, price, volume) => {
    expect(grids.getPerGridValume(110, 100, 3, base, quote, price, 'arithmetic', 'long')).toBe(
      volume,
    );
  });

  it.each<[string, boolean, string, number, string, string]>([
    ['BTC', false, '0.5', 100, '1', '0'],
    ['BTC', true, '0.5', 100, '1.5', '0'],
    // 80 % of all coins (worth 3 BTC) are 2.4 BTC: the 2 BTC of the balance, and 40 USDT.
    ['BTC', true, '0.8', 100, '2', '40'],
    ['USDT', false, '0.5', 100, '0', '50'],
    ['USDT', true, '0.2', 100, '0', '60'],
    ['USDT', true, '0.8', 100, '1.4', '100'],
    ['BTC', true, '0.8', 0, '1.6', '0'],
  ])(
    'earning %s, with both coins (%s), invests %s of the coins at a price of %d',
    (coin, both, fraction, price, base, quote) => {
      // The balance is 2 BTC and 100 USDT. At a price of 100 that is 300 USDT, so 80 % is 240: all
      // 100 USDT, and 1.4 BTC for the other 140.
      expect(grids.calcuPairInvest(btcUsdt, coin, both, fraction, price, 2, 100)).toEqual({
        baseInvest: base,
        quoteInvest: quote,
      });
    },
  );
});

// A long grid owes money and a short one owes coins, so the debts are in different units. An empty
// text stands for both extremes: never liquidated, and not covered at any line.
describe('the liquidation price of a grid on borrowed coins', () => {
  // The grid trades one coin at each of its lines: 100, 105, 110, 115 and 120. It is liquidated
  // when its coins are worth less than 1.1 times its debt.
  it.each<[string, GRID_TREND, DecimalInput, number, number, string]>([
    ['below the grid: 330 ÷ 4', 'long', 300, 0, 0, '82.5'],
    ['within it, with one coin sold: (407 − 100) ÷ 3', 'long', 370, 0, 0, '102.33'],
    ['for more coins: 330 ÷ 6', 'long', 300, 2, 0, '55'],
    ['at no price, since more money is held than owed', 'long', 100, 0, 500, ''],
    ['at every price', 'long', 10000, 0, 0, ''],
    ['above the grid: 430 ÷ 3.3', 'short', 3, 0, 0, '130.3'],
    ['within it: 205 ÷ (3.85 − 2)', 'short', 3.5, 0, 0, '110.81'],
    ['for more money: 530 ÷ 3.3', 'short', 3, 0, 100, '160.6'],
    ['at no price, since more coins are held than owed', 'short', 1, 5, 0, ''],
    ['without a debt', 'long', '', 0, 0, ''],
  ])('%s', (_, trend, debt, base, quote, price) => {
    // For a long debt of 370, 407 must be covered. At 105 the grid has 3 coins and 100 in money,
    // worth 415; at 100 it has 4 coins, worth 400. The price is therefore solved with the holdings
    // at 105, and 102.333 is cut to 102.33.
    expect(
      grids.calculateLiquidationPrice(
        120,
        100,
        5,
        1.1,
        trend,
        1,
        debt,
        'arithmetic',
        btcUsdt,
        base,
        quote,
      ),
    ).toBe(price);
  });
});

describe('profits as texts', () => {
  // Decimals are cut, not rounded: −0.1997 % becomes "-0.19%". Two profits with the same text are
  // shown once, and negative ones are joined by " ~ ", which can't be mistaken for a minus sign.
  it.each([
    [[0.0476, 0.05], '4.76%-5.00%'],
    [[0.00005], '0.0050%'],
    [[-0.002, -0.001], '-0.20% ~ -0.10%'],
    [[-0.001997, -0.001996], '-0.19%'],
    // In binary figures 0.0007 × 100 is 0.06999…, which must not become "0.06%".
    [[0.0007], '0.07%'],
    [[], ''],
    [undefined, ''],
  ])('formats %j as %j', (profits, text) => {
    expect(grids.useProfitPerGridDesc(profits)).toBe(text);
  });

  it('joins them by the separator of the screen', () => {
    expect(grids.useProfitPerGridDesc([0.0476, 0.05], '~')).toBe('4.76%~5.00%');
  });
});
