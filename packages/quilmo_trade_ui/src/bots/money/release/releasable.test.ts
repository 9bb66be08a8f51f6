/*
 * Checks the releasable profit of a grid and the breakdown that explains it, using the same bot
 * figures and open orders for both. Single cases override one figure to reach the minimum or the
 * rounding limit.
 */
import { expect, it } from 'vitest';
import { gridBot } from '../../gridKit/__fixtures__/gridBot';
import { openBuyValue, releasableProfit, releaseAmount, releaseBreakdown } from './releasable';

const gridData = {
  quote_total_amount: '1000',
  quote_need: '400',
  quote_fee_reserve: '2',
  base_fee_reserve: '0.001',
  top: '50000',
  profit_withdrawn: '100',
};
const order = (side: string, price: string, amount: string) =>
  ({ ...gridBot('grid_v3'), exchangeCustomOrder: { side, price, amount } }) as never;
/**
 * The buy orders are worth 20000 x 0.01 + 10000 x 0.01 = 300; the sell order must not count.
 */
const openOrders = [
  order('buy', '20000', '0.01'),
  order('buy', '10000', '0.01'),
  order('sell', '30000', '9'),
];

// For grid_pro, the deductions are 300 + 2 + 60 + 100 = 462. A total of 462.00000001 leaves
// 0.00000001, which isn't above the minimum, and 462.000000021 leaves an amount that is cut to
// 0.00000002.
it.each([
  // 438 = balance 1000 - needed for purchases 400 - quote fees 2 - base fees 60 (0.001 x 50000 x
  // 1.2) - withdrawn 100
  ['grid_v3', {}, '438'],
  // 538 = balance 1000 - open buy orders 300 - quote fees 2 - base fees 60 - withdrawn 100
  ['grid_pro', {}, '538'],
  ['grid_pro', { quote_total_amount: '462.00000001' }, '0'],
  ['grid_pro', { quote_total_amount: '462.000000021' }, '0.00000002'],
  ['grid_pro', { quote_total_amount: '400' }, '0'],
])('a %s with %o can release %s', (type, data, expected) => {
  const profit = releasableProfit(
    gridBot(type, { ...gridData, ...data }),
    openBuyValue(openOrders),
  );
  expect(releaseAmount(profit)).toBe(expected);
});

it('lists the amounts that the releasable profit is calculated from', () => {
  const $st = (id: string) => id.replace(/^.*(total|order|fee|high|profit|balance).*$/, '$1');
  const { formula, rows } = releaseBreakdown(
    gridBot('grid_v3', gridData),
    openBuyValue(openOrders),
    $st,
  );
  // The third value is the need of 400 less the 300 in open buy orders.
  expect(rows.map(({ value }) => value)).toEqual([
    '1000 USDT',
    '300 USDT',
    '100 USDT',
    '2 USDT',
    '0.001 BTC',
    '50000 USDT',
    '100 USDT',
  ]);
  expect(formula.split(' - ')).toHaveLength(6);
  // Here the difference is -0.000000004, which must show as 0 after the cut to 8 decimals.
  const allPlaced = gridBot('grid_v3', { ...gridData, quote_need: '299.999999996' });
  expect(releaseBreakdown(allPlaced, openBuyValue(openOrders), $st).rows[2]?.value).toBe('0 USDT');
});
