/*
 * Checks `convertFutureOrder` with one complete record, which each test changes in a few fields.
 * The cases cover a triggered stop order, fields that are absent and order types that the app
 * doesn't know.
 */
import { expect, it } from 'vitest';
import type { FutureOrderRecord } from '../wire/futureOrderRecord';
import { convertFutureOrder } from './futureOrder';

const orderRecord: FutureOrderRecord = {
  id: 'order-1',
  symbol: 'BTC.SWAP/usdt',
  type: 'market',
  side: 'sell',
  price: '0',
  amount: '2',
  filled: '3',
  average: '100.1',
  realized_pnl: null,
  fee: { cost: '0.1', currency: 'USDT', rate: '0.0005' },
  status: 'canceling',
  timestamp: 1000,
  last_trade_timestamp: 0,
  client_order_id: 'autoclose-1',
  info: { orig_type: 'STOP_MARKET', stop_price: '101', working_type: 'MARK_PRICE' },
};
const convert = (change: Partial<FutureOrderRecord> = {}) =>
  convertFutureOrder({ ...orderRecord, ...change }, (base) => base.replace('.SWAP', ''));

it('keeps both the original and the current type of a triggered order', () => {
  // The value is 3 × 100.1 = 300.3, where plain floating-point multiplication ends slightly lower.
  // A `realized_pnl` of null becomes 0, but a last trade time of 0 becomes `undefined`.
  expect(convert()).toMatchObject({
    orderType: 'stop_market',
    triggeredOrderType: 'market',
    baseDisplay: 'BTC',
    symbol: 'BTC.SWAP/USDT',
    lastTradeTime: undefined,
    isRunning: true,
    futureCustomOrder: {
      filled_value: 300.3,
      fee: 0.1,
      feeRate: '0.0005',
      realizedPnl: 0,
      triggerPrice: 101,
      liquidated: true,
    },
  });
});

it('leaves out fields that were not sent', () => {
  // The id contains "autoclose" but doesn't start with it, so the order isn't marked as
  // liquidated.
  const order = convert({ fee: undefined, client_order_id: 'my-autoclose', status: 'rejected' });
  expect(order).toMatchObject({
    isRunning: false,
    futureCustomOrder: { fee: undefined, feeCoin: undefined, liquidated: false },
  });
});

it.each([{ orig_type: 'TRAILING' }, {}, undefined])(
  'drops an order of an unknown type: %o',
  (info) => {
    expect(convert({ info })).toBeUndefined();
  },
);
