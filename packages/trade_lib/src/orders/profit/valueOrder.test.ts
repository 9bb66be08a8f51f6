/*
 * Checks the profit figures of the bot types from the raw record to the finished inner order. Most
 * tests are tables: each row changes a few raw fields, `valued` converts the record and calculates
 * its profit, and the row lists the figures that must come out. The rows run conversion and
 * calculation together, so a failure can come from either. `toMatchObject` ignores fields that a
 * row leaves out but compares the listed numbers exactly, so a floating-point tail fails the test.
 * The last test covers `valueOrder`, which must leave its input unchanged.
 */
import { describe, expect, it } from 'vitest';
import { botRecordFixture } from '../__fixtures__/botRecords';
import { convertToExchangeOrder } from '../conversion/convertToExchangeOrder';
import type { ExchangeOrder } from '../ExchangeOrder';
import { getInnerOrder } from '../innerOrder';
import type { BotRecord } from '../wire/botRecord';
import type { CoinTicker } from './smartRebalanceProfit';
import { calcGridOrderProfit, valueOrder } from './valueOrder';

type BotType = BotRecord['kv_order_type'];

function convert(type: BotType, data: object, record?: object): ExchangeOrder {
  const order = convertToExchangeOrder(botRecordFixture(type, data, record));
  // Stops with the bot type in the message, and lets the return type exclude an empty result.
  if (!order) throw new Error(`${type} gave no order`);
  return order;
}

interface Valuation {
  price: number;
  swapPrice?: number;
  tickers?: CoinTicker[];
  /** Changes to the common fields of the bot's record. */
  record?: object;
}

/** Converts a bot, and calculates its profit at the given prices. */
function valued(type: BotType, data: object, valuation: Valuation) {
  const { price, swapPrice, tickers, record } = valuation;
  // Each call converts a fresh order, because the calculation writes into the order and rows must
  // not affect one another.
  const order = convert(type, data, record);
  return getInnerOrder(calcGridOrderProfit(order, price, swapPrice, tickers));
}

/**
 * Passed as `record`, so it changes the common status that decides whether a bot is running. A
 * `status` inside the data is a separate field, used below for inner states such as
 * 'lock_currency'.
 */
const stopped = { status: 'canceled' };

