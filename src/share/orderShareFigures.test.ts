/*
 * Checks the figures on a bot's share card: profit and trade count, running time, the cells below
 * them and the coin names. `orderOf` builds a bot that started 26 hours and 5 minutes before a
 * fixed `now`, and each case adds the record of its type and overrides common fields where needed.
 * The expected times and yearly returns depend on that start, so changing it changes them too.
 */
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  type ExchangeOrderType,
} from '@kestrelvane/trade_lib';
import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import { coinList, headlineOf, runningTime, shareCells } from './orderShareFigures';

const HOUR = 3_600_000;
const now = new Date('2026-05-01T12:00:00').getTime();

beforeEach(() => {
  // The code under test sees `now` as the current time, so a bot that still runs has an exact
  // running time.
  vi.useFakeTimers({ now });
});

/** A bot with the fields that the share card reads. `typeFields` hold the record of its type. */
const orderOf = (
  orderType: ExchangeOrderType,
  typeFields: object,
  commonFields: object = {},
): ExchangeOrder =>
  ({
    id: 'bot',
    orderType,
    base: 'BTC',
    quote: 'USDT',
    baseDisplay: 'BTC',
    timestamp: now - 26 * HOUR - 300_000,
    isRunning: true,
    state: ExchangeOrderStatus.submitted,
    ...typeFields,
    ...commonFields,
  }) as unknown as ExchangeOrder;

/**
 * The two percentages differ, so that a mix-up of grid profit and total profit would fail. The
 * third decimal shows that the headline isn't cut to two.
 */
const grid = { gridProfitPercent: 5, totalProfitPercent: 12.349, trx_history: 8 };
/**
 * The profit is relative to the cost. Without a `buy` price the trigger counts: 3.3 / (100 * 3) =
 * 1.1 %. In the case with a purchase, the average price and the bought amount count instead: 3.3 /
 * (110 * 1.5) = 2 %. An amount of 0 must give 0, not a division by zero.
 */
const trailing = { buy: 0, trigger: 100, amount: 3, trailing_stop_profit: 3.3 };

test.each([
  ['grid_v3', { exchangeGridV3Order: grid }, 12.349, 8],
  ['grid_classic', { exchangeGridClassicOrder: grid }, 12.349, 8],
  ['grid', { exchangeGridOrder: grid }, 12.349, 8],
  ['ig', { exchangeIGOrder: grid }, 12.349, 8],
  ['aip', { exchangeAIPOrder: { profit: 1, investment: 3, traded_count: 4 } }, 33.33, 4],
  ['aip', { exchangeAIPOrder: { profit: 1, investment: 0, traded_count: 0 } }, 0, 0],
  ['trailing_stop', { exchangeTrailingStopLimitOrder: trailing }, 1.1, 1],
  [
    'trailing_stop',
    // Of the 3 coins, the bot has bought only 1.5.
    {
      exchangeTrailingStopLimitOrder: {
        ...trailing,
        buy: 90,
        average_buy_price: 110,
        buy_amount: 1.5,
      },
    },
    2,
    1,
  ],
  ['trailing_stop', { exchangeTrailingStopLimitOrder: { ...trailing, amount: 0 } }, 0, 1],
  [
    'smart_rebalance',
    { exchangeSROrder: { totalProfitPercent: 2, rebalanceRecordCount: 6 } },
    2,
    6,
  ],
  ['fsa', { exchangeFSAOrder: { annualizedReturn_7days: 7 } }, 7, 0],
  // These profits have floating-point errors, which must be rounded off: the picture cuts off all
  // but two decimals, and would show 1.0199999 as 1.01.
  ['smart_trade', { exchangeSmartTradeOrder: { profitPercent: (5.1 * 100) / 500 } }, 1.02, 0],
  ['aip', { exchangeAIPOrder: { profit: 10.2 - 10, investment: 10, traded_count: 1 } }, 2, 1],
] as const)('%s: the picture shows its profit and trade count', (type, fields, percent, count) => {
  expect(headlineOf(orderOf(type, fields))).toEqual({ percent, count });
});

