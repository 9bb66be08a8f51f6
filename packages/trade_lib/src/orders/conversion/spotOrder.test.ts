/*
 * Checks how the record of a manual spot order is converted: names, amounts, fee and state. The
 * tests share one partly filled order and change single fields in copies of it.
 */
import { expect, it } from 'vitest';
import type { SpotOrderRecord } from '../wire/spotOrderRecord';
import { convertToExchangeOrder } from './convertToExchangeOrder';

/**
 * The cost of 19 is 2 × 9.5, not 2 × 10, so the tests can tell whether the record's own cost and
 * average win over the limit price.
 */
const orderRecord: SpotOrderRecord = {
  id: 'order-1',
  symbol: 'BTC3P/usdt',
  type: 'limit',
  side: 'buy',
  status: 'open',
  price: '10',
  amount: '4',
  filled: '2',
  cost: '19',
  average: '9.5',
  fee: { cost: '0.01', currency: 'btc' },
  timestamp: 1000,
  last_trade_timestamp: 2000,
};

it('shows the coin of a manual order under the operator’s name for it', () => {
  expect(convertToExchangeOrder(orderRecord)).toMatchObject({
    orderType: 'limit',
    base: 'BTC3P',
    baseDisplay: 'BTC3L',
    isLeverage: true,
    symbol: 'BTC3P/usdt',
    lastTradeTime: 2000,
    state: 'submitted',
    exchangeCustomOrder: {
      avgDealPrice: 9.5,
      filled_amount: 2,
      filled_value: 19,
      fee: 0.01,
      feeCoin: 'BTC',
    },
  });
  // Symbol info from the caller replaces both the display name and the leverage flag that would
  // otherwise come from the pair's name.
  const symbolInfo = { baseDisplay: 'shown', isLeverage: false };
  expect(convertToExchangeOrder(orderRecord, symbolInfo)).toMatchObject(symbolInfo);
});

// An ordered amount of 0 sets no upper bound, whereas an amount of 1 cuts the 2 filled down to 1.
// Without cost and average, the value is 3 × 100.1 = 300.3, and dividing it by 3 gives the average
// of 100.1.
it.each<[string, Partial<SpotOrderRecord>, object]>([
  ['no ordered amount', { amount: 0 }, { filled_amount: 2 }],
  ['more filled than ordered', { amount: '1' }, { filled_amount: 1 }],
  [
    'no cost and no average',
    { cost: null, average: '', filled: '3', price: '100.1' },
    { filled_value: 300.3, avgDealPrice: 100.1 },
  ],
  ['nothing filled', { filled: '0', cost: '0', average: null }, { avgDealPrice: 0 }],
  ['a fee without a coin', { fee: { cost: '0.01' } }, { fee: 0, feeCoin: 'USDT' }],
])('reads an order with %s', (_, change, expected) => {
  expect(convertToExchangeOrder({ ...orderRecord, ...change })?.exchangeCustomOrder).toMatchObject(
    expected,
  );
});

it.each([
  ['0.5', 'filled'],
  ['0', 'canceled'],
])('a cancelled order of which %s was filled is %s', (filled, state) => {
  expect(convertToExchangeOrder({ ...orderRecord, status: 'canceled', filled })?.state).toBe(state);
});