describe('the newer grids', () => {
  // The investment is 1 * 100 + 100 = 200 in quote coins, or 100 / 100 + 1 = 2 in base coins. At a
  // price of 120 the bot holds 1.5 * 120 + 60 = 240 in quote coins, hence the total profit of 40
  // below.
  const gridData = {
    open_price: '100',
    base_total_investment: '1',
    quote_total_investment: '100',
    base_total_amount: '1.5',
    quote_total_amount: '60',
    grid_profit: '8',
    paired_fee_in_quote: '1',
    paired_fee_in_base: '0.01',
  };
  const inQuote = {
    totalProfit: 40,
    gridProfit: 7,
    unRealizedProfit: 33,
    totalProfitPercent: 20,
    gridProfitPercent: 3.5,
    unrealizedProfitPercent: 16.5,
  };
  // No profit in total: the bot holds 60 / 120 + 1.5 coins, and 100 / 100 + 1 were invested.
  const inBase = { totalProfit: 0, gridProfit: 8 / 120 - 0.01, unRealizedProfit: 0 };
  // The rows pin down which coin a bot earns. A short trend switches 'grid_pro' to base coins but
  // leaves 'grid_classic' and 'future_grid' in quote coins, and a loan grid follows its
  // `earn_coin`.
  it.each<[BotType, object, object]>([
    ['grid_classic', { trend: 'short' }, inQuote],
    ['future_grid', { trend: 'short' }, inQuote],
    ['grid_pro', { trend: 'long' }, inQuote],
    ['grid_pro', { trend: 'short' }, inBase],
    ['grid_v3', { trend: 'short' }, inBase],
    ['leverage_grid', { trend: 'short' }, inBase],
    ['loan_grid', { earn_coin: 'BTC' }, inBase],
    ['loan_grid', { earn_coin: 'USDT' }, inQuote],
    ['short_grid', {}, inBase],
    ['short_leverage_grid', {}, inBase],
  ])('values a %s with %o', (type, data, expected) => {
    expect(valued(type, { ...gridData, ...data }, { price: 120 })).toMatchObject(expected);
  });

  it('counts the profit of a short grid in coins', () => {
    // 120 / 120 + 1.5 gives 2.5 coins against 2 invested: a profit of 0.5, or 25%.
    const grid = valued('short_grid', { ...gridData, quote_total_amount: '120' }, { price: 120 });
    expect(grid).toMatchObject({ totalProfit: 0.5, totalProfitPercent: 25 });
  });

  // The price passed in is 500, so the first row passes only if the closing price of 120 wins. The
  // rows without a closing price expect the figures of a price of 0: no total, and in base coins
  // no grid profit either, as it cannot be converted.
  it.each<[string, BotType, object, object, object]>([
    ['at its closing price', 'grid_pro', { closed_price: '120' }, stopped, inQuote],
    [
      'without a closing price',
      'grid_pro',
      {},
      stopped,
      { totalProfit: 0, gridProfit: 7, unRealizedProfit: 0 },
    ],
    [
      'without a closing price, in coins',
      'short_grid',
      {},
      stopped,
      { totalProfit: 0, gridProfit: 0 },
    ],
  ])('values a stopped bot %s', (_, type, data, record, expected) => {
    expect(valued(type, { ...gridData, ...data }, { price: 500, record })).toMatchObject(expected);
  });

  it('shows no total profit while the funds are being locked', () => {
    // The same amounts would give a total of 40 at this price. The grid profit of 8 - 1 does not
    // depend on the balances and stays.
    const grid = valued('grid_pro', { ...gridData, status: 'lock_currency' }, { price: 120 });
    expect(grid).toMatchObject({ totalProfit: 0, gridProfit: 7 });
  });
});

describe('the old grid and the infinity grid', () => {
  // Both bot types share these amounts; the old grid reads `grid_profit` and the infinity grid
  // `profit`. With reported fees, the first count is 8 - 3 + 0.5 = 5.5 and the second 6 - 2.5 +
  // 0.5 = 4.
  const gridData = {
    init_price: '100',
    init_base_amount: '1',
    init_quote_amount: '100',
    base_amount: '1.5',
    quote_amount: '60',
    grid_profit: '8',
    profit: '8',
    pured_paired_profit: '6',
    paired_cost: '1000',
    paired_fee_in_quote: '3',
    paired_fee_refund_in_quote: '0.5',
    pured_paired_cost: '500',
    pured_paired_fee_in_quote: '2.5',
    pured_paired_fee_refund_in_quote: '0.5',
  };

  // A fee rate of 0.001 replaces the reported fees with 1000 * 0.001 = 1 and 500 * 0.001 = 0.5,
  // while the refunds still count: 8 - 1 + 0.5 = 7.5 and 6 - 0.5 + 0.5 = 6.
  it.each<[BotType, object, object]>([
    ['grid', {}, { gridProfit: 5.5, unrealizedProfit: 34.5, puredGridProfit: 4 }],
    ['grid', { user_defined_fee_rate: '0.001' }, { gridProfit: 7.5, puredGridProfit: 6 }],
    ['ig', {}, { profit: 5.5, profitPercent: 2.75, puredProfit: 4, puredProfitPercent: 2 }],
    // This bot runs on the operator's own exchange, where the real fees are known. The fee rate
    // that the user has set is ignored there.
    ['ig', { user_defined_fee_rate: '0.001' }, { profit: 5.5, puredUnrealizedProfit: 36 }],
  ])('values a %s with %o', (type, data, expected) => {
    const grid = valued(type, { ...gridData, ...data }, { price: 120 });
    expect(grid).toMatchObject({ totalProfit: 40, totalProfitPercent: 20, ...expected });
  });

  // The limit is exclusive: a bot created in exactly that millisecond repeats the first count, and
  // one created a millisecond later gets its own.
  it.each([
    [1565323200000, 5.5],
    [1565323200001, 4],
  ])('created at %d has a second count of %d', (create_time, puredGridProfit) => {
    expect(valued('grid', gridData, { price: 120, record: { create_time } })).toMatchObject({
      puredGridProfit,
    });
  });

  // A closing price counts only once the bot has stopped: 1.5 * 90 + 60 - 200 = -5. The last row
  // has coins but no investment, and must give 0 instead of a profit of 240.
  it.each([
    ['running', { closed_price: '90' }, {}, 40],
    ['stopped at a closing price', { closed_price: '90' }, stopped, -5],
    ['stopped without a closing price', { closed_price: null }, stopped, 40],
    ['without coins', { base_amount: '0', quote_amount: '0' }, {}, 0],
    ['not trading yet', { init_base_amount: '0', init_quote_amount: '0' }, {}, 0],
  ])('values an old grid that is %s', (_, data, record, totalProfit) => {
    expect(valued('grid', { ...gridData, ...data }, { price: 120, record })).toMatchObject({
      totalProfit,
    });
  });
});

