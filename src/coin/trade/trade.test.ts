/*
 * Tests the calculations behind the trade page: a coin's holding over several keys, its daily
 * profit, and a bot's figures. The holding and profit tests compare `Object.values` as plain
 * numbers, so they also depend on the order in which the functions write their result fields.
 */
import {
  type BalanceItem,
  type ExchangeOrder,
  type FullBalance,
  SafeDecimal,
  State,
} from '@kestrelvane/trade_lib';
import { expect, it, test } from 'vitest';
import type { KeyBalance } from '../../keys/balances/keyBalances';
import { botFigures } from './botFigures';
import { dailyProfitOf, holdingOf } from './holding';

/**
 * Fills in what `holdingOf` reads, hence the casts. `total` is independent of the rows and need
 * not equal their sum.
 */
const keyBalance = (exchange: string, total: number, ...rows: Partial<BalanceItem>[]) =>
  ({
    keyInfo: { exchange },
    state: State.DONE,
    balance: { trade: rows, swap: [] } as unknown as FullBalance,
    total,
  }) as unknown as KeyBalance;

it('adds up a coin on all keys of the exchange, and its percentage of all assets', () => {
  const btc = { currency: 'BTC', balance: 0.1, usdPrice: 30_000 };
  const keys = [
    keyBalance('binance', 6000, btc, { currency: 'ETH', balance: 1, usdPrice: 3000 }),
    keyBalance('binance', 6000, { ...btc, balance: 0.2 }),
    keyBalance('okex', 6000, btc),
  ];
  // The binance keys hold 0.1 + 0.2 BTC, worth 3000 + 6000 = 9000. The three totals make 18000,
  // hence 50 percent. The okex key adds to that total but not to the amount.
  const holding = holdingOf(keys, 'binance', 'BTC');
  expect(Object.values(holding ?? {}).map(Number)).toEqual([0.3, 9000, 50]);
  // A key still loading on another exchange also blocks the result, since its total would be
  // missing from the percentage.
  const waiting = { ...keyBalance('okex', 0), balance: undefined, state: State.ING };
  expect(holdingOf([...keys, waiting as KeyBalance], 'binance', 'BTC')).toBeUndefined();
  // Without keys the total is 0, and the percentage must be 0 and not the result of a division by
  // zero.
  expect(Number(holdingOf([], 'binance', 'BTC')?.percent)).toBe(0);
});

// In the first case 2 coins at 100 start at 200, so a value of 220 is a profit of 20, or 10
// percent. Without coins the starting value is 0 and so is the percentage. A price of 0 counts as
// unknown and gives no figures.
test.each([
  [2, 220, 100, [20, 10]],
  [2, 150, 100, [-50, -25]],
  [0, 0, 100, [0, 0]],
  [2, 220, 0, []],
])(
  'computes the daily profit of %d coins worth %d at a midnight price of %d',
  (amount, value, price, figures) => {
    const holding = {
      amount: new SafeDecimal(amount),
      value: new SafeDecimal(value),
      percent: new SafeDecimal(0),
    };
    expect(Object.values(dailyProfitOf(holding, price) ?? {}).map(Number)).toEqual(figures);
  },
);

it('shows the profit of the bot’s record while the price is unknown', () => {
  // With nothing invested, the percentage has to come out as 0 although the profit is 5.
  const grid = { totalInvest: 0, totalProfit: 5, trx_history: 3 };
  const order = { orderType: 'other', exchangeGridOrder: grid } as unknown as ExchangeOrder;
  const { profit, percent, transactions } = botFigures(order, undefined);
  expect([profit, percent, transactions].map(Number)).toEqual([5, 0, 3]);
});
