/*
 * Runs the futures API against locally started services and follows orders through to the
 * positions, trades and cancellations they cause. Each test starts from the same state: no cached
 * tokens, reset services, the app of `BOT_USER` running and LTC at a price of 100. Tests look up
 * the LTC pair first, because its names go into the requests that follow.
 */
import { firstValueFrom } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { startLocalServices } from '../__fixtures__/localServices';
import { answerOf, BOT_USER } from '../bots/__fixtures__/tradeAPI';
import { acquireKeyResolver } from '../signing/KeyResolver';
import { createFutureAPI } from './createFutureAPI';
import type { FutureOrderRequest } from './FutureOrderRequest';

let services: Awaited<ReturnType<typeof startLocalServices>>;

beforeAll(async () => {
  services = await startLocalServices();
});
// Cached tokens live in this process, so resetting the services alone would leave them behind. The
// price comes after the reset, which could otherwise undo it.
beforeEach(async () => {
  acquireKeyResolver().tradingTokenManager.tokenCacheMap.clear();
  await services.local('reset');
  await services.startAppOf(BOT_USER);
  await services.local('price', { base: 'LTC', price: 100 });
});
afterAll(() => services.stop());

const futures = (exchange = 'quilmo.v2') =>
  createFutureAPI({ exchange, key_id: `key-100002-${exchange}`, swap_key_id: '' });

/** Finds a pair without positions or orders. */
async function unusedPair() {
  const symbols = await answerOf(futures().getExchangeSymbols());
  // Compares the display name, since `base` may end in a tag such as ".SWAP".
  const pair = symbols.find(({ baseDisplay }) => baseDisplay === 'LTC');
  if (!pair) throw new Error('no such pair');
  return pair;
}

const order = { amount: '2', side: 'buy', reduce_only: false } as const;

it('opens a position, and reads its trade, fee, rank and funding rate', async () => {
  const api = futures();
  const { symbol, base, quote } = await unusedPair();
  // `orderBody` returns just this inner object, so `type` is repeated in it; the outer `orderType`
  // selects the property.
  const market: FutureOrderRequest['market'] = { ...order, symbol, type: 'market' };
  await answerOf(api.setFutureLeverage(base, quote, 5));
  await answerOf(api.setFutureMarginType(base, quote, 'isolated'));
  await answerOf(api.createManualOrder({ orderType: 'market', market }));
  const [position] = await answerOf(api.getFuturePositions(base, quote));
  expect(position).toMatchObject({ base, quote, position_side: 'both', margin_type: 'isolated' });
  // Figures of a position may arrive as texts, hence `Number`. Buying 2 gives +2; a short position
  // would be negative.
  expect(Number(position?.position)).toBe(2);
  expect(Number(position?.leverage)).toBe(5);

  const margin = { amount: '10', direction: 'asc', symbol: { base, quote } };
  await firstValueFrom(api.changeFutureIsolateMargin(margin));
  const [trade] = await answerOf(api.queryFutureTrades({ symbol: { base, quote } }));
  expect(trade).toMatchObject({ base, side: 'buy', amount: 2, feeCoin: 'USDT' });
  const incomes = await answerOf(api.queryFutureIncome({ incomeType: 'COMMISSION' }));
  expect(incomes[0]?.income).toBeLessThan(0);
  const [rank] = await answerOf(api.queryFutureADL({ symbol: { base, quote } }));
  expect(rank).toMatchObject({ base, quote });
  const [rate] = await answerOf(api.getLastFundingRate(base, quote));
  expect(rate?.next_funding_time).toBeGreaterThan(Date.now());
});

it('places a limit order once, lists it and cancels it', async () => {
  const api = futures();
  const { symbol, base, quote } = await unusedPair();
  const limit: FutureOrderRequest['limit'] = {
    ...order,
    symbol,
    type: 'limit',
    price: '90',
    time_in_force: 'GTC',
  };
  // Loses one answer to the order request. The caller sees a failure, yet exactly one open order
  // must exist afterwards: a repeated request would have placed a second one.
  await services.local('faults', { path: 'fapi.*/order/$', kind: 'lost', times: 1 });
  await expect(
    answerOf(api.createManualOrder({ orderType: 'limit', limit })),
  ).rejects.toBeDefined();
  const open = await answerOf(api.queryFutureOpenOrders({ symbol: { base, quote } }));
  expect(open).toMatchObject([{ isRunning: true, futureCustomOrder: { price: 90 } }]);
  const orderId = open[0]?.id ?? '';
  expect(await answerOf(api.cancelFutureOrder({ orderId, symbol: { base, quote } }))).toBe(orderId);
  expect(await answerOf(api.queryFutureOpenOrders())).toEqual([]);
  const closed = await answerOf(api.queryFutureClosedOrders({ symbol: { base, quote } }));
  expect(closed).toMatchObject([{ id: orderId, state: 'canceled' }]);
});