/**
 * A `buy` of 0 marks a bot that only sells, so its investment is trigger times amount, 10 * 2 =
 * 20. At 12, the sale would bring 24.
 */
const trailing = {
  buy: '0',
  trigger: '10',
  amount: '2',
  buy_amount: null,
  average_buy_price: null,
  trailing_stop_profit: '7',
  status: 'state_stop_price_test',
};
/**
 * The average price paid takes precedence over `buy`: 8 * 2 = 16 invested. While nothing is bought
 * yet, the planned 9 * 2 = 18 counts instead.
 */
const bought = { ...trailing, buy: '9', buy_amount: '2', average_buy_price: '8' };
it.each<[string, object, object, object]>([
  ['selling', trailing, {}, { investment: 20, profit: 4 }],
  ['waiting to sell', { ...trailing, status: 'running' }, {}, { investment: 20, profit: 0 }],
  ['finished', trailing, { status: 'closed' }, { profit: 7 }],
  ['with its coins bought', bought, {}, { investment: 16, profit: 8 }],
  ['still buying', { ...bought, buy_amount: '0' }, {}, { investment: 18, profit: 0 }],
  ['with decimals', { ...trailing, trigger: '0.1', amount: '3' }, {}, { investment: 0.3 }],
])('values a trailing stop %s', (_, data, record, expected) => {
  expect(valued('trailing_stop', data, { price: 12, record })).toMatchObject(expected);
});

const purchase = { side: 'buy', traded: '10', invested: '100' };
/**
 * The roles are swapped for a sale: 130 quote coins received for 10 base coins that are worth 120
 * now, so 10 is gained.
 */
const sale = { side: 'sell', traded: '130', invested: '10' };
it.each<[BotType, object, object]>([
  ['aip', purchase, { profit: 20, profitPercent: 20 }],
  ['twap', purchase, { profit: 20 }],
  ['twap', sale, { profit: 10 }],
  ['twap', { ...purchase, traded: '8.45' }, { profit: 1.4 }],
])('values a bot of type %s with %o', (type, data, expected) => {
  expect(valued(type, data, { price: 12 })).toMatchObject(expected);
});

const smart = { smart_type: 'smart_trade', buy: '10', amount: '4', buy_amount_filled: '4' };
/**
 * Here `amount` is in quote coins: 100 would buy 10 coins at the price of 10, but 12.5 at 8, so
 * the profit is 2.5 coins.
 */
const buyOnly = { ...smart, smart_type: 'smart_trade_buy_only', amount: '100' };
/**
 * The cost is exactly 67658.4 * 0.662, so any result other than 0 would be a rounding error.
 */
