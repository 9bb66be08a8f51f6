/*
 * Checks the calculations behind the details of a grid bot: open orders, coin allocation, profits
 * of trades, averages and the offsets of list rows. No component is rendered; plain functions get
 * hand-made orders, and their results are compared with figures that can be worked out by hand.
 * The small builders between the tests fill in only the fields that a case needs, which is why
 * they cast their results.
 */
import type { ExchangeOrder, GridPairedOrder } from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import { btcPair, gridBot } from '../__fixtures__/gridBot';
import { spotAllocation } from './allocation/allocation';
import { parseProOrder } from './parseProOrder';
import {
  getBuySellInfoData,
  openOrderTotals,
  priceBarPosition,
  sidesOf,
} from './placed/placedOrders';
import { annualizedReturn } from './profit/ProfitHeader';
import { rowLayout } from './rowLayout';
import { averagePerDay } from './transactions/GridTransactionHeader';
import { rowsOfPairs } from './transactions/pairedTransactions';

/**
 * Returns the id as its own translation, so the tests can find rows by their text ids.
 */
const $st = (id: string) => id;

const placed = (id: string, figures: object) =>
  ({ id, quote: 'USDT', exchangeCustomOrder: figures }) as unknown as ExchangeOrder;
/**
 * The price doubles as the id, so two orders of one book need different prices to stay distinct.
 */
const open = (side: string, price: number, amount = 1) =>
  placed(`${price}`, { side, price, amount });

/**
 * The buys are out of order, so 9.50, 9.25, 9.00 comes out below only if the sides are sorted. The
 * sell has three decimals and the buys at most two, which shows that each side is padded by
 * itself.
 */
const book = [9.25, 9.5, 9].map((price) => open('buy', price)).concat(open('sell', 10.125));

it('pairs the open orders from the price outward, each side with its own decimals', () => {
  const rows = getBuySellInfoData(sidesOf(book));
  expect(rows.map(({ buyInfo, sellInfo }) => [buyInfo?.price, sellInfo?.price])).toEqual([
    ['9.50', '10.125'],
    ['9.25', undefined],
    ['9.00', undefined],
  ]);
  // For a long grid, the base is the amount of the one sell, 1, and the quote is the value of the
  // buys: 9.25 + 9.5 + 9 = 27.75.
  expect(openOrderTotals(rows, 'grid_pro', 'long')).toEqual({ openBase: 1, openQuote: 27.75 });
  // For a short futures position, `openBase` is the value of the sells, and `openQuote` the amount
  // of the buys, which close the position.
  expect(openOrderTotals(rows, 'future_grid', 'short')).toEqual({ openBase: 10.125, openQuote: 3 });
});

// 9.8 lies 0.3 above the nearest buy, in a gap of 0.625, which is 48 percent. At the orders
// themselves the marker stops at 5 and 92 instead of 0 and 100.
it.each([
  ['between the nearest orders', book, 9.8, 48],
  ['at the nearest buy', book, 9.5, 5],
  ['at the nearest sell', book, 10.125, 92],
  ['without sells', book.slice(0, 3), 9.8, 92],
  ['without orders', [], 9.8, 5],
])('shows the marker of a price %s', (_, orders, latest, position) => {
  expect(Math.round(priceBarPosition(sidesOf(orders), latest))).toBe(position);
});

/**
 * Returns the rows of the quote coin, the second section, as an object from title to value. The
 * data comes after the default quote amount of 1000 and can replace it. The exchange matters
 * because it helps to decide whether a bot releases its profit.
 */
const allocationOf = (type: string, data: object, open: object, exchange = 'quilmo.v2') => {
  const gridOrder = gridBot(type, { quote_amount: '1000', ...data }, { exchange });
  const input = { gridOrder, base: 'BTC', quote: 'USDT', netPrice: 0, symbolInfo: btcPair };
  const [, quote] = spotAllocation({ ...input, ...open }, $st);
  return Object.fromEntries(quote?.rows.map(({ title, value }) => [title, value]) ?? []);
};
/**
 * The base reserve adds 2.4 to the quote reserve in both cases that have one: 1.5 becomes 3.90,
 * and 101.5 becomes 103.90.
 */
const fees = { quote_fee_reserve: '1.5', base_fee_reserve: '0.001', top: '2000' };

// The profit is what the other parts leave of 1000: 1000 - 2 - 600 = 398 for the classic grid and
// 1000 - 3.9 - 600 = 396.10 for the pro grid. V3 subtracts the need of 700 instead of the open
// 600, which gives 298.50, and the difference of 100 is the advance balance.
it.each([
  [
    'a classic grid on another exchange keeps a reserve',
    allocationOf('grid_classic', { quote_fee_remain: '2' }, { openQuote: 600 }, 'binance'),
    { grid_detail_dialog_fee: '2.00', grid_detail_profit_fluctuation: '398.00' },
  ],
  [
    'a pro grid on the own exchange can release it',
    allocationOf('grid_pro', fees, { openQuote: 600 }),
    { grid_detail_dialog_fee: '3.90', grid_detail_profit_withdrawn: '396.10' },
  ],
  [
    'a floating-point error of the service does not lower the reserve',
    allocationOf(
      'grid_pro',
      { quote_fee_reserve: '101.5', base_fee_reserve: '0.0009999999999999998', top: '2000' },
      {},
    ),
    { grid_detail_dialog_fee: '103.90' },
  ],
  [
    'a V3 grid keeps a reserve for its later orders',
    allocationOf('grid_v3', { quote_need: '700', quote_fee_reserve: '1.5' }, { openQuote: 600 }),
    {
      grid_detail_dialog_advance_balance: '100.00',
      grid_detail_dialog_fee: '1.50',
      grid_detail_profit_withdrawn: '298.50',
    },
  ],
  [
    'amounts are unknown before the open orders are loaded',
    allocationOf('grid_pro', fees, {}),
    { grid_detail_dialog_open_balance: '--', grid_detail_profit_withdrawn: '0.00' },
  ],
])('%s', (_, rows, expected) => {
  expect(rows).toMatchObject(expected);
});