describe('the running time', () => {
  // 3 hours and 7 minutes ago, thus clearly different from the bot's creation.
  const triggered = { triggerTime: now - 3 * HOUR - 420_000 };
  test.each([
    ['counts days and hours', 'grid_pro', {}, {}, '1d 02h'],
    [
      'counts hours and minutes within a day',
      'grid_pro',
      { exchangeGridProOrder: triggered },
      {},
      '03h 07m',
    ],
    [
      'of a V3 grid begins at its creation, not at its trigger',
      'grid_v3',
      { exchangeGridV3Order: triggered },
      {},
      '1d 02h',
    ],
    [
      'ends with the bot',
      'grid_pro',
      {},
      { state: ExchangeOrderStatus.filled, closeTimestamp: now - 25 * HOUR },
      '01h 05m',
    ],
    [
      'of a DCA bot ends with the bot, not with its last purchase',
      'aip',
      { exchangeAIPOrder: { lastInvestTime: (now - 26 * HOUR) / 1000 } },
      { state: ExchangeOrderStatus.canceled, originOrderData: { close_time: now - 23 * HOUR } },
      '03h 05m',
    ],
    [
      'of a DCA bot without a closing time ends with its last purchase',
      'aip',
      { exchangeAIPOrder: { lastInvestTime: (now - 24 * HOUR) / 1000 } },
      { state: ExchangeOrderStatus.canceled },
      '02h 05m',
    ],
  ] as const)('%s', (_, type, typeFields, commonFields, text) => {
    // Stands in for the translation: an id that ends in `_hours` would become `h`. An id without
    // such an ending is returned whole, which makes the comparison fail visibly.
    const unit = (id: string) => /_(.)[a-z]+$/.exec(id)?.[1] ?? id;
    expect(runningTime(orderOf(type, typeFields, commonFields), unit)).toBe(text);
  });
});

it('computes the yearly return of a stopped DCA bot up to its closing time', () => {
  // The last purchase is in seconds, while the closing time below is in milliseconds.
  const exchangeAIPOrder = {
    profit: 1,
    investment: 100,
    traded_count: 2,
    lastInvestTime: (now - 26 * HOUR) / 1000,
  };
  // Closing 2 hours and 5 minutes before `now` leaves exactly 24 hours of running time. A profit
  // of 1 % in one day makes 365 % in a year. Counted up to the last purchase, only 5 minutes after
  // the start, the result would be far higher.
  const stopped = {
    isRunning: false,
    state: ExchangeOrderStatus.canceled,
    originOrderData: { close_time: now - 300_000 - 2 * HOUR },
  };
  // Takes only the first cell, so the yearly return has to stay in that place.
  const [annual] = shareCells(orderOf('aip', { exchangeAIPOrder }, stopped), (id) => id, {
    live: undefined,
    precision: undefined,
  });
  expect(annual?.value).toBe('365%');
});

describe('the figures of a smart trade', () => {
  // Each field has its own value, so that a cell which reads the wrong field is noticed.
  const trade = {
    buy: 0,
    buyCost: 10,
    buyAmountFilled: 3,
    trailingPercentage: 0.011,
    latestPrice: 4,
    amount: 30,
    profit: -0.5,
    trigger: 1.5,
    trailingBuyPercent: 0.57,
    sellPrice: 5,
  };
  // `change` replaces fields of the trade, and `commonFields` those of the order around it.
  const valuesOf = (smartType: string, commonFields = {}, live?: number, change = {}) =>
    shareCells(
      orderOf(
        'smart_trade',
        { exchangeSmartTradeOrder: { ...trade, ...change, smartType } },
        commonFields,
      ),
      (id) => id,
      { live, precision: 2 },
    ).map(({ value }) => value);

  it('are exact, and include the last known price until a live price arrives', () => {
    // Without a `buy` price, the first cell is cost by filled amount: 10 / 3, cut to 3.33.
    expect(valuesOf('smart_trade')).toEqual(['3.33', '4.00', '-1.1%']);
    expect(valuesOf('smart_trade', {}, undefined, { latestPrice: 0 })[1]).toBe('--');
    // The live price wins over the last known one and is cut, not rounded, to two decimals.
    expect(valuesOf('smart_trade', {}, 4.567)).toEqual(['3.33', '4.56', '-1.1%']);
    // A stopped trade shows its selling price of 5 instead of the latest price.
    expect(valuesOf('smart_trade', { isRunning: false })).toEqual(['3.33', '5.00', '-1.1%']);
    // In floating point, 0.57 * 100 is slightly below 57, so cutting it without rounding first
    // would show 56.
    expect(valuesOf('smart_trade_buy_only')).toEqual(['30', '-0.5', '+57%']);
    expect(valuesOf('smart_trade_sell_only')).toEqual(['1.5', '4.00', '-1.1%']);
    // An unknown kind of smart trade gives no cells rather than an error.
    expect(valuesOf('of tomorrow')).toEqual([]);
  });
});

it('names the coins of a basket', () => {
  // Without the deleted XRP four coins remain. The first three are named, and the dots stand for
  // the fourth.
  const coins = ['BTC', 'ETH', 'XRP', 'SOL', 'ADA'].map((baseDisplay) => ({
    baseDisplay,
    isDeleted: baseDisplay === 'XRP',
  }));
  const basket = { exchangeSROrder: { coins } };
  // The order's own name is `_`, which proves that the names come from the basket.
  expect(coinList(orderOf('smart_rebalance', basket, { baseDisplay: '_' }))).toBe('BTC/ETH/SOL...');
});