const atCost = {
  buy: '67658.4',
  amount: '0.662',
  buy_amount_filled: '0.662',
  buy_cost: '44789.8608',
};
// Without a known cost, the part not yet bought counts at the limit price: 3 * 12 + 1 * 10 - 40 =
// 6. Rows that lack a purchase, a sale or a price expect the profit to stay at 0.
it.each<[string, object, object, number, object]>([
  ['by the cost of its purchase', { buy_cost: '38' }, {}, 12, { profit: 10, profitPercent: 25 }],
  ['by its limit price', { buy_cost: null, buy_amount_filled: '3' }, {}, 12, { profit: 6 }],
  ['at the price of its purchase', atCost, {}, 67658.4, { profit: 0, profitPercent: 0 }],
  ['after the sale', { buy_cost: '40', sell_price: '11' }, stopped, 0, { profit: 4 }],
  [
    'after the sale, whose fee only the service knows',
    { buy_cost: '40', sell_price: '11', trailing_stop_profit: '3.956' },
    stopped,
    0,
    { profit: 3.956, profitPercent: 9.89 },
  ],
  ['that never sold', { buy_cost: '40' }, stopped, 12, { profit: 0 }],
  [
    'before the purchase',
    { buy_amount_filled: '0', buy_cost: null, buy: '0' },
    {},
    12,
    { profit: 0 },
  ],
  ['in coins', buyOnly, {}, 8, { profit: 2.5, profitPercent: 25 }],
  ['in coins, without a price', buyOnly, {}, 0, { profit: 0 }],
  [
    'in coins, after the purchase',
    { ...buyOnly, buy_amount_filled: '11' },
    stopped,
    8,
    { profit: 1 },
  ],
  [
    'in coins, stopped before the purchase',
    { ...buyOnly, buy_amount_filled: null },
    stopped,
    8,
    { profit: 0 },
  ],
])('values a smart trade %s', (_, data, record, price, expected) => {
  expect(valued('smart_trade', { ...smart, ...data }, { price, record })).toMatchObject(expected);
});

describe('an arbitrage bot', () => {
  // Spot gains (110 - 100) * 1 = 10 and the swap loses (105 - 102) * 1 = 3, as its position is
  // negative. Fees and deductions take 1.5 and funding adds 6, so the total is 7 - 1.5 + 6 = 11.5.
  const open = {
    investment: '200',
    spot_open_price: '100',
    spot_position: '1',
    swap_open_price: '102',
    swap_position: '-1',
    spot_fee: '0.7',
    swap_fee: '0.5',
    spot_realized_pnl: '0',
    swap_realized_pnl: '0',
    insurance_deduct_total: '0.2',
    strategy_deduct_total: '0.1',
    total_funding_fee: '6',
    funding_fee_times: '3',
    average_1day: '0.02',
  };
  const decimals = {
    investment: '1000',
    total_funding_fee: '0.7',
    spot_open_price: '109.9',
    spot_position: '0.5',
    swap_position: '-0.5',
  };
  it.each<[string, object, object, number | undefined, object]>([
    ['open', {}, {}, 105, { unRealizedProfit: 7, totalProfit: 11.5, totalProfitPercent: 5.75 }],
    [
      'open, without a price of the contract',
      {},
      {},
      undefined,
      { unRealizedProfit: 0, totalProfit: 4.5 },
    ],
    [
      'open, with decimals',
      decimals,
      {},
      103,
      { unRealizedProfit: -0.45, gridProfitPercent: 0.07 },
    ],
    ['stopped', {}, stopped, 105, { unRealizedProfit: 0, totalProfit: 4.5 }],
  ])('has the right profit when %s', (_, change, record, swapPrice, expected) => {
    const data = { ...open, ...change };
    expect(valued('fsa', data, { price: 110, swapPrice, record })).toMatchObject(expected);
  });

  it('converts the profit of a coin-margined bot into quote coins', () => {
    expect(valued('cm_fsa', open, { price: 110, swapPrice: 105 })).toMatchObject({
      gridProfit: 660,
      accumulatedFee: -1.5,
      // A profit of 10 on the spot side, and a loss of 3 * 110 / 105 on the contract.
      unRealizedProfit: 48 / 7,
      annualizedReturn_1day: 1204.5,
    });
    // Without funding payments the return must be the number 0; `NaN` or an absent field would
    // fail.
    const noFunding = valued(
      'cm_fsa',
      { ...open, funding_fee_times: '0' },
      { price: 110, swapPrice: 105 },
    );
    expect(noFunding).toHaveProperty('annualizedReturn_30days', 0);
  });
});