// With a price, the worth is 0.5 * 100 + 1000 = 1050. Without one it is unknown, unless there are
// no base coins to convert.
it.each([
  ['0.5', undefined, '--'],
  ['0.5', 100, '1050'],
  ['0', undefined, '1000'],
])('%s coins and 1000 USDT at a price of %s are worth %s', (base_amount, latest, worth) => {
  // The amounts are text here. The last case passes only if parsing turns "0" into the number 0,
  // because the text "0" counts as true and would make the worth unknown.
  const gridOrder = gridBot('grid_pro', { base_amount, quote_amount: '1000' });
  const input = { gridOrder, base: 'BTC', quote: 'USDT', netPrice: 0 };
  const sections = spotAllocation({ ...input, ...(latest && { ticker: { latest } }) }, $st);
  expect(sections[2]?.rows[0]?.value).toBe(worth);
});

it('names the net price a buy price for long bots, and a sell price for short ones', () => {
  // The type of bot is the same for both trends, so the trend alone decides the title.
  const titleOf = (trend: string) => {
    const gridOrder = gridBot('short_grid', { trend });
    const sections = spotAllocation({ gridOrder, base: 'BTC', quote: 'USDT', netPrice: 9 }, $st);
    return sections[2]?.rows[1]?.title;
  };
  expect(['long', 'short'].map(titleOf)).toEqual(['net_buy_price', 'grid_place_net_sell_price']);
});

const trade = (id: string, filled_value: number, more: object = {}) =>
  placed(id, { filled_value, amount: 2, avgDealPrice: filled_value / 2, feeInQuote: 0.1, ...more });

it('counts the trades with a profit from the newest on, and skips all others', () => {
  // Each order costs a fee of 0.1, so the second pair earns 21 - 20 - 0.2 = 0.8 and the last
  // exactly 0, which still counts as a profit and gets a rank. For the oldest kinds, the 9 is the
  // cost of a coin: 22 - 2 * 9 - 0.1 = 3.9.
  const pairs: GridPairedOrder[] = [
    { buyOrder: trade('1', 20) },
    { buyOrder: trade('2', 20), sellOrder: trade('3', 21) },
    { tag: 'init_sell', sellOrder: trade('4', 22) },
    { buyOrder: trade('5', 20), sellOrder: trade('6', 20.2) },
  ];
  const read = (type: string) =>
    rowsOfPairs(type, 9)(pairs).map(({ profit, profitIndex: rank }) => [profit?.toNumber(), rank]);
  expect(read('grid_pro')).toEqual([
    [undefined, undefined],
    [0.8, 0],
    [undefined, undefined],
    [0, 1],
  ]);
  // In the two oldest kinds of grid, selling the coins that the bot began with has a profit, too:
  // their cost is known.
  expect(read('grid')[2]).toEqual([3.9, 1]);
});

const DAY = 86_400_000;

it('calculates trades per started day, and profits per year', () => {
  // A day and a quarter counts as two started days, so 9 trades make 4.5 per day. 73 days are a
  // fifth of a year, so 2 percent becomes 10.
  const detail = { timestamp: 1000, closedTimestamp: 0, gridProfitPercent: 2 };
  expect(averagePerDay(9, detail, 1000 + 1.25 * DAY)).toBe('4.5');
  expect(averagePerDay(0, detail, 1000 + DAY)).toBe('--');
  const bot = parseProOrder(gridBot('grid_pro'));
  if (!bot) throw new Error('a grid has details');
  expect(annualizedReturn({ ...bot, ...detail }, 1000 + 73 * DAY).toNumber()).toBe(10);
});

it('finds the row at each offset, also between taller rows', () => {
  // Row 1 is 50 + 120 = 170 high, so row 2 starts at 220; row 2 is 80 high, so row 3 starts at
  // 300. An extra height of 0 changes nothing.
  const { offsetOf, indexAt } = rowLayout(50, [
    { index: 1, extraHeight: 120 },
    { index: 2, extraHeight: 30 },
    { index: 5, extraHeight: 0 },
  ]);
  const rows = [0, 1, 2, 3, 4, 5, 6];
  expect(rows.map(offsetOf)).toEqual([0, 50, 220, 300, 350, 400, 450]);
  expect(rows.map((row) => indexAt(offsetOf(row)))).toEqual(rows);
  // The last whole offset before the next row still belongs to the row: 219 is in row 1, and 220
  // is in row 2.
  expect(rows.map((row) => indexAt(offsetOf(row + 1) - 1))).toEqual(rows);
});
