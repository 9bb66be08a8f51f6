/*
 * Checks the inner grid record that `convertToExchangeOrder` builds, above all the cost in the
 * earned coin, the start condition and the defaults. The newer grids and the old `grid` type treat
 * absent figures differently, so each has a test of its own.
 */
import { expect, it } from 'vitest';
import { botRecordFixture } from '../__fixtures__/botRecords';
import { type GridOrderType, getGridInnerOrder } from '../innerOrder';
import { convertToExchangeOrder } from './convertToExchangeOrder';

function convertGrid(type: GridOrderType, data: object, record?: object) {
  const order = convertToExchangeOrder(botRecordFixture(type, data, record));
  return order && getGridInnerOrder(order);
}

const investment = {
  open_price: '20000',
  base_total_investment: '0.5',
  quote_total_investment: '1000',
};

// At a price of 20000 the cost is 0.5 + 1000 / 20000 = 0.55 in base, or 0.5 × 20000 + 1000 = 11000
// in quote. A condition of 25000 replaces the open price and gives 0.54 and 13500; a condition of
// 0 doesn't. A short trend doesn't make `grid_classic` or `future_grid` earn the base coin.
it.each<[GridOrderType, object, number, number]>([
  ['grid_pro', { trend: 'short' }, 0.55, 11000],
  ['grid_pro', { trend: 'short', condition: '25000' }, 0.54, 13500],
  ['grid_v3', { trend: 'long' }, 11000, 11000],
  ['grid_v3', { trend: 'long', condition: '0' }, 11000, 11000],
  ['leverage_grid', { trend: 'short' }, 0.55, 11000],
  ['grid_classic', { trend: 'short' }, 11000, 11000],
  ['future_grid', { trend: 'short' }, 11000, 11000],
  ['loan_grid', { earn_coin: 'BTC' }, 0.55, 11000],
  ['loan_grid', { earn_coin: 'USDT' }, 11000, 11000],
  ['short_grid', {}, 0.55, 11000],
  ['short_leverage_grid', {}, 0.55, 11000],
  ['short_grid', { open_price: '' }, 0, 1000],
])('a %s with %o costs %d in the coin that it earns', (type, data, totalCost, totalInvest) => {
  // The base is in lower case here and `earn_coin` in capitals, so the `loan_grid` rows also prove
  // that case doesn't matter.
  const grid = convertGrid(type, { ...investment, ...data }, { base: 'btc' });
  expect(grid?.totalCost).toBeCloseTo(totalCost, 12);
  expect(grid?.totalInvest).toBeCloseTo(totalInvest, 12);
});

const trigger = { condition: '30000', condition_direction: '1', trigger_time: null };
// The last two columns are never both true. Both are false without a condition, and also for a bot
// stopped before its price was reached.
it.each([
  ['waits for its price', trigger, 'open', true, false],
  ['was triggered', { ...trigger, trigger_time: 1700000000000 }, 'open', false, true],
  ['was stopped while it waited', trigger, 'canceled', false, false],
  ['has no condition', { ...trigger, condition: null }, 'open', false, false],
  ['has a condition of 0', { ...trigger, condition: '0' }, 'open', false, false],
  ['sends no condition', { ...trigger, condition: undefined }, 'open', false, false],
])('a grid that %s', (_, data, status, isConditionAndNotTriggered, conditionTriggered) => {
  expect(convertGrid('grid_classic', data, { status })).toMatchObject({
    isConditionAndNotTriggered,
    conditionTriggered,
  });
});

it('uses defaults for fields that the server leaves out', () => {
  const missing = {
    top: undefined,
    risk_degree: undefined,
    risk_rate: null,
    closed_price: undefined,
  };
  expect(convertGrid('grid_classic', missing)).toMatchObject({
    high: Number.NaN,
    riskDegree: 1.1,
    safeRiskDegree: 1.3,
    closedPrice: 0,
  });
});

it('distinguishes a missing fee rate or closing price of an old grid from 0', () => {
  // A newer grid gives NaN for an absent `top` and 0 for an absent closing price; the old type
  // gives 0 and `undefined`.
  const old = { top: undefined, user_defined_fee_rate: undefined, closed_price: null };
  expect(convertToExchangeOrder(botRecordFixture('grid', old))?.exchangeGridOrder).toMatchObject({
    high: 0,
    userDefineFeeRate: null,
    closedPrice: undefined,
    totalInvest: 1000,
  });
});