describe('a smart-rebalance bot', () => {
  // Running, the coins are worth 2 * 25 + 4 * 20 = 130, and 130 + 5 - 100 = 35. Stopped, closing
  // prices apply: 60 + 60 + 1 - 100 = 21, of which 2 is already realized.
  const data = {
    quote_total_investment: '100',
    current_quote_amount: '5',
    closed_quote_amount: '1',
    profit: '2',
    portfolio: [
      { base: 'BTC', current_base_amount: '2', closed_price: '30', closed_base_amount: '2' },
      { base: 'ETH', current_base_amount: '4', closed_price: '15', closed_base_amount: '4' },
    ],
  };
  const withQuote = [...data.portfolio, { base: 'USDT', current_base_amount: '7' }];
  const btc = { base: 'BTC', latest: 25 };
  const eth = { base: 'ETH', latest: 20 };
  // No ticker exists for this coin. Being deleted with nothing left, it must not block the
  // valuation of the others.
  const gone = { base: 'OLD', current_base_amount: '0', is_deleted: true };
  const withGone = [...data.portfolio, gone];
  const decimals = {
    quote_total_investment: '1000',
    current_quote_amount: '200',
    portfolio: [
      { base: 'BTC', current_base_amount: '19.488' },
      { base: 'ETH', current_base_amount: '15' },
    ],
  };
  // With one price missing, the coins are not valued in part: the previous figure, 0 here, is
  // kept, giving 0 + 5 - 100 = -95. Without tickers only `profitPercent` is updated.
  it.each<[string, object, object, CoinTicker[] | undefined, object]>([
    ['running', {}, {}, [btc, eth], { unRealizedProfit: 130, totalProfit: 35 }],
    [
      'running after a coin was removed',
      { portfolio: withGone },
      {},
      [btc, eth],
      { totalProfit: 35 },
    ],
    ['holding the quote coin, too', { portfolio: withQuote }, {}, [btc, eth], { totalProfit: 42 }],
    ['with decimals', decimals, {}, [btc, eth], { totalProfit: -12.8, totalProfitPercent: -1.28 }],
    ['missing a price', {}, {}, [btc], { unRealizedProfit: 0, totalProfit: -95 }],
    ['without prices', {}, {}, undefined, { profitPercent: 2, totalProfit: 0 }],
    ['stopped', {}, stopped, undefined, { unRealizedProfit: 19, totalProfit: 21 }],
  ])('has the right profit when %s', (_, change, record, tickers, expected) => {
    const bot = valued('smart_rebalance', { ...data, ...change }, { price: 0, tickers, record });
    expect(bot).toMatchObject(expected);
  });
});

it('values a shared order without changing it, again and again', () => {
  const order = convert('grid_pro', {});
  const before = structuredClone(order);
  const first = valueOrder(order, 27000);
  expect(order).toEqual(before);
  // Guards against a valuation that does nothing, which would pass the other two checks.
  expect(first).not.toEqual(order);
  // A valuation at 30000 in between must leave no trace, so results may not feed into the next
  // calculation.
  expect(valueOrder(valueOrder(order, 30000), 27000)).toEqual(first);
});
