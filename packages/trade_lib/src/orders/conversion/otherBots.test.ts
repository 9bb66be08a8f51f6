/*
 * Checks how records of smart trades, infinity grids, arbitrage, DCA, TWAP, stop-limit pro and
 * smart-rebalance bots are converted. Each test takes a fixture record of one type, overrides the
 * few fields it is about and sends it through `convertToExchangeOrder`. It then reads the
 * type-specific record of the result with optional chaining, so a record that gives no order fails
 * the assertion instead of throwing.
 */
import { describe, expect, it } from 'vitest';
import { botRecordFixture } from '../__fixtures__/botRecords';
import { convertToExchangeOrder } from './convertToExchangeOrder';

// The sell-only trade is worth trigger × amount, 2 × 3 = 6. With a buy price of 0 the amount is
// already the sum to spend, so 50 stays 50, while a price of 4 gives 4 × 50 = 200. A buy-only
// trade keeps its amount even though it has a price.
it.each([
  [{ smart_type: 'smart_trade_sell_only', buy: '0', trigger: '2', amount: '3' }, 6],
  [{ smart_type: 'smart_trade', buy: '0', amount: '50' }, 50],
  [{ smart_type: 'smart_trade', buy: '4', amount: '50' }, 200],
  [{ smart_type: 'smart_trade_buy_only', buy: '4', amount: '50' }, 50],
])('a smart trade of %o invests %d', (data, totalInvest) => {
  const order = convertToExchangeOrder(botRecordFixture('smart_trade', data));
  expect(order?.exchangeSmartTradeOrder?.totalInvest).toBe(totalInvest);
});

// Cards cut these amounts: with floating-point errors, they would show 899.99 and 448.79.
it('adds up the investments of infinity grids and arbitrage bots without rounding errors', () => {
  // 1.234 × 70.1 is 86.5034, and adding 813.4966 gives exactly 900.
  const invested = { init_price: '1.234', init_base_amount: '70.1', init_quote_amount: '813.4966' };
  const grid = convertToExchangeOrder(botRecordFixture('ig', invested))?.exchangeIGOrder;
  // The spot side is worth 0.85 × 352 = 299.2. The swap side has the same value but, at leverage
  // 2, ties up only half of it, 149.6, which makes 448.8.
  const position = {
    leverage: '2',
    spot_position: '0.85',
    spot_open_price: '352',
    swap_position: '-0.85',
    swap_open_price: '352',
    spot_fee: '0',
    swap_fee: '0',
  };
  const arbitrage = convertToExchangeOrder(botRecordFixture('fsa', position))?.exchangeFSAOrder;
  expect([grid?.totalInvest, arbitrage?.openInvestment]).toEqual([900, 448.8]);
});

it('reads DCA and TWAP bots without an interval', () => {
  const noInterval = { interval: undefined };
  const aip = convertToExchangeOrder(botRecordFixture('aip', noInterval))?.exchangeAIPOrder;
  const twap = convertToExchangeOrder(botRecordFixture('twap', noInterval))?.exchangeTWAPOrder;
  // The two types differ when the interval is missing: DCA gives 0, TWAP gives NaN. `toEqual`
  // treats NaN as equal to itself, so it can be compared here.
  expect([aip?.interval, twap?.interval]).toEqual([0, Number.NaN]);
  expect(aip?.canRetry).toBe(false);
});

it.each([
  ['buy', 'BTC'],
  ['sell', 'USDT'],
])('the fee of a stop-limit pro %s order is paid in %s', (side, feeCoin) => {
  const order = convertToExchangeOrder(botRecordFixture('stop_limit_pro', { side }));
  expect(order?.exchangeSLProOrder?.feeCoin).toBe(feeCoin);
});

describe('an arbitrage bot', () => {
  // At leverage 2 an open bot holds 200 in spot, 202 / 2 = 101 in the swap and 0.75 in fees,
  // together 301.75. With leverage 0, or while the bot is canceling, the swap part is left out and
  // 200.75 remains.
  const positions = {
    spot_position: '2',
    spot_open_price: '100',
    swap_position: '-2',
    swap_open_price: '101',
    spot_fee: '0.5',
    swap_fee: '0.25',
  };
  it.each([
    ['open', '2', 301.75],
    ['open', '0', 200.75],
    ['canceling', '2', 200.75],
  ])('that is %s with leverage %s has %d in its positions', (status, leverage, invested) => {
    const order = convertToExchangeOrder(
      botRecordFixture('fsa', { ...positions, leverage }, { status }),
    );
    expect(order?.exchangeFSAOrder?.openInvestment).toBe(invested);
  });

  it('has a yearly return after conversion, but a coin-margined bot needs a price first', () => {
    const data = { investment: '1000', average_1day: '1', close_price_diff_limit: '0.002' };
    const fsa = convertToExchangeOrder(botRecordFixture('fsa', data))?.exchangeFSAOrder;
    // The limit changes its sign in the conversion: 0.002 in the record becomes -0.002 in the
    // order.
    expect(fsa).toMatchObject({
      closePriceDiffLimit: -0.002,
      gridProfit: 4.2,
      annualizedReturn_1day: 109.5,
    });
    const coinMargined = convertToExchangeOrder(
      botRecordFixture('cm_fsa', data),
    )?.exchangeCMFSAOrder;
    expect(coinMargined).toMatchObject({
      gridProfit: 0,
      annualizedReturn_1day: 0,
      annualizedReturn_30days: 0,
    });
  });

  it.each([
    [{ status: 'lock_currency' }, 'openingPosition'],
    [{ status: 'adjust_position', adjust_position_direction: 'open' }, 'addingPosition'],
    [{ status: 'adjust_assets', adjust_assets_direction: 'in' }, 'addingPosition'],
    [{ status: 'adjust_assets', adjust_assets_direction: 'out' }, 'reducingPosition'],
  ])('with %o sets only %s', (data, flag) => {
    const bot = convertToExchangeOrder(botRecordFixture('fsa', data))?.exchangeFSAOrder;
    // Without an order the three flags would be undefined, which doesn't equal false, so the
    // comparison below still fails.
    const { openingPosition, addingPosition, reducingPosition } = bot ?? {};
    const flags = { openingPosition, addingPosition, reducingPosition };
    // The computed key stands last and so replaces the false of the same name. This proves that
    // the other two flags stay false.
    expect(flags).toEqual({
      openingPosition: false,
      addingPosition: false,
      reducingPosition: false,
      [flag]: true,
    });
  });
});

describe('a smart-rebalance bot', () => {
  const coin = { base: 'BTC', condition: null, condition_direction: null, trigger_time: null };
  const waiting = { ...coin, condition: '30000', condition_direction: 1 };
  // The expected values are, in order, the waiting flag, the triggered flag and the trigger time.
  // In the last case one coin with a trigger time of 5 is enough to start the bot, although the
  // other coin still waits.
  it.each([
    ['no coin has a condition', [coin, coin], [false, false, 0]],
    ['a coin waits for its price', [coin, waiting], [true, false, 0]],
    ['a coin has reached its price', [waiting, { ...waiting, trigger_time: 5 }], [false, true, 5]],
  ])('has the right start condition when %s', (_, portfolio, expected) => {
    const bot = convertToExchangeOrder(
      botRecordFixture('smart_rebalance', { portfolio }),
    )?.exchangeSROrder;
    const start = [bot?.isConditionAndNotTriggered, bot?.conditionTriggered, bot?.triggerTime];
    expect(start).toEqual(expected);
  });
});
